#include "net/cache/util_file.h"

#include "engine/app.h"
#include "engine/base/routine.h"
#include "engine/pictures/texture.h"
#include "net/cache/asset_bundle.h"
#include "net/cache/resource_data_pack.h"
#include "pack/archive.h"
#include "tests/net/cache/small_package.h"

using namespace Zeph;
using FileType = ResourceDataPack::FileType;

namespace {

class UtilFileTest : public WithSmallPackage {
 protected:
  /// Runs a routine on behalf of somebody who stays.
  void Start(Routine routine) { app.routines.Start(somebody, std::move(routine)); }

  Object somebody;
  UtilFile& files = UtilFile::Instance();
};

TEST_F(UtilFileTest, WhatWasPackedIsReadBackUnderItsName) {
  const std::string story = "{\"lamp\": \"灯\"}";
  package.Put("scenarios/script/1.txt", FileType::SCENARIOS, story, true);
  package.Put("sound/voice/a.acb", FileType::SOUND, "plain", false);
  package.Write("data/unlisted.txt", "own name");
  const struct {
    const char* name;
    bool isCrypt;
    std::string content;
  } cases[] = {{"scenarios/script/1.txt", true, story},
               {"sound/voice/a.acb", false, "plain"},
               {"unlisted.txt", false, "own name"}};
  for (const auto& [name, isCrypt, content] : cases) {
    std::vector<std::string> answers;
    Start(files.LoadCacheStringFileAndroidIE(
        name, [&](std::string text) { answers.push_back(UtilFile::JsonShaping(std::move(text))); }, isCrypt));
    EXPECT_TRUE(answers.empty()) << "answered inside the call";
    Run(1);
    EXPECT_EQ(answers, std::vector{content});
    EXPECT_EQ(UtilFile::JsonShaping(UtilFile::LoadCacheFile(name, isCrypt)), content);
  }
  EXPECT_FALSE(std::filesystem::exists(package.folder.path / "data/scenarios")) << "its name isn't hidden";
}

/// Missing, leaving the package, no cipher text, no picture, no bundle: one answer, which is empty, and one line.
TEST_F(UtilFileTest, WhatCantBeReadAnswersOnceWithNothing) {
  package.Write("data/broken", "no cipher text, no picture, no bundle");
  package.Write("secret.txt", "outside of the resources");
  int answers = 0;
  const auto expectNone = [&](const auto& nothing) {
    ++answers;
    EXPECT_TRUE(nothing == std::decay_t<decltype(nothing)>());
  };
  const UtilFile::GetBytes text = expectNone;
  const UtilFile::GetTexture texture = expectNone;
  const UtilFile::GetSprite sprite = expectNone;
  const UtilFile::GetBundle bundle = expectNone;
  const Routine loads[] = {files.LoadCacheFileAndroid("missing", false, text),
                           files.LoadCacheFileAndroid("../secret.txt", false, text),
                           files.LoadCacheFileAndroid("broken", true, text),
                           files.LoadCacheSpriteFileAndroid("broken", sprite, false),
                           files.LoadAssetBundleAndroid("broken", bundle),
                           files.LoadCacheTextureFileAndroid("missing", "chara_s.png", texture)};
  for (const Routine& load : loads) {
    SCOPED_TRACE(&load - loads);
    Start(load);
    Run(1);
    EXPECT_EQ(std::exchange(answers, 0), 1);
    EXPECT_EQ(TakeLog().size(), 1u);
  }
}

TEST_F(UtilFileTest, AWaitingPageThatGoesHearsNothingAndTheOthersDo) {
  package.Put("image/a.png", FileType::IMAGE, SmallPackage::Png(), true);
  std::vector<std::shared_ptr<Texture>> shown;
  const auto show = [&](std::shared_ptr<Texture> texture) { shown.push_back(std::move(texture)); };
  {
    const Object page;
    app.routines.Start(page, files.LoadCacheTextureFileAndroid("image/a.png", show, true));
    for (int i = 0; i < 2; ++i) Start(files.LoadCacheTextureFileAndroid("image/a.png", show, true));
  }
  Run(1);
  ASSERT_EQ(shown.size(), 2u);
  ASSERT_TRUE(shown[0]);
  EXPECT_EQ(shown[0]->Width(), 2);
  EXPECT_EQ(shown[0], shown[1]) << "two loads of one thing";
}

TEST_F(UtilFileTest, WhoWantsAFileAsItIsStoredGetsItSo) {
  package.Put("a", FileType::DATA, "plain", true);
  std::vector<std::string> read;
  const auto take = [&](std::string text) { read.push_back(std::move(text)); };
  for (const bool isCrypt : {true, false}) Start(files.LoadCacheFileAndroid("a", isCrypt, take));
  Run(1);
  ASSERT_EQ(read.size(), 2u);
  EXPECT_EQ(read[0], UtilFile::LoadCacheFile("a", true));
  EXPECT_EQ(read[1], UtilFile::LoadCacheFile("a", false));
  EXPECT_NE(read[0], read[1]);
}

TEST_F(UtilFileTest, AWriteThatFailsLeavesNoHalf) {
  const std::string place = UtilFile::LocalPersistentCachePath() + "a";
  EXPECT_TRUE(UtilFile::WriteData(place + "/b", "a folder stands in its way"));
  EXPECT_FALSE(UtilFile::WriteData(place, "?"));
  EXPECT_EQ(TakeLog().size(), 1u);
  EXPECT_FALSE(std::filesystem::exists(place + ".new"));
}

TEST_F(UtilFileTest, APictureAskedForAgainIsThereUntilThePageEnds) {
  package.Put("image/a.png", FileType::IMAGE, SmallPackage::Png(), true);
  std::vector<SpriteRef> shown;
  const auto show = [&](SpriteRef sprite) { shown.push_back(std::move(sprite)); };
  const auto ask = [&] { Start(files.LoadCacheSpriteFileAndroid("image/a.png", show, true)); };
  ask();
  Run(1);
  ask();
  ASSERT_EQ(shown.size(), 2u) << "it was to come at once";
  ASSERT_TRUE(shown[0]);
  EXPECT_EQ(shown[0], shown[1]);
  const std::weak_ptr<Texture> texture = shown[0]->texture;
  shown.clear();
  EXPECT_FALSE(texture.expired());
  UtilFile::DeleteSpriteDictionary();
  EXPECT_TRUE(texture.expired());
}

TEST_F(UtilFileTest, WhoUnloadsABundleEmptiesOnlyHisOwn) {
  package.Put("asset_bundle/a", FileType::ASSET_BUNDLE, pack::Archive({{"a", "lamp"}}), false);
  std::vector<std::string> read;
  const auto takeAndUnload = [&](const std::shared_ptr<AssetBundle>& bundle) {
    read.push_back(bundle->LoadBytes("a"));
    bundle->Unload();
  };
  for (int i = 0; i < 2; ++i) Start(files.LoadAssetBundleAndroid("asset_bundle/a", takeAndUnload));
  Run(1);
  EXPECT_EQ(read, (std::vector<std::string>{"lamp", "lamp"}));
}

TEST_F(UtilFileTest, PicturesOfABundleStayUntilThePageEnds) {
  const std::string folder = "asset_bundle/android/chara/00000010_chara";
  package.Put(folder, FileType::ASSET_BUNDLE, pack::Archive({{"chara_s.png", SmallPackage::Png()}}), false);
  std::vector<SpriteRef> shown;
  const auto show = [&](SpriteRef sprite) { shown.push_back(std::move(sprite)); };
  for (int i = 0; i < 2; ++i) Start(files.LoadCacheSpriteFileAndroid(folder, "chara_s.png", show));
  Run(1);
  Start(files.LoadCacheSpriteFileAndroid(folder, "chara_s.png", show));  // known: at once
  ASSERT_EQ(shown.size(), 3u);
  ASSERT_TRUE(shown[0]);
  EXPECT_EQ(shown[0]->body, (Vec2{2, 1}));
  EXPECT_EQ(shown[0]->texture, shown[1]->texture);
  EXPECT_EQ(shown[2], files.LoadCacheSpriteFile(folder, "chara_s.png", false));
  files.DeleteSpriteDictionary();
  EXPECT_NE(shown[2], files.LoadCacheSpriteFile(folder, "chara_s.png", false));
  EXPECT_EQ(files.LoadCacheSpriteFile(folder, "missing.png", false), nullptr);
}

TEST_F(UtilFileTest, APictureCanBeReadInsideTheCall) {
  package.Put("image/a.png", FileType::IMAGE, SmallPackage::Png(), true);
  package.Put("image/b.png", FileType::SOUND, SmallPackage::Png(), false);
  for (const auto& [path, isCrypt] : {std::pair("image/a.png", true), {"image/b.png", false}}) {
    const auto texture = UtilFile::LoadCacheTextureFile(path, isCrypt);
    const SpriteRef sprite = files.LoadCacheSpriteFile(path, isCrypt);
    ASSERT_TRUE(texture && sprite) << path;
    EXPECT_EQ(texture->Width(), 2);
    EXPECT_EQ(sprite->body, (Vec2{2, 1}));
  }
  EXPECT_FALSE(files.LoadCacheSpriteFile("image/missing.png", true));
  EXPECT_EQ(TakeLog().size(), 1u);
}

TEST_F(UtilFileTest, ClearingLosesNothingThatSomebodyNeeds) {
  package.Put("image/a.png", FileType::IMAGE, SmallPackage::Png(), true);
  package.Write("buildin/sound/build_system.acb", "sound");
  const std::string resume = UtilFile::LocalPersistentCachePath() + "NovelData";
  const std::string voice = UtilFile::LocalMediaCachePath() + "sound/voice/novel/a.acb";
  EXPECT_TRUE(UtilFile::SaveCacheFile(resume, "{\"stage_id\":3}", true));
  EXPECT_TRUE(UtilFile::WriteData(voice, "a voice"));
  const auto shipped = package.Files();
  const std::string root = UtilFile::LocalCachePath();

  EXPECT_TRUE(UtilFile::DirDelete(root, {root + "buildin"}));
  UtilFile::DeleteCacheFiles(root, {""});
  EXPECT_TRUE(UtilFile::DirDelete(root + "nowhere"));
  EXPECT_TRUE(UtilFile::DirDelete(UtilFile::LocalMediaCachePath()));
  EXPECT_TRUE(UtilFile::DeleteCacheFolder("asset_bundle"));
  UtilFile::DeleteCacheFile("image/a.png", false);
  ResourceDataPack::Instance().ResetBinary();
  EXPECT_FALSE(UtilFile::WriteData(root + "new.txt", "the package can't be written"));
  EXPECT_FALSE(UtilFile::MakeDirectory(root + "new/folder/file.txt"));
  EXPECT_EQ(TakeLog().size(), 1u);
  Run(1);

  EXPECT_EQ(package.Files(), shipped);
  EXPECT_EQ(UtilFile::JsonShaping(UtilFile::LoadPersistentCacheStringFile("NovelData", true)), "{\"stage_id\":3}");
  EXPECT_TRUE(std::filesystem::exists(voice));
  EXPECT_FALSE(UtilFile::LoadCacheFile("image/a.png", true).empty());

  UtilFile::DeleteCacheFile("NovelData", true);  // the player's own wish
  EXPECT_FALSE(UtilFile::IsPersistentCacheFile("NovelData"));
  EXPECT_EQ(UtilFile::LoadPersistentCacheStringFile("NovelData", true), "");
}

/// It may have come with somebody else's save.
TEST_F(UtilFileTest, ClearingFollowsNoLinkOutOfTheFolder) {
  const TemporaryFolder elsewhere;
  const auto diary = elsewhere.path / "diary.txt";
  std::ofstream(diary) << "somebody's life";
  const std::string root = UtilFile::LocalCachePath();
  const std::filesystem::path downloads = std::filesystem::path(UtilFile::LocalDownloadPath()).parent_path();
  const auto clear = [&] {
    UtilFile::DirDelete(root, {root + "buildin"});
    UtilFile::DeleteCacheFiles(root, {""});
    UtilFile::DirDelete(root + "mine/");
    UtilFile::DeleteCacheFile("mine/diary.txt", false);
    EXPECT_TRUE(std::filesystem::exists(diary));
  };
  std::filesystem::create_directories(downloads);
  std::filesystem::create_directory_symlink(elsewhere.path, downloads / "mine");
  clear();
  std::filesystem::remove_all(downloads);
  std::filesystem::create_directory_symlink(elsewhere.path, downloads);
  clear();
}

TEST(JsonShapingTest, OnlyWhatStandsBehindTheJsonGoes) {
  const std::string zero(1, '\0');
  const std::pair<std::string, std::string> cases[] = {
      {"{}" + zero + zero + zero, "{}"},
      {" {\"a" + zero + "\": 1}\n ", "{\"a" + zero + "\": 1}"},
      {"灯" + zero + "台" + zero, "灯 台"},
      {"[1]\r\n", "[1]"},
      {zero, ""},
      {"", ""},
  };
  for (const auto& [text, shaped] : cases) EXPECT_EQ(UtilFile::JsonShaping(text), shaped);
}

/// Every bit once: the asset is as it was, or there is none. What claims gigabytes gets nothing.
TEST_F(UtilFileTest, ADamagedArchiveGivesNothingWrong) {
  const std::string whole = pack::Archive({{"a", "light the lamp"}});
  const auto read = [](const std::string& archive) {
    const auto bundle = AssetBundle::LoadFromMemory(archive);
    return bundle ? bundle->Read("a") : std::nullopt;
  };
  ASSERT_EQ(read(whole), "light the lamp");
  for (size_t bit = 0; bit < whole.size() * 8; ++bit) {
    std::string damaged = whole;
    damaged[bit / 8] = static_cast<char>(damaged[bit / 8] ^ 1 << bit % 8);
    EXPECT_EQ(read(damaged).value_or("light the lamp"), "light the lamp") << "bit " << bit;
  }
  std::string boasting = whole;
  const size_t record = whole.find("PK\1\2");
  boasting.replace(record + 24, 4, "\xf0\xff\xff\x7f");
  EXPECT_EQ(read(boasting), std::nullopt);
  TakeLog();
}

TEST(AssetBundleCacheTest, AFullCacheForgetsWhatWasLeastAskedFor) {
  AssetBundleCache cache;
  const auto bundle = AssetBundle::LoadFromMemory(pack::Archive({{"a", "b"}}));
  for (size_t i = 0; i < AssetBundleCache::limit; ++i) cache.Set(std::to_string(i), bundle);
  EXPECT_TRUE(cache.Get("0"));
  cache.Set("0", bundle);  // a second load of the same one
  EXPECT_EQ(cache.Size(), 80u);
  cache.Set("new", bundle);
  EXPECT_EQ(cache.Size(), 71u);
  EXPECT_TRUE(cache.Get("0"));
  EXPECT_FALSE(cache.Get("1"));
  EXPECT_FALSE(cache.Get("10"));
  EXPECT_TRUE(cache.Get("11"));
  EXPECT_TRUE(cache.Get("new"));
}

}  // namespace
