#include "net/android/android_util.h"

#include <gtest/gtest.h>

#include "net/android/storage.h"

using namespace Zeph;

namespace {

TEST(AndroidUtilTest, TheApiLevelDecidesWhoIsAskedForAPermission) {
  const struct {
    int level;
    std::string state;
    bool isGranted;
    bool isWritable, isReadable;
    std::string asked;
  } cases[] = {
      {18, "mounted", true, true, true, "pp"},    {18, "mounted", false, false, false, "pp"},
      {18, "mounted_ro", true, false, true, "p"}, {18, "removed", true, false, false, ""},
      {19, "removed", false, true, true, ""},     {23, "removed", false, true, true, ""},
  };
  for (const auto& [level, state, isGranted, isWritable, isReadable, expected] : cases) {
    std::string asked;
    AndroidPlatform platform;
    platform.sdkInt = [level = level] { return level; };
    platform.externalStorageState = [state = state] { return state; };
    platform.checkPackagePermission = [&, isGranted = isGranted](const std::string& permission) {
      asked += "p";
      return isGranted && permission == "android.permission.WRITE_EXTERNAL_STORAGE" ? 0 : -1;
    };
    platform.checkActivityPermission = [&](const std::string&) {
      asked += "a";
      return 0;
    };
    AndroidUtil device(platform);
    EXPECT_EQ(device.writeableExternalStorage(), isWritable) << level << state;
    EXPECT_EQ(device.readableExternalStorage(), isReadable) << level << state;
    EXPECT_EQ(asked, expected) << level << state;
    EXPECT_EQ(device.checkSelfPermission("android.permission.CAMERA"), level >= 23) << level;
  }
}

TEST(AndroidUtilTest, AFolderIsAskedForUntilThereIsOne) {
  std::string state = "removed";
  int asked = 0;
  AndroidPlatform platform;
  platform.sdkInt = [] { return 18; };
  platform.checkPackagePermission = [](const std::string&) { return 0; };
  platform.externalStorageState = [&] { return state; };
  platform.directory = [&](const std::string& method) { return ++asked == 1 ? "" : "/card/" + method; };
  AndroidUtil device(platform);
  EXPECT_EQ(device.externalFilesPath(), "");
  EXPECT_EQ(asked, 0);
  state = "mounted";
  EXPECT_EQ(device.externalFilesPath(), "");
  for (int i = 0; i < 2; ++i) EXPECT_EQ(device.externalFilesPath(), "/card/getExternalFilesDir");
  EXPECT_EQ(asked, 2);
}

TEST(AndroidUtilTest, TellsWhereItWouldKeepFiles) {
  AndroidPlatform platform;
  platform.sdkInt = [] { return 18; };
  platform.externalStorageState = [] { return "mounted_ro"; };
  platform.isExternalStorageEmulated = [] { return true; };
  platform.directory = [](const std::string& method) { return "/" + method; };
  EXPECT_EQ(AndroidUtil(platform).GetLog(), "true\nmounted_ro\n\nTrue\n\n/getCacheDir\n\n/getFilesDir\n\n\n\n\n\n");
}

TEST(StorageTest, FreeSpaceCountsInWholeMegabytes) {
  EXPECT_EQ(Storage::ToMb(10'485'759), 9);
  EXPECT_EQ(Storage::ToMb(10'485'760), 10);
  EXPECT_EQ(Storage::ToMb(UINT64_MAX), 2147483647);
  EXPECT_EQ(Storage::CalcStorageAvailableMb("/proc/not/there"), 0);
  EXPECT_EQ(Storage::CalcStorageAvailableMb("/proc"), 2147483647) << "it is there, and has no size";
  const int temporary = Storage::CalcStorageAvailableMb("/tmp/not/there/yet");
  EXPECT_TRUE(temporary > 0 && temporary < 2147483647) << temporary;
  EXPECT_EQ(Storage::ExternalStorageAvailableMb(), 0);
}

}  // namespace
