#pragma once

#include <cstdint>
#include <filesystem>
#include <map>
#include <set>
#include <string>

namespace Zeph {

/// What is known of a file that lies on this device.
struct SysVersionResourceLocalDataNew {
  int32_t version = 0;
  std::string file_name;
  uint64_t file_size = 0;

  bool operator==(const SysVersionResourceLocalDataNew&) const = default;
};

/// The folder from which sounds and movies are read. It remembers which version of each file it holds.
class MediaFolder {
 public:
  explicit MediaFolder(std::filesystem::path where);

  /// Copies a file unless this version of it is here, and answers whether it did. A kill at any moment leaves the
  /// old copy, the new one or none; what can't be read throws and changes nothing.
  bool Copy(const std::filesystem::path& source, const SysVersionResourceLocalDataNew& wanted);
  /// Copies a file anew whose copy has turned out to be damaged. One that is no better where it comes from stays.
  void Mend(const std::filesystem::path& source, const std::string& name) const;
  /// Deletes what was copied once and is no longer wanted, and answers whether there was any.
  bool KeepOnly(const std::set<std::string>& names);
  /// Waits until the copies are on the disk, then stores which versions they are. Without that they are copied
  /// again at the next start.
  void Remember() const;
  /// Whether this version of a file is here.
  bool Holds(const SysVersionResourceLocalDataNew& wanted) const;

 private:
  const std::filesystem::path folder;
  std::map<std::string, SysVersionResourceLocalDataNew> copies;
};

}  // namespace Zeph
