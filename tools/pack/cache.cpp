#include "pack/cache.h"

#include <algorithm>
#include <chrono>
#include <optional>

#include "pack/files.h"
#include "pack/parallel.h"
#include "pack/refusal.h"

namespace pack {

namespace fs = std::filesystem;

namespace {

constexpr size_t SEAL = 32;  // a digest of the content stands behind it

/// None when it isn't there, or not as it was written.
std::optional<std::string> ReadKept(const fs::path& file) {
  try {
    std::string kept = ReadFile(file);
    const size_t end = kept.size() - std::min(kept.size(), SEAL);
    const std::string seal = kept.substr(end);
    kept.resize(end);
    return seal == Digest(kept) ? std::optional(std::move(kept)) : std::nullopt;
  } catch (const Refusal&) {
    return std::nullopt;
  }
}

}  // namespace

/// What takes longest comes first, so that no core waits for the last one.
std::map<std::string, std::string> Cache::Get(const std::vector<Thing>& things) const {
  std::map<std::string, std::string> contents;
  std::vector<std::pair<const Thing*, std::string*>> jobs;
  for (const Thing& thing : things) {
    const auto [place, isNew] = contents.try_emplace(thing.name);
    if (isNew) jobs.emplace_back(&thing, &place->second);
  }
  std::ranges::sort(jobs, std::greater(), [](const auto& job) { return job.first->effort; });
  ForEachOfMany(jobs.size(), [&](size_t i) { *jobs[i].second = ReadOrMake(*jobs[i].first); });
  return contents;
}

std::string Cache::ReadOrMake(const Thing& thing) const {
  Touch(thing.name);
  if (std::optional<std::string> kept = ReadKept(folder / thing.name)) return std::move(*kept);
  std::string made = thing.make();
  WriteWhole(folder / thing.name, made + Digest(made));
  return made;
}

/// Its time says on which day it was used last.
void Cache::Touch(const std::string& name) const {
  const auto now = fs::file_time_type::clock::now();
  std::error_code isNew;
  if (fs::last_write_time(folder / name, isNew) < now - std::chrono::days(1) && !isNew)
    fs::last_write_time(folder / name, now, isNew);
}

void Cache::RemoveOld() const {
  const auto weekAgo = fs::file_time_type::clock::now() - std::chrono::days(7);
  std::error_code isGone;
  for (const auto& entry : fs::directory_iterator(folder, isGone)) {
    if (entry.last_write_time(isGone) < weekAgo) fs::remove(entry.path(), isGone);
  }
}

}  // namespace pack
