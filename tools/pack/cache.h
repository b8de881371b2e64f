#pragma once

#include <filesystem>
#include <set>
#include <string>

namespace pack {

/// What takes long to make, kept between the runs under a name that says what is in it. Packages may share it.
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
