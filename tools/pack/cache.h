#pragma once

#include <filesystem>
#include <set>
#include <string>

namespace pack {

/// Keeps what takes long to make between the runs, under a name made from its contents. Packages may share a cache.
class Cache {
 public:
  explicit Cache(std::filesystem::path kept) : folder(std::move(kept)) {}

  /// The file for a thing, whether it is there yet or not.
  std::filesystem::path File(const std::string& name);
  /// Removes what neither this package nor, for a week, another one has asked for.
  void RemoveOld() const;

 private:
  std::filesystem::path folder;
  std::set<std::filesystem::path> wanted;
};

}  // namespace pack
