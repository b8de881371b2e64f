#include "engine/store/damaged_files.h"

#include <mutex>
#include <utility>

namespace engine {
namespace {

struct Told {
  std::mutex sync;
  std::set<std::filesystem::path> files;
};

/// A thread that a hanging sound server keeps may still read when the program ends.
Told& All() {
  static Told& told = *new Told;
  return told;
}

}  // namespace

void TellDamaged(const std::filesystem::path& file) {
  const std::lock_guard lock(All().sync);
  All().files.insert(file);
}

std::set<std::filesystem::path> TakeDamaged() {
  const std::lock_guard lock(All().sync);
  return std::exchange(All().files, {});
}

}  // namespace engine
