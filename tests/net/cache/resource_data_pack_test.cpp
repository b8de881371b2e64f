#include "net/cache/resource_data_pack.h"

#include "core/config/game_config.h"
#include "net/cache/file_manager.h"
#include "net/cache/util_file.h"
#include "tests/net/cache/small_package.h"

using namespace Zeph;
using FileType = ResourceDataPack::FileType;

namespace {

using ResourceDataPackTest = WithSmallPackage;

TEST_F(ResourceDataPackTest, TheKindOfAFileDecidesHowItIsStored) {
  const struct {
    int type;
    bool isCrypt, isObfuscated;
  } cases[] = {{20, true, true},   {30, false, true}, {40, false, true}, {50, false, false},
               {60, false, false}, {70, false, true}, {80, true, true},  {0, false, false}};
  for (const auto& [type, isCrypt, isObfuscated] : cases) {
    Sys_Version_Resource record;
    record.file_name = "name";
    record.file_name_encrypt = "hidden";
    record.file_type = type;
    EXPECT_EQ(ResourceDataPack::IsCrypt(record), isCrypt) << type;
    EXPECT_EQ(StoredName(record), isObfuscated ? "hidden" : "name") << type;
  }
}

TEST_F(ResourceDataPackTest, ANewerListChangesWhatIsNewerAndCanBeForgotten) {
  package.Put("a", FileType::IMAGE, "content", true);
  ResourceDataPack& list = ResourceDataPack::Instance();
  ASSERT_TRUE(list.sysResourceLoadComplete);
  const Sys_Version_Resource shipped = *list.GetResourceFileOne("a");
  Sys_Version_Resource sameVersion = shipped, newer = shipped, added = shipped;
  sameVersion.file_type = 0;
  newer.version += 1;
  newer.dl_point = 4;
  added.file_name = "b";

  ThreadManager::Job job;
  FileManager::Instance().isCheckedDBFile = false;
  list.UpdateMd5DB({sameVersion});
  EXPECT_EQ(list.GetResourceFileOne("a"), shipped);
  list.UpdateMd5DB({newer, added});
  EXPECT_EQ(list.GetResourceFileOne("a"), newer);
  EXPECT_EQ(list.GetResourceFileOne("b"), added);
  list.ResetBinary();
  EXPECT_EQ(list.md5DB()->size(), 1u);

  job.Dict["txtObj"] = std::string("{\"list\": [{\"file_name\": \"c\", \"file_type\": 60, \"later\": null}]}");
  ResourceDataPack::ThreadWorkUpdateDB(job);
  EXPECT_EQ(list.GetResourcesFileName("c"), "c");
  EXPECT_EQ(list.md5DB()->size(), 2u);
  EXPECT_TRUE(FileManager::Instance().isCheckedDBFile);
}

TEST_F(ResourceDataPackTest, WhatWasRemovedStaysAwayAfterTheNextStart) {
  package.Put("a", FileType::IMAGE, "content", true);
  package.Put("b", FileType::IMAGE, "content", true);
  ResourceDataPack::Instance().RemoveMd5DB("a");
  ResourceDataPack::Instance().SaveMd5DB();
  ResourceDataPack::Reset();
  EXPECT_FALSE(ResourceDataPack::Instance().GetResourceFileOne("a"));
  EXPECT_TRUE(ResourceDataPack::Instance().GetResourceFileOne("b"));

  // Whoever writes the kept list can't lead the game out of its folders.
  const std::string kept = UtilFile::LocalDownloadPath() + GameConfig::LocalData::APP_DB_LOCAL_BINARY_PATH;
  std::ifstream file(kept, std::ios::binary);
  const std::string digest = std::string(std::istreambuf_iterator<char>(file), {}).substr(0, 32);
  SysVersionResourceDB list;
  list.dic["c"].file_name = "../../c";
  list.dic["d"].file_name = "d";
  ASSERT_TRUE(UtilFile::WriteData(kept, digest + WriteVersionList(list)));
  ResourceDataPack::Reset();
  EXPECT_FALSE(ResourceDataPack::Instance().GetResourceFileOne("c"));
  EXPECT_TRUE(ResourceDataPack::Instance().GetResourceFileOne("d"));
}

TEST_F(ResourceDataPackTest, AListIsReadOnlyWhenItIsOne) {
  const std::string bytes = WriteVersionList({{{"a", {}}}});
  EXPECT_TRUE(ReadVersionList(bytes));
  for (const std::string& broken :
       {std::string(), bytes.substr(0, bytes.size() - 3), std::string("{\"dic\": {}}")}) {
    EXPECT_FALSE(ReadVersionList(broken));
  }
  package.Write("data/resource/sys_resource_version_master.bin", bytes.substr(0, 9));
  EXPECT_FALSE(ResourceDataPack::Instance().sysResourceLoadComplete);
  EXPECT_EQ(ResourceDataPack::Instance().GetResourcesFileName("a"), "a");
}

TEST_F(ResourceDataPackTest, PointsPlatformAndRemovalDecideWhatIsDownloaded) {
  const struct {
    const char* name;
    int os, point, isRemoved, points;
    bool isDownloaded;
  } cases[] = {{"a", 0, 3, 0, 8, true},  {"a", 2, 3, 0, 15, true}, {"a", 0, 3, 0, 7, false},
               {"a", 1, 3, 0, 8, false}, {"a", 0, 3, 1, 8, false}, {"sound/build_title.acb", 0, 3, 0, 8, false}};
  for (const auto& [name, os, point, isRemoved, points, isDownloaded] : cases) {
    Sys_Version_Resource record;
    record.file_name = name;
    record.os_type = os;
    record.dl_point = point;
    record.front_remove_flg = isRemoved;
    EXPECT_EQ(ResourceDataPack::IsDownload(record, points), isDownloaded);
  }
}

TEST_F(ResourceDataPackTest, ScenariosKnowTheirResources) {
  package.Write("data/resource/sys_version_resource_novel.json",
                "{\"list\": [{\"novel_id\": 2, \"storage\": \"b\"}, {\"novel_id\": 1, \"category\": 7}]}");
  const auto* list = ResourceDataPack::Instance().novelResourceList();
  ASSERT_TRUE(list);
  ASSERT_EQ(list->size(), 2u);
  EXPECT_EQ(list->at(0).storage, "b");
  EXPECT_EQ(list->at(1).category, 7);
}

}  // namespace
