#pragma once

#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "core/config/download.h"

namespace pack {

class Cache;
class Output;

using Kind = Zeph::GameConfig::DownloadData::FileType;

/// Something that the game asks for by its name while it runs.
struct Resource {
  std::string from;  // the line of the table that lists it, for messages
  std::string name;
  Kind kind;
  std::function<std::string()> make;
  /// Everything that influences the result. Set it for what takes long to make: the result is then kept between the
  /// runs.
  std::string ingredients = {};
  /// A bundle's files lie in this folder of the package, too: for layouts, which can't wait for a bundle.
  std::string unpackedTo = {};
};

/// Whether the game needs this file before all others. GameConfig lists these.
bool IsBuiltIn(const std::string& name);

/// Collects resources, then makes them on all cores and stores each in the form in which its loader reads it.
class Resources {
 public:
  /// Refuses a second one of the same name.
  void Add(Resource resource);
  bool Has(std::string_view name) const { return owners.contains(name); }
  /// Says that there is no such thing, and where people add one.
  static std::string Lack(const std::string& name);
  void Write(const Cache& cache, Output& output);

 private:
  std::vector<Resource> all;
  std::map<std::string, std::string, std::less<>> owners;  // the line behind each name
};

}  // namespace pack
