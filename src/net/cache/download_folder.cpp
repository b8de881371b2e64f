#include "net/cache/download_folder.h"

#include <algorithm>
#include <mutex>
#include <utility>

#include "engine/base/log.h"
#include "engine/store/inside.h"

namespace Zeph::DownloadFolder {
namespace {

namespace fs = std::filesystem;

std::mutex sync;
fs::path shippedFiles, downloadedFiles;

std::vector<fs::directory_entry> EntriesOf(const fs::path& folder) {
  std::error_code isMissing;
  const fs::directory_iterator all(folder, isMissing);
  return {begin(all), end(all)};
}

/// A link may have come with somebody else's save: what lies behind one isn't ours to delete.
bool LeadsThroughLink(const fs::path& folder, const fs::path& inside) {
  std::error_code isMissing;
  fs::path place = folder.parent_path();  // its name ends in a slash, behind which a link isn't seen
  if (fs::is_symlink(place, isMissing)) return true;
  for (const fs::path& part : inside.lexically_normal()) {
    if (!part.empty() && fs::is_symlink(place /= part, isMissing)) return true;
  }
  return false;
}

bool IsAmong(const std::vector<std::string>& spared, const fs::path& path) {
  return std::ranges::find(spared, path.string()) != spared.end();
}

}  // namespace

void Use(fs::path shipped, fs::path downloads) {
  const std::lock_guard lock(sync);
  shippedFiles = std::move(shipped);
  downloadedFiles = std::move(downloads);
}

fs::path Find(const fs::path& path) {
  const std::lock_guard lock(sync);
  if (downloadedFiles.empty()) return {};
  for (const fs::path& inside :
       {path.lexically_relative(downloadedFiles), path.lexically_relative(shippedFiles), path}) {
    if (!engine::StaysInside(inside)) continue;
    return LeadsThroughLink(downloadedFiles, inside) ? fs::path() : (downloadedFiles / inside).lexically_normal();
  }
  return {};
}

bool Delete(const std::vector<std::string>& files) {
  bool areGone = true;
  for (const std::string& file : files) areGone &= engine::Attempt(file, [&] { fs::remove(Find(file)); });
  return areGone;
}

bool DeleteFolder(const fs::path& path, const std::vector<std::string>& spared) {
  const fs::path folder = Find(path);
  if (folder.empty()) return true;
  if (spared.empty()) return engine::Attempt(folder.string(), [&] { fs::remove_all(folder); });
  bool isGone = true;
  for (const auto& entry : EntriesOf(folder)) {
    const fs::path below = path / entry.path().filename();
    if (entry.is_directory() && !IsAmong(spared, below)) isGone &= DeleteFolder(below);
  }
  return isGone;
}

void DeleteFiles(const fs::path& path, const std::vector<std::string>& spared) {
  const fs::path folder = Find(path);
  engine::Attempt(folder.string(), [&] {
    for (const auto& entry : EntriesOf(folder)) {
      if (!entry.is_directory() && !IsAmong(spared, path / entry.path().filename())) fs::remove(entry.path());
    }
  });
}

}  // namespace Zeph::DownloadFolder
