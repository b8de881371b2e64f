#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

/// The files that ship with the game. There is no way to write or delete here.
class Package {
 public:
  explicit Package(std::filesystem::path root) : folder(std::move(root)) {}

  /// A path never leaves the package.
  bool Has(std::string_view path) const;
  std::optional<std::string> Read(std::string_view path) const;
  /// Files below a folder, sorted, as paths of the package. Throws where one of its folders can't be read.
  std::vector<std::string> List(std::string_view below) const;
  const std::filesystem::path& Folder() const { return folder; }

 private:
  std::optional<std::filesystem::path> Locate(std::string_view path) const;
  std::filesystem::path folder;
};

}  // namespace engine
