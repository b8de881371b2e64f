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
  if (stream.bad()) return std::nullopt;  // a bad sector is no end
  bytes.resize(static_cast<size_t>(stream.gcount()));
  return bytes;
}

std::vector<std::string> Package::List(std::string_view below) const {
  std::vector<std::string> found;
  const auto top = Locate(below);
  std::error_code error, odd;
  if (!top || !fs::is_directory(*top, odd)) return found;
  fs::path last = *top;
  for (fs::recursive_directory_iterator entry(*top, error), end; !error && entry != end; entry.increment(error)) {
    last = entry->path();
    if (entry->is_regular_file(odd)) found.push_back(last.lexically_relative(folder).generic_string());
  }
  if (error) throw fs::filesystem_error("A folder can't be read", last, error);
  std::sort(found.begin(), found.end());
  return found;
}

}  // namespace engine
