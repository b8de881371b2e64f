#include "engine/store/package.h"

#include <algorithm>
#include <fstream>

#include "engine/store/inside.h"

namespace engine {

namespace fs = std::filesystem;

std::optional<fs::path> Package::Locate(std::string_view path) const {
  if (!StaysInside(path)) return std::nullopt;
  return folder / fs::path(path).lexically_normal();
}

bool Package::Has(std::string_view path) const {
  std::error_code error;
  const auto file = Locate(path);
  return file && fs::is_regular_file(*file, error);
}

std::optional<std::string> Package::Read(std::string_view path) const {
  const auto file = Locate(path);
  std::error_code error;
  // Whoever opens a pipe waits for somebody at its other end.
  if (!file || !fs::is_regular_file(*file, error)) return std::nullopt;
  std::ifstream stream(*file, std::ios::binary | std::ios::ate);
  const auto size = stream ? static_cast<std::streamoff>(stream.tellg()) : -1;
  if (size < 0) return std::nullopt;
  std::string bytes(static_cast<size_t>(size), '\0');
  stream.seekg(0);
  stream.read(bytes.data(), size);
  bytes.resize(static_cast<size_t>(stream.gcount()));
  return bytes;
}

std::vector<std::string> Package::List(std::string_view below) const {
  std::vector<std::string> found;
  const auto top = Locate(below);
  std::error_code error;
  if (!top || !fs::is_directory(*top, error)) return found;
  for (const auto& entry : fs::recursive_directory_iterator(*top, error)) {
    if (entry.is_regular_file(error)) found.push_back(entry.path().lexically_relative(folder).generic_string());
  }
  std::sort(found.begin(), found.end());
  return found;
}

}  // namespace engine
