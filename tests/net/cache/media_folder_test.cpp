#include "net/cache/media_folder.h"

#include "tests/net/cache/small_package.h"

using namespace Zeph;

namespace {

class MediaFolderTest : public testing::Test {
 protected:
  SmallPackage package;
  TemporaryFolder home;

  /// One start of the game: answers whether it has copied.
  bool Start(int version, uint64_t size) const {
    MediaFolder folder(home.path);
    const bool isCopied = folder.Copy(package.folder.path / "bgm.acb", {version, "sound/bgm.acb", size});
    if (isCopied) folder.Remember();
    return isCopied;
  }
  std::string Copied() const {
    std::ifstream stream(home.path / "sound/bgm.acb", std::ios::binary);
    return {std::istreambuf_iterator<char>(stream), {}};
  }
};

TEST_F(MediaFolderTest, AFileIsCopiedAgainWhenItIsAnotherOrOnlyHalfThere) {
  package.Write("bgm.acb", "first");
  EXPECT_TRUE(Start(1, 5));
  EXPECT_FALSE(Start(1, 5));
  std::filesystem::resize_file(home.path / "sound/bgm.acb", 2);
  EXPECT_TRUE(Start(1, 5));
  EXPECT_EQ(Copied(), "first");
  package.Write("bgm.acb", "other");
  EXPECT_TRUE(Start(2, 5));
  EXPECT_EQ(Copied(), "other");
  std::filesystem::remove(home.path / "media.json");  // killed before it was written
  EXPECT_TRUE(Start(2, 5));
}

TEST_F(MediaFolderTest, WhatAnUpdateDropsGoes) {
  package.Write("bgm.acb", "first");
  Start(1, 5);
  std::ofstream(home.path / "sound/downloaded.acb") << "somebody else's";
  EXPECT_FALSE(MediaFolder(home.path).KeepOnly({"sound/bgm.acb"}));
  MediaFolder folder(home.path);
  EXPECT_TRUE(folder.KeepOnly({"sound/new.acb"}));
  folder.Remember();
  EXPECT_EQ(Copied(), "");
  EXPECT_TRUE(std::filesystem::exists(home.path / "sound/downloaded.acb"));
  EXPECT_FALSE(MediaFolder(home.path).KeepOnly({}));
}

/// Neither the list nor a link that came with somebody else's save.
TEST_F(MediaFolderTest, NothingDeletesWhatIsNoMedium) {
  const TemporaryFolder elsewhere;
  const auto save = home.path / "zeph_user.db", diary = elsewhere.path / "diary.txt";
  std::ofstream(save) << "a life";
  std::ofstream(diary) << "another one";
  std::filesystem::create_directory(home.path / "sound");
  std::filesystem::create_symlink(elsewhere.path, home.path / "sound/mine");
  std::filesystem::create_symlink(home.path, home.path / "sound/back");
  std::filesystem::create_symlink(elsewhere.path, home.path / "movie");
  for (const std::string& name : {std::string("zeph_user.db"), std::string("sound/../zeph_user.db"), save.string(),
                                  std::string("sound/back/zeph_user.db"), std::string("sound/mine/diary.txt"),
                                  std::string("movie/diary.txt"), diary.string()}) {
    std::ofstream(home.path / "media.json") << R"({"list":[{"file_name":")" + name + R"("}]})";
    MediaFolder(home.path).KeepOnly({});
    EXPECT_TRUE(std::filesystem::exists(save)) << name;
    EXPECT_TRUE(std::filesystem::exists(diary)) << name;
  }
}

TEST_F(MediaFolderTest, WhatCantBeReadWholeLeavesTheOldCopy) {
  package.Write("bgm.acb", "first");
  Start(1, 5);
  package.Write("bgm.acb", "sec");
  EXPECT_THROW(Start(2, 6), std::runtime_error);
  std::filesystem::remove(package.folder.path / "bgm.acb");
  EXPECT_THROW(Start(2, 6), std::runtime_error);
  EXPECT_EQ(Copied(), "first");
}

TEST_F(MediaFolderTest, ADamagedCopyIsReplacedOnlyByABetterOne) {
  const struct {
    const char *shipped, *copied, *mended;
  } cases[] = {
      {"first", "fir5t", "first"},
      {"fir", "fir5t", "fir5t"},  // its disk has a fault there, too
      {"first", "first", "first"},
  };
  for (const auto& [shipped, copied, mended] : cases) {
    package.Write("bgm.acb", "first");
    std::filesystem::remove(home.path / "media.json");
    Start(1, 5);
    package.Write("bgm.acb", shipped);
    std::ofstream(home.path / "sound/bgm.acb") << copied;
    const std::filesystem::file_time_type old{};
    std::filesystem::last_write_time(home.path / "sound/bgm.acb", old);
    MediaFolder(home.path).Mend(package.folder.path / "bgm.acb", "sound/bgm.acb");
    EXPECT_EQ(Copied(), mended);
    EXPECT_EQ(std::filesystem::last_write_time(home.path / "sound/bgm.acb") == old, copied == std::string(mended));
  }
}

TEST_F(MediaFolderTest, AFolderThatNobodyCanLookIntoGetsNoCopy) {
  package.Write("bgm.acb", "first");
  Start(1, 5);
  std::filesystem::remove_all(home.path / "sound");
  std::filesystem::create_symlink("sound", home.path / "sound");  // leads to itself
  EXPECT_FALSE(Start(1, 5));
}

}  // namespace
