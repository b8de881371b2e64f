#pragma once

#include <functional>
#include <string>

namespace Zeph {

enum class AndroidPermission { READ_EXTERNAL_STORAGE = 0, WRITE_EXTERNAL_STORAGE = 1 };

/// The Android platform, as far as the game asks it. Handed in by the build for Android; any other device has no
/// external storage and grants nothing. What fails may throw.
struct AndroidPlatform {
  std::function<int()> sdkInt = [] { return 0; };
  std::function<int()> targetSdkVersion = [] { return 0; };
  std::function<std::string()> externalStorageState = [] { return "removed"; };
  std::function<bool()> isExternalStorageEmulated = [] { return false; };
  /// 0 means granted.
  std::function<int(const std::string& permission)> checkActivityPermission = [](const auto&) { return -1; };
  std::function<int(const std::string& permission)> checkPackagePermission = [](const auto&) { return -1; };
  /// The path that a method of the activity answers, "getFilesDir"; empty for none.
  std::function<std::string(const std::string& method)> directory = [](const auto&) { return std::string(); };
};

/// What the game wants to know of an Android device. Levels and paths are asked for until there is an answer, which
/// then holds for the run.
class AndroidUtil {
 public:
  static constexpr int VERSION_CODE_K = 19;
  static constexpr int VERSION_CODE_M = 23;
  static constexpr int PERMISSION_GRANTED = 0;

  explicit AndroidUtil(AndroidPlatform on = {}) : platform(std::move(on)) {}
  /// This device.
  static AndroidUtil& Instance();

  int apiLevel();
  int targetSdkVersion();
  std::string getExternalStorageState() const { return platform.externalStorageState(); }
  bool isExternalStorageEmulated() const { return platform.isExternalStorageEmulated(); }
  bool writeableExternalStorage();
  bool readableExternalStorage();
  bool checkSelfPermission(AndroidPermission permission);
  bool checkSelfPermission(const std::string& permission);

  const std::string& internalFilesPath() { return Path(files, "getFilesDir"); }
  const std::string& internalCachePath() { return Path(cache, "getCacheDir"); }
  /// Empty while the external storage can't be written.
  const std::string& externalFilesPath();
  const std::string& externalCachePath();

  /// All of these values as a text, for developers.
  std::string GetLog();

 private:
  const std::string& Path(std::string& known, const char* method) const;

  AndroidPlatform platform;
  int level = 0, targetLevel = 0;
  std::string files, cache, externalFiles, externalCache;
};

}  // namespace Zeph
