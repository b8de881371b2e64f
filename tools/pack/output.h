#pragma once

#include <filesystem>
#include <set>
#include <string>
#include <string_view>
#include <vector>

namespace pack {

/// The package while it is written. New files wait beside it until every step has ended well, so that a refusal or
/// a kill leaves the package as it was.
class Output {
 public:
  explicit Output(std::filesystem::path package);
  ~Output();
  Output(const Output&) = delete;

  /// For a file whose name says what is in it: when it is there already, it stays.
  bool Keep(const std::string& name);
  /// Writes a file unless it is there with just these bytes.
  void Put(const std::string& name, std::string_view bytes);
  /// Moves the new files in, and removes what no step has kept or put.
  void Finish();

 private:
  void RemoveStrangers() const;

  std::filesystem::path folder, waiting;
  std::set<std::string> names;
  std::vector<std::string> newNames;
};

}  // namespace pack
