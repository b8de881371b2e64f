#include "net/android/storage.h"

#include <algorithm>
#include <filesystem>
#include <limits>

#include "net/android/android_util.h"
#include "net/cache/util_file.h"

namespace Zeph::Storage {

namespace fs = std::filesystem;

int ToMb(uint64_t bytes) {
  constexpr uint64_t most = std::numeric_limits<int>::max();
  return static_cast<int>(std::min(bytes / 1'048'576, most));
}

int CalcStorageAvailableMb(const std::string& path) {
  fs::path place = fs::absolute(path);
  std::error_code closed;
  while (!fs::exists(place, closed) && place.has_relative_path()) place = place.parent_path();
  return ToMb(fs::space(place).available);
}

int InternalStorageAvailableMb() { return CalcStorageAvailableMb(UtilFile::LocalPersistentCachePath()); }

int ExternalStorageAvailableMb() {
  AndroidUtil& device = AndroidUtil::Instance();
  const bool isUsable = device.writeableExternalStorage() && !device.isExternalStorageEmulated() &&
                        device.getExternalStorageState() == "mounted";
  return isUsable ? CalcStorageAvailableMb(device.externalFilesPath()) : 0;
}

}  // namespace Zeph::Storage
