#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <string>
#include <vector>

namespace pack {

/// Keeps what takes long to make between the runs, under a name made from its contents. Packages may share a cache.
class Cache {
 public:
  struct Thing {
    std::string name;
    std::function<std::string()> make;
    size_t effort;  // only to be compared
  };

  explicit Cache(std::filesystem::path kept) : folder(std::move(kept)) {}

  /// The things by their names. What no earlier run has left whole is made now, on all cores.
  std::map<std::string, std::string> Get(const std::vector<Thing>& things) const;
  /// Says that a thing is still of use, though nobody needs it now.
  void Touch(const std::string& name) const;
  /// Removes what no package has asked for since a week.
  void RemoveOld() const;

 private:
  std::string ReadOrMake(const Thing& thing) const;

  std::filesystem::path folder;
};

}  // namespace pack
