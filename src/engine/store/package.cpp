#include "engine/store/package.h"

#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstring>
#include <fstream>

#include "engine/base/log.h"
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

bool WriteWhole(const fs::path& file, std::string_view content, Lasting lasting) {
  const fs::path beside = file.string() + ".new";
  std::error_code error;
  const auto fail = [&](const char* what) {
    LogError("Can't write " + file.string() + ": " + what + ", " + std::strerror(errno));
    unlink(beside.c_str());  // on a full disk its half takes the last room
    return false;
  };
  fs::create_directories(file.parent_path(), error);
  const int handle = open(beside.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
  if (handle < 0) return fail("open");
  size_t written = 0;
  while (written < content.size()) {
    const ssize_t count = write(handle, content.data() + written, content.size() - written);
    if (count < 0 && errno == EINTR) continue;
    if (count < 0) break;
    written += static_cast<size_t>(count);
  }
  const bool isWritten = written == content.size() && (lasting == Lasting::Later || fsync(handle) == 0);
  if (close(handle) != 0 || !isWritten) return fail("write");
  if (std::rename(beside.c_str(), file.c_str()) != 0) return fail("rename");
  return true;
}

bool KeepAll(const fs::path& folder) {
  const int handle = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  const bool isOnDisk = handle >= 0 && syncfs(handle) == 0;
  if (!isOnDisk) LogError("Nobody knows whether " + folder.string() + " is on the disk: " + std::strerror(errno));
  if (handle >= 0) close(handle);
  return isOnDisk;
}

}  // namespace engine
