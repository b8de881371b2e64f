#include "engine/store/whole_file.h"

#include <fcntl.h>
#include <unistd.h>

#include <cerrno>
#include <cstdio>
#include <cstring>
#include <string>

#include "engine/base/log.h"

namespace engine {

namespace fs = std::filesystem;

bool WriteWhole(const fs::path& file, std::string_view content, Lasting lasting) {
  const fs::path beside = file.string() + ".new";
  std::error_code error;
  const auto fail = [&](const char* what) {
    LogError("Can't write " + file.string() + ": " + what + ", " + std::strerror(errno));
    unlink(beside.c_str());  // on a full disk its half takes the last room
    return false;
  };
  fs::create_directories(file.parent_path(), error);
  unlink(beside.c_str());  // it may lead to a file that is somebody else's
  const int handle = open(beside.c_str(), O_WRONLY | O_CREAT | O_EXCL | O_CLOEXEC, 0600);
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
