/*
 * Measures free space for the game's data and for a separate external card. Both go through
 * CalcStorageAvailableMb, which also takes folders that don't exist yet.
 */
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
  // The cap keeps the cast in range: the largest byte count gives about 17.6 trillion MiB and
  // becomes 2147483647.
  return static_cast<int>(std::min(bytes / 1'048'576, most));
}

int CalcStorageAvailableMb(const std::string& path) {
  std::error_code unknown;
  const fs::path wanted = fs::absolute(path, unknown);
  fs::path place = wanted;
  while (!fs::exists(place, unknown) && place.has_relative_path()) place = place.parent_path();
  // Space can only be asked of an existing place, hence the climb to the nearest existing parent.
  const fs::space_info room = fs::space(place, unknown);
  // Some shares tell of no room at all, and the game's folder lies there.
  const bool isTold = !unknown && (room.capacity > 0 || place != wanted);
  return ToMb(isTold ? room.available : std::numeric_limits<uint64_t>::max());
}

int InternalStorageAvailableMb() { return CalcStorageAvailableMb(UtilFile::LocalPersistentCachePath()); }

int ExternalStorageAvailableMb() {
  AndroidUtil& device = AndroidUtil::Instance();
  // Emulated storage shares its space with the internal one. The mount state is checked here
  // because writeableExternalStorage skips it from level 19.
  const bool isUsable = device.writeableExternalStorage() && !device.isExternalStorageEmulated() &&
                        device.getExternalStorageState() == "mounted";
  return isUsable ? CalcStorageAvailableMb(device.externalFilesPath()) : 0;
}

}  // namespace Zeph::Storage
