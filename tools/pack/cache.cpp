#include "pack/cache.h"

#include <chrono>

namespace pack {

namespace fs = std::filesystem;

fs::path Cache::File(const std::string& name) { return *wanted.insert(folder / name).first; }

void Cache::RemoveOld() const {
  const auto weekAgo = fs::file_time_type::clock::now() - std::chrono::days(7);
  std::error_code isGone;
  for (const auto& entry : fs::directory_iterator(folder, isGone)) {
    if (!wanted.contains(entry.path()) && entry.last_write_time(isGone) < weekAgo) fs::remove(entry.path(), isGone);
  }
}

}  // namespace pack
