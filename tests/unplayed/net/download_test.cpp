/*
 * Loads files through the game's request queue from a test server and checks what arrives, what is
 * kept on the device and how many requests it took. Offer puts a file on the server and into the
 * version list with its size and digest; Fetch loads it and sums up the outcome in one line, such
 * as "far from afar, 1". The count starts afresh after each Fetch, so a second call shows whether
 * the kept file was used. Later parts load a whole story this way, and check the list's JSON form
 * and the detection of a text's encoding.
 */
#include <algorithm>
#include <set>

#include "core/sound/app_audio_manager.h"
#include "core/sound/app_sound_cue_player.h"
#include "data/user_data_pack.h"
#include "engine/store/package.h"
#include "game/app_mgrs.h"
#include "game/sound_manager.h"
#include "net/cache/asset_bundle.h"
#include "net/cache/file_manager.h"
#include "net/cache/serialization_root.h"
#include "net/cache/util_file.h"
#include "net/resource_loaders.h"
#include "pack/archive.h"
#include "scenario/novel_app.h"
#include "tests/unplayed/net/server_fixture.h"
#include "unplayed/net/download_handler.h"
#include "unplayed/net/kept_files.h"
#include "unplayed/net/string_code.h"
#include "unplayed/net/sys_version_resource_local_data.h"

using namespace Zeph;

namespace {

namespace fs = std::filesystem;
using Words = std::vector<std::string>;
using FileType = SmallPackage::FileType;

class DownloadTest : public ServerFixture {
 protected:
  /// The server has a file and names it in its list.
  void Offer(Sys_Version_Resource listed, const std::string& stored) {
    // Each kind of file has its own size in the list; the other one says nothing.
    listed.file_size = listed.file_size_encrypt = stored.size() + 9;
    (ResourceDataPack::IsCrypt(listed) ? listed.file_size_encrypt : listed.file_size) = stored.size();
    // The digest covers the bytes as they are stored, so for an encrypted file it is taken after
    // encryption.
    listed.md5_value = UtilSecurity::GetMD5Value(stored);
    Cache::resource().UpdateMd5DB({listed});
    server.Answer({.body = stored}, StoredName(listed));
  }
  void Offer(const std::string& name, FileType type, const std::string& stored, int version = 1) {
    Offer({.version = version,
           .file_name = name,
           .file_name_encrypt = UtilSecurity::GetMD5Value(name),
           .file_type = static_cast<int>(type)},
          stored);
  }
  static fs::path Kept(const std::string& name) {
    return UtilFile::LocalDownloadPath() + Cache::resource().GetResourcesFileName(name);
  }
  // ASSERT_TRUE needs a function that returns void. On failure it leaves just this helper, and the
  // calling test goes on.
  static void Write(const fs::path& file, const std::string& content) {
    ASSERT_TRUE(UtilFile::WriteData(file.string(), content));
  }
  /// What a load gives, and how many requests it costs.
  std::string Fetch(const std::string& name, Kind kind = Kind::TEXT) {
    Load(name, kind);
    Wait();
    const Words heard = Heard();
    // If nothing was heard, the load is held up by a dialog, whose title and message are given
    // instead.
    const std::string what = heard.empty() ? Title() + ": " + Message() : heard.front();
    return what + ", " + std::to_string(server.TakeRequests().size());
  }
  /// Takes the player's last dialog away, and the request that asked.
  void Dismiss() {
    DialogManager::Instance()->DismissAll();
    Queue().Exit("");
    Run(1);
  }
};

TEST_F(DownloadTest, WhatTheDeviceLacksComesOnce) {
  const std::string text = UtilSecurity::EncryptionString("from afar");
  const struct {
    const char* name;
    Kind kind;
    FileType type;
    // The answer is what is heard after the name. It begins with a space where the content is
    // told, and is empty for the image and the bundle, which give their name alone.
    std::string stored, answer;
  } cases[] = {
      {"image/far.png", Kind::IMAGE, FileType::IMAGE, UtilSecurity::EncryptionString(SmallPackage::Png()), ""},
      {"scenarios/script/far.txt", Kind::TEXT, FileType::SCENARIOS, text, " from afar"},
      {"asset_bundle/far", Kind::ASSET_BUNDLE, FileType::ASSET_BUNDLE, pack::Archive({{"a", "b"}}), ""},
      {"sound/far.acb", Kind::FILE, FileType::SOUND, "plain", " plain"},
  };
  for (const auto& [name, kind, type, stored, answer] : cases) {
    Offer(name, type, stored);
    EXPECT_EQ(Fetch(name, kind), name + answer + ", 1");
    // The second load must find what the first one has kept, hence no request.
    EXPECT_EQ(Fetch(name, kind), name + answer + ", 0");
  }
  package.Put("near", FileType::DATA, "it ships", true);
  // The server was given nothing under this name; the file comes from the package.
  EXPECT_EQ(Fetch("near"), "near it ships, 0");
}

TEST_F(DownloadTest, ADamagedFileIsFetchedAgain) {
  const std::string stored = UtilSecurity::EncryptionString("from afar");
  Offer("far", FileType::DATA, stored);
  // On the server but not in the list, so there is no size or digest to compare, and damage shows
  // itself when the content is read.
  server.Answer({.body = stored}, "unlisted");
  for (const std::string name : {"far", "unlisted"}) {
    EXPECT_EQ(Fetch(name), name + " from afar, 1");
    // One copy is cut to five bytes and the other is empty; either must lead to one new request
    // and the right text.
    for (const std::string& damaged : {stored.substr(0, 5), std::string()}) {
      Write(Kept(name), damaged);
      EXPECT_EQ(Fetch(name), name + " from afar, 1");
      const Words lines = TakeLog();
      const bool isTold = !lines.empty() && lines.back().starts_with("[DeleteCacheFile]");
      EXPECT_EQ(isTold, name == "unlisted") << "what the list knows is found damaged before it is read";
    }
  }
  // Both texts have nine characters and this one is encrypted properly, so neither its size nor
  // its decryption gives it away.
  Write(Kept("far"), UtilSecurity::EncryptionString("from here"));
  EXPECT_EQ(Fetch("far"), "far from afar, 1") << "only its digest is wrong";
}

TEST_F(DownloadTest, WhatAServerRefusesIsGoneHereToo) {
  Offer("far", FileType::IMAGE, "a picture");
  // These bytes do not fit the list, so the load has to ask the server, which then refuses with
  // 403. The outcome is "none" without a dialog, and the local copy goes.
  Write(Kept("far"), "noise");
  server.Answer({403, "", ""}, Cache::resource().GetResourcesFileName("far"));
  EXPECT_EQ(Fetch("far", Kind::IMAGE), "far none, 1");
  EXPECT_FALSE(fs::exists(Kept("far")));
  EXPECT_FALSE(Queue().Current());
}

TEST_F(DownloadTest, EachWordOfThePlayerIsWorthThreeTries) {
  // An answer comes each time, but it is no readable encrypted text. Three requests are made
  // before the player is asked, and his retry is good for three more.
  server.Answer({.body = "noise"}, "far");
  EXPECT_EQ(Fetch("far"), "通信エラー: 通信に失敗しました, 3");
  Press("リトライ");
  Wait();
  EXPECT_EQ(server.TakeRequests().size(), 3u);
  TakeLog();
}

TEST_F(DownloadTest, NothingIsKeptThatIsWrongOrWouldLieElsewhere) {
  Offer("forged", FileType::SOUND, "good");
  // As long as the listed file, 4 bytes, so the digest alone tells them apart.
  server.Answer({.body = "evil"}, "forged");
  Offer("endless", FileType::SOUND, "good");
  server.Answer({.body = "good", .isEndless = true}, "endless");
  server.Answer({.status = 404, .body = "no such file"}, "lost");
  // The header promises 90 bytes, but 2 arrive.
  server.Answer({.body = "ha", .header = "Content-Length: 90\r\n"}, "torn");
  // Names that lead out of the download folder end with 0 requests: they are refused before the
  // server is asked. That holds for a/../../outside too, where a/.. cancels out and the rest
  // climbs one level.
  const struct {
    std::string name, answer;
  } cases[] = {
      {"forged", "ファイルエラー: ファイルの保存に失敗しました(2), 1"},
      {"endless", "ファイルエラー: ファイルの保存に失敗しました(2), 1"},
      {"../outside", "ファイルエラー: ファイルの保存に失敗しました, 0"},
      {"a/../../outside", "ファイルエラー: ファイルの保存に失敗しました, 0"},
      {fs::absolute("outside"), "ファイルエラー: ファイルの保存に失敗しました, 0"},
      {"lost", "通信エラー: サーバとの通信に失敗しました\n電波状態の良いところで再度お試しください, 1"},
      {"torn", "通信エラー: サーバとの通信に失敗しました\n電波状態の良いところで再度お試しください, 1"},
  };
  for (const auto& [name, answer] : cases) {
    EXPECT_EQ(Fetch(name, Kind::FILE), answer) << name;
    Dismiss();
  }
  // Lists the whole folder, so a remainder under some other name would show as well.
  const auto files =
      engine::Package(fs::path(UtilFile::LocalDownloadPath()).parent_path().parent_path()).List("download");
  EXPECT_EQ(files, Words{});
  // The list refuses such a path too, so the entry cannot be looked up afterwards.
  Offer("../outside", FileType::SOUND, "?");
  Offer("inside", FileType::DATA, "?");
  EXPECT_FALSE(Cache::resource().GetResourceFileOne("../outside"));
}

TEST_F(DownloadTest, AFolderThatIsClearedMeanwhileIsNoticed) {
  const AccessFile worker{ConnectContainer("far")};
  FileDownloadHandler handler(worker, std::chrono::seconds(1));
  EXPECT_TRUE(handler.ReceiveData("from afar"));
  // The data was accepted while the folder was still there. The failure therefore comes up when
  // the content is completed, and is told by isError and errMsg instead of a return value.
  UtilFile::DirDelete(UtilFile::LocalDownloadPath());
  const Object somebody;
  app.routines.Start(somebody, handler.CompleteContent());
  Await([&] { return handler.isError; });
  EXPECT_EQ(handler.errMsg, "ファイルの保存に失敗しました(1)");
}

TEST_F(DownloadTest, ALoadThatWaitsFollowsANewerList) {
  Queue().AccessPause(true);
  Load("far", Kind::TEXT);
  // The list changes while the load is already queued, so what it says about the file must be
  // looked up when the request's turn comes, not when Load is called.
  Offer("far", FileType::DATA, UtilSecurity::EncryptionString("from afar"));
  Queue().AccessPause(false);
  Wait();
  EXPECT_EQ(Heard(), Words{"far from afar"});
}

/// A newer list, the next start, and the next edition of the game.
TEST_F(DownloadTest, TheListSaysWhichFileIsRead) {
  package.Put("word", FileType::DATA, "old", true);
  EXPECT_EQ(Fetch("word"), "word old, 0");
  Offer("word", FileType::DATA, UtilSecurity::EncryptionString("new"), 7);
  EXPECT_EQ(Fetch("word"), "word new, 1");
  // Saved before Reset drops the list in memory; the file from the server is then still known and
  // costs no request.
  Cache::resource().SaveMd5DB();
  ResourceDataPack::Reset();
  EXPECT_EQ(Fetch("word"), "word new, 0");
  package.Put("word", FileType::DATA, "newest", true);
  // A newly shipped file wins over the one kept from the server.
  EXPECT_EQ(Fetch("word"), "word newest, 0");
}

TEST_F(DownloadTest, TheServersListTravelsAndIsKept) {
  const std::string list = R"({"sys_version_resource": [{"file_name": "far", "file_type": 60, "version": 3}]})";
  server.Answer({.body = UtilSecurity::EncryptionString(list)});
  ThreadManager::Job job;
  Cache::resource().DownloadResourcesList([&](std::string text) {
    noted.push_back("list");
    job.Dict["txtObj"] = std::move(text);
  });
  Wait();
  ResourceDataPack::ThreadWorkUpdateDB(job);
  // With the list in memory dropped, the lookup below depends on what was saved. Once ResetBinary
  // has removed that too, nothing is found.
  ResourceDataPack::Reset();
  ASSERT_TRUE(Cache::resource().GetResourceFileOne("far"));
  EXPECT_EQ(Cache::resource().GetResourceFileOne("far")->version, 3);
  Cache::resource().ResetBinary();
  ResourceDataPack::Reset();
  EXPECT_FALSE(Cache::resource().GetResourceFileOne("far"));
}

TEST_F(DownloadTest, TheTablesComeInTheServersOrder) {
  const MasterDataPack& master = *Game().master;
  std::map<std::string, std::string> tables;  // by the names under which the server has them
  for (size_t i = 0; i < master.startCount; ++i) {
    const std::string& name = master.Tables()[i].name;
    const std::string file = Cache::resource().GetResourcesFileName(MasterTables::FileName(name));
    server.Answer({.body = UtilSecurity::EncryptionString("{\"" + name + "\": [{}]}")}, file);
    // Requests show just the stored names; this map leads back to the tables.
    tables[file] = name;
  }
  Game().master->CreateJsonMasterData();
  // Gives the requests a frame to begin, as the wait below could otherwise find none and end at
  // once.
  Frames(1);
  Await([] { return Game().RequestCount() == 0 && !Queue().Current(); });
  EXPECT_EQ(master.m_asset_chara.size(), 1u);
  Words names;
  for (const auto& request : server.TakeRequests()) {
    // The request line reads like "GET address HTTP/1.1", and the stored name follows the last
    // slash. A name that is not in the map gives an empty text, so it still counts as a request
    // but matches no table.
    const std::string address = request.head.substr(0, request.head.find(" HTTP"));
    names.push_back(tables[address.substr(address.rfind('/') + 1)]);
  }
  ASSERT_EQ(names.size(), master.startCount);
  const auto place = [&](const char* name) { return std::ranges::find(names, name) - names.begin(); };
  EXPECT_EQ(place("m_asset_chara"), 0);
  EXPECT_EQ(place("m_asset_book_room"), 1);
  EXPECT_EQ(place("m_asset_message_system"), 9);
  EXPECT_EQ(place("m_novel_jump"), 14);
  EXPECT_EQ(place("m_tutorial_user_name"), 25);
}

TEST_F(DownloadTest, DamagedFilesAreFoundBeforeAnybodyNeedsThem) {
  for (const char* name : {"whole", "broken", "far"}) Offer(name, FileType::SOUND, "sound");
  // far is listed but not fetched: a file that is missing is not a damaged one and must stay out
  // of the log.
  for (const char* name : {"whole", "broken"}) Fetch(name, Kind::FILE);
  Write(Kept("broken"), "noise");
  const std::atomic<int>& work = FileManager::Instance().workCount;
  {
    // The routine belongs to leaver and ends with it. The work it has counted must be taken back
    // even though it never got to its end.
    const Object leaver;
    app.routines.Start(leaver, KeptFiles::CheckLocalMd5());
    EXPECT_EQ(work, 1);
  }
  Frames(2);
  EXPECT_EQ(work, 0) << "nobody waits for a check that has been given up";
  const Object somebody;
  app.routines.Start(somebody, KeptFiles::CheckLocalMd5());
  Await([] { return KeptFiles::isCheckedLocalFile; });
  EXPECT_EQ(TakeLog(), Words{"broken is damaged"});
  Frames(1);
  EXPECT_EQ(work, 0);
}

TEST_F(DownloadTest, AClearedCacheLeavesWhatThePlayerHas) {
  const std::string own[] = {UtilFile::LocalPersistentCachePath() + "NovelData",
                             UtilFile::LocalPersistentCachePath() + "save.db",
                             UtilFile::LocalMediaCachePath() + "sound/voice/copied.acb"};
  for (const std::string& file : own) Write(file, "his");
  const auto shipped = package.Files();
  Offer("far", FileType::DATA, UtilSecurity::EncryptionString("text"));
  Offer("sound/voice/far.acb", FileType::SOUND, "voice");
  Offer("asset_bundle/far", FileType::ASSET_BUNDLE, pack::Archive({{"a", "b"}}));
  const std::string root = UtilFile::LocalCachePath();
  // Fetch brings back whatever is missing, so after each call both files are there again for the
  // next deletion. The numbers tell which of them had been deleted.
  const auto fetchBoth = [&] { return Fetch("far") + "; " + Fetch("sound/voice/far.acb", Kind::FILE); };
  const auto all = "far text, 1; sound/voice/far.acb voice, 1";
  const auto voice = "far text, 0; sound/voice/far.acb voice, 1";
  EXPECT_EQ(fetchBoth(), all);
  // The voice alone is listed, though the text has been kept as well.
  EXPECT_EQ(KeptFiles::RecursiveGetCacheDirectory(root), Words{Kept("sound/voice/far.acb")});

  for (const char* answer : {"asset_bundle/far, 1", "asset_bundle/far, 0"}) {
    EXPECT_EQ(Fetch("asset_bundle/far", Kind::ASSET_BUNDLE), answer);
  }
  // The bundle has just been read without a request, so the 1 that follows shows that this call
  // reached it.
  EXPECT_TRUE(UtilFile::DirDelete(root + "asset_bundle"));
  EXPECT_EQ(Fetch("asset_bundle/far", Kind::ASSET_BUNDLE), "asset_bundle/far, 1") << "its name hides the folder";
  EXPECT_EQ(fetchBoth(), "far text, 0; sound/voice/far.acb voice, 0");
  EXPECT_TRUE(UtilFile::DeleteCacheFolder("sound/voice"));
  EXPECT_EQ(fetchBoth(), voice);
  // The second argument names folders to spare. With sound spared, both files stay; with buildin
  // spared instead, the voice goes. The text stays in both cases.
  EXPECT_TRUE(UtilFile::DirDelete(root, {root + "sound"}));
  EXPECT_EQ(fetchBoth(), "far text, 0; sound/voice/far.acb voice, 0");
  EXPECT_TRUE(UtilFile::DirDelete(root, {root + "buildin"}));
  EXPECT_EQ(fetchBoth(), voice);
  UtilFile::DeleteCacheFiles(root, {Kept("far").string()});
  UtilFile::DeleteCacheFiles(root, {""});
  EXPECT_TRUE(UtilFile::DirDelete(UtilFile::LocalDownloadPath()));
  EXPECT_EQ(fetchBoth(), all);
  // These paths lie outside the cache folder. DirDelete reports success, but nothing may be gone,
  // as the player's files and the package show below.
  for (const std::string& elsewhere :
       {UtilFile::LocalPersistentCachePath(), root + "../..", std::string("../data")}) {
    EXPECT_TRUE(UtilFile::DirDelete(elsewhere));
    UtilFile::DeleteCacheFiles(elsewhere, {});
  }
  for (const std::string& file : own) EXPECT_TRUE(fs::exists(file)) << file;
  EXPECT_EQ(package.Files(), shipped);
}

TEST_F(DownloadTest, WhatIsNoLongerNeededGoesByItsName) {
  const fs::path folder = UtilFile::LocalDownloadPath();
  const fs::path files[] = {folder / "mwtemp/pack_cpk/a.cpk", folder / "mwtemp/b.txt", folder / "a.cpk",
                            folder / UtilSecurity::GetMD5Value("old"), folder / "hidden.json"};
  for (const fs::path& file : files) Write(file, "?");
  const auto left = [&] {
    return std::ranges::count_if(files, [](const fs::path& file) { return fs::exists(file); });
  };
  // The pattern is held against the path below mwtemp, so ^pack_cpk/ fits the first file. The
  // a.cpk in the download folder itself stays.
  KeptFiles::LocalFileDelete(std::regex("^pack_cpk/.*cpk$"));
  EXPECT_EQ(left(), 4);
  EXPECT_FALSE(fs::exists(files[0]));
  // The entry gives a folder and a plain name; the file that goes is the one called by that name's
  // MD5 value. The entry is used up by it.
  KeptFiles::deleteCacheDictionary = {{folder.string(), "old"}};
  KeptFiles::NotExistFilesDelete();
  EXPECT_FALSE(fs::exists(files[3]));
  EXPECT_TRUE(KeptFiles::deleteCacheDictionary.empty());

  Sys_Version_Resource atlas{.file_name = "atlas.zip", .file_name_encrypt = "hidden", .front_remove_flg = 1};
  // One entry is tried as two kinds. As a sound it leaves hidden.json alone, which the check at
  // the start of the second pass proves; as ATLAS_ZIP it has the file deleted.
  for (const FileType type : {FileType::SOUND, FileType::ATLAS_ZIP}) {
    EXPECT_TRUE(fs::exists(files[4]));
    atlas.file_type = static_cast<int>(type);
    Cache::resource().UpdateMd5DB({atlas});
    ResourceDataPack::CreateDownLoadList({}, GameConfig::DownloadData::ALL, {});
    Cache::resource().RemoveMd5DB("atlas.zip");
    EXPECT_FALSE(Cache::resource().GetResourceFileOne("atlas.zip"));
  }
  EXPECT_EQ(left(), 2);
}

TEST_F(DownloadTest, AFileShipsUnderItsStoredNameOrItsOwn) {
  package.Put("word", FileType::DATA, "here", true);
  package.Write("data/own", "here");
  // With true the file is sought under its stored name, with false under its own.
  EXPECT_TRUE(KeptFiles::IsLocalFile("word", true));
  EXPECT_FALSE(KeptFiles::IsLocalFile("word", false));
  EXPECT_TRUE(KeptFiles::IsLocalFile("own", false));
}

// ---------------------------------------------------------------- stories

/// What one of the game's own stories needs, from the server.
class StoryDownloadTest : public DownloadTest {
 protected:
  StoryDownloadTest() {
    Game().user->user_status = {{.finish_flg = 1}};
    const engine::Package ships(ShippedPackage());
    const auto list = ReadVersionList(*ships.Read("data/resource/sys_resource_version_master.bin"));
    for (const char* name :
         {"image/novel/background/lighthouse/lamp_room.jpg", "asset_bundle/android/personas/lighthouse/toki",
          "data/personas/lighthouse/toki", "image/still/102001/1.jpg", "sound/voice/main_toki_1_1.acb",
          "sound/voice/main_toki_1_1.awb"}) {
      Sys_Version_Resource listed = list->dic.at(name);
      if (std::string_view(name).starts_with("sound/voice")) listed.dl_point = 4;
      Offer(listed, *ships.Read("data/" + StoredName(listed)));
    }
    Offer("scenarios/script/far.txt", FileType::SCENARIOS,
          UtilSecurity::EncryptionString("[ip_set name=Lighthouse][bg_load name=room storage=lamp_room]"
                                         "[persona_load name=he storage=toki][p]"));
  }

  /// Up to its first page.
  void Read(const std::string& answer = {}) {
    auto story = std::make_shared<Novel::NovelShareDataArgs>();
    story->stage_id = "far";
    using Category = Novel::ResourceCategory;
    // lamp_room is wanted under two names but may be fetched just once; Fetched complains about a
    // repeated request.
    story->resources = {{Category::Voice, "main_toki_1_1", ""},
                        {Category::Still, "102001", "tower"},
                        {Category::AssetBundle, "toki", "he"},
                        {Category::BackGround, "lamp_room", "room"},
                        {Category::BackGround, "lamp_room", "again"}};
    Page(Loaded())->StartNextScene("Novel", Novel::NovelShareData(story));
    // Without an answer, no question about voices is expected.
    if (!answer.empty()) {
      Await([] { return Dialog(); });
      Run(0.5);
      EXPECT_EQ(Message(),
                "ストーリーのボイスを再生しますか？\nボイスを再生する場合は\nダウンロードが必要になります");
      Press(answer);
    }
    // The [p] ends the script above, so its loading commands have been passed by then.
    Await([this] {
      const auto* novel = app.scenes.FindFirst<Novel::NovelApp>(true);
      return novel && novel->GetReading() && novel->GetReading()->CurrentTag().Is("p");
    });
  }
  /// The stored names of all files that have come for it.
  std::set<std::string> Fetched() {
    // The page may be reached before all files have come, so the requests are left to finish
    // before they are counted.
    Await([] { return Game().RequestCount() == 0 && !Queue().Current(); });
    std::set<std::string> names;
    for (const auto& request : server.TakeRequests()) {
      const std::string address = request.head.substr(0, request.head.find(" HTTP"));
      EXPECT_TRUE(names.insert(address.substr(address.rfind('/') + 1)).second) << "twice: " << address;
    }
    return names;
  }
  bool HearsVoices() { return app.scenes.FindFirst<Novel::NovelApp>(true)->isVoicePlay; }
};

TEST_F(StoryDownloadTest, AStoryIsFetchedWhenItBeginsAndOnlyOnce) {
  Read("再生あり");
  // The script, the background, two files of the persona, the still and two of the voice.
  EXPECT_EQ(Fetched().size(), 7u);
  for (const bool isAgain : {false, true}) {
    if (isAgain) Read();
    EXPECT_EQ(Fetched(), std::set<std::string>());
    EXPECT_TRUE(HearsVoices());
    SoundManager::Instance().PlayNovelVoice("voice_main_toki_1_1_1");
    Run(0.2);
    EXPECT_TRUE(AppMgrs::Audio()->sourceVoice->IsPlaying());
    // Leaves the story, so the second pass opens it anew and must find everything on the device,
    // with no question asked.
    Page("Novel")->StartNextScene("A");
    Run(2);
  }
}

TEST_F(StoryDownloadTest, ItWaitsForFiguresAndPlacesAlone) {
  // The still gets no answer. The script waits for the background and the persona, so its page
  // must come all the same while this request is open.
  server.Answer({.isSilent = true}, Cache::resource().GetResourcesFileName("image/still/102001/1.jpg"));
  Read("再生なし");
  EXPECT_TRUE(Queue().Current());
  Queue().Exit("");
}

TEST_F(StoryDownloadTest, WhoWantsNoVoicesFetchesNone) {
  Read("再生なし");
  // The seven files less the two of the voice.
  EXPECT_EQ(Fetched().size(), 5u);
  EXPECT_FALSE(HearsVoices());
}

// ---------------------------------------------------------------- texts

TEST(SerializationRootTest, ATextReplacesWhatItHas) {
  // 5000000000 does not fit into 32 bits and must come back unchanged. The order of the keys
  // matters too, since ToJson is compared with this text as a whole.
  const std::string one =
      R"({"list":[{"encrypt_flg":1,"file_name":"a","file_name_encrypt":"b","file_size":5000000000,"md5_value":"c",)"
      R"("version":2}]})";
  SerializationRoot<SysVersionResourceLocalData> files;
  files.FromJsonOverwrite(one);
  // A text without the key leaves the list as it is, whereas an empty array empties it.
  files.FromJsonOverwrite("{}");
  // The first element is valid and the second is not. The old list must survive whole, not half
  // replaced.
  EXPECT_ANY_THROW(files.FromJsonOverwrite(R"({"list": [{}, 3]})"));
  EXPECT_EQ(files.ToJson(), one);
  files.FromJsonOverwrite(R"({"list": []})");
  EXPECT_TRUE(files.list.empty());
}

TEST(StringCodeTest, TheFirstTellingByteDecides) {
  // Plain ASCII tells nothing and counts as utf-8. 0xa4 cannot begin a UTF-8 character; 0xc5
  // could, but 0xf4 cannot follow it, so both of these texts are euc-jp.
  const std::pair<const char*, const char*> cases[] = {
      {"", "utf-8"},
      {"lamp", "utf-8"},
      {"灯台", "utf-8"},
      {"caf\xc3\xa9 灯台", "utf-8"},
      {"a \x93\x94\x91\xe4", "Shift_JIS"},
      {"\xa4\xa2", "euc-jp"},
      {"\xc5\xf4\xc2\xe6\xa4\xce", "euc-jp"},
  };
  for (const auto& [text, code] : cases) EXPECT_EQ(getStringCode(text), code) << text;
}

}  // namespace
