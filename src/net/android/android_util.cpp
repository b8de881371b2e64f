/*
 * Answers questions about the Android device through the functions in AndroidPlatform. The API
 * level steers the rest: it decides which permission check is used and whether external storage
 * needs one at all. Levels and paths are kept after the first real answer, while storage state and
 * permissions are asked for anew.
 */
#include "net/android/android_util.h"

namespace Zeph {

AndroidUtil& AndroidUtil::Instance() {
  static AndroidUtil device;
  return device;
}

// 0 stands for not known yet, so a platform that answers 0 is asked again next time.
int AndroidUtil::apiLevel() { return level ? level : level = platform.sdkInt(); }
int AndroidUtil::targetSdkVersion() {
  return targetLevel ? targetLevel : targetLevel = platform.targetSdkVersion();
}

bool AndroidUtil::writeableExternalStorage() {
  // From level 19 an app needs no permission for its own external folders. The mount state isn't
  // looked at here, so a caller that depends on it must ask for it.
  if (apiLevel() >= VERSION_CODE_K) return true;
  return getExternalStorageState() == "mounted" && checkSelfPermission(AndroidPermission::WRITE_EXTERNAL_STORAGE);
}

bool AndroidUtil::readableExternalStorage() {
  if (apiLevel() >= VERSION_CODE_K) return true;
  const std::string state = getExternalStorageState();
  return (state == "mounted" || state == "mounted_ro") &&
         checkSelfPermission(AndroidPermission::WRITE_EXTERNAL_STORAGE);
}

bool AndroidUtil::checkSelfPermission(AndroidPermission permission) {
  const bool isReading = permission == AndroidPermission::READ_EXTERNAL_STORAGE;
  return checkSelfPermission(std::string("android.permission.") +
                             (isReading ? "READ_EXTERNAL_STORAGE" : "WRITE_EXTERNAL_STORAGE"));
}

bool AndroidUtil::checkSelfPermission(const std::string& permission) {
  // Permissions can be granted at run time from level 23: level 22 asks the package, 23 the
  // activity.
  const auto& check =
      apiLevel() >= VERSION_CODE_M ? platform.checkActivityPermission : platform.checkPackagePermission;
  return check(permission) == PERMISSION_GRANTED;
}

const std::string& AndroidUtil::Path(std::string& known, const char* method) const {
  // An empty path isn't remembered as an answer; the next call tries again.
  if (known.empty()) known = platform.directory(method);
  return known;
}

const std::string& AndroidUtil::externalFilesPath() {
  return writeableExternalStorage() ? Path(externalFiles, "getExternalFilesDir") : externalFiles;
}

const std::string& AndroidUtil::externalCachePath() {
  return writeableExternalStorage() ? Path(externalCache, "getExternalCacheDir") : externalCache;
}

std::string AndroidUtil::GetLog() {
  std::string log = "true\n";
  for (const std::string& line :
       {getExternalStorageState(), std::string(isExternalStorageEmulated() ? "True" : "False"), internalCachePath(),
        internalFilesPath(), externalCachePath(), externalFilesPath()}) {
    log += line + "\n\n";
  }
  return log;
}

}  // namespace Zeph
