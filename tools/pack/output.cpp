/*
 * Gathers a package's files beside its folder and moves them in at the end. Keep and Put note in
 * names all that belongs to the package, while newNames holds just what Put wrote to the waiting
 * folder. Finish moves the latter, then deletes whatever names lacks, so every file must have been
 * kept or put before it.
 */
#include "pack/output.h"

#include <utility>

#include "pack/files.h"
#include "pack/parallel.h"
#include "pack/refusal.h"

namespace pack {

namespace fs = std::filesystem;

Output::Output(fs::path package) : folder(std::move(package)), waiting(folder.string() + ".new") {
  if (fs::exists(folder) && !fs::is_empty(folder) && !fs::exists(folder / "sprites.json")) {
    throw Refusal(folder.string() + ": holds files, but no package; a package replaces all that is in its folder");
  }
  // A run that was killed before its destructor may have left files here.
  fs::remove_all(waiting);
}

Output::~Output() {
  // A destructor must not throw, so a failed removal is passed over.
  std::error_code ignored;
  fs::remove_all(waiting, ignored);
}

bool Output::Keep(const std::string& name) {
  if (!fs::exists(folder / name)) return false;
  names.insert(name);
  return true;
}

void Output::Put(const std::string& name, std::string_view bytes) {
  names.insert(name);
  std::error_code error;
  // For a missing file file_size gives the largest number there is, which no size equals, so
  // ReadFile isn't reached.
  if (fs::file_size(folder / name, error) == bytes.size() && ReadFile(folder / name) == bytes) return;
  Write(waiting / name, bytes);
  newNames.push_back(name);
}

void Output::Finish() {
  // The bytes must be on the disk before a rename makes them part of the package.
  ForEachOfMany(newNames.size(), [&](size_t i) { Sync(waiting / newNames[i]); });
  if (!fs::exists(folder) || fs::is_empty(folder)) {
    fs::rename(waiting, folder);
    return;
  }
  for (const auto& name : newNames) {
    fs::create_directories((folder / name).parent_path());
    fs::rename(waiting / name, folder / name);
  }
  RemoveStrangers();
}

void Output::RemoveStrangers() const {
  std::vector<fs::path> found;
  // Listed first, since removing entries during the walk could upset the iterator.
  for (const auto& entry : fs::recursive_directory_iterator(folder)) found.push_back(entry.path());
  // Backwards, a folder comes after all that was in it.
  for (auto path = found.rbegin(); path != found.rend(); ++path) {
    const bool isLeft = fs::is_directory(*path) ? !fs::is_empty(*path)
                                                : names.contains(path->lexically_relative(folder).generic_string());
    if (!isLeft) fs::remove(*path);
  }
}

}  // namespace pack
