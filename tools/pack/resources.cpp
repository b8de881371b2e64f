#include "pack/resources.h"

#include <algorithm>
#include <optional>

#include "core/config/sound.h"
#include "engine/store/inside.h"
#include "net/cache/sys_version_resource.h"
#include "net/cache/util_security.h"
#include "pack/archive.h"
#include "pack/cache.h"
#include "pack/files.h"
#include "pack/output.h"
#include "pack/parallel.h"
#include "pack/refusal.h"

namespace pack {

namespace fs = std::filesystem;
using Record = Zeph::Sys_Version_Resource;

namespace {

struct Job {
  const Resource* resource;
  std::optional<fs::path> kept;
  Record record;
  std::string stored;
  NamedFiles unpacked;
};

/// The loaders of pictures and texts decipher whatever the record says.
bool IsDeciphered(Kind kind) { return kind == Kind::IMAGE || kind == Kind::SCENARIOS || kind == Kind::DATA; }

/// Names are paths below the package's data, each written in one way only.
bool IsName(const std::string& name) {
  const fs::path path(name);
  return engine::StaysInside(path) && path.has_filename() && path.lexically_normal().native() == name;
}

/// Makes what no earlier run has made. Two names may stand for the same picture. People and whatever has many
/// shapes take longest and come first, so that no core waits for the last one.
void MakeMissing(const std::vector<Job>& jobs) {
  std::map<fs::path, const Resource*> missing;
  for (const Job& job : jobs) {
    if (job.kept && !fs::exists(*job.kept)) missing.emplace(*job.kept, job.resource);
  }
  std::vector<std::pair<fs::path, const Resource*>> things(missing.begin(), missing.end());
  std::ranges::sort(things, std::greater(), [](const auto& thing) {
    return std::pair(thing.second->kind == Kind::ASSET_BUNDLE, thing.second->ingredients.size());
  });
  ForEachOfMany(things.size(), [&](size_t i) { WriteWhole(things[i].first, things[i].second->make()); });
}

void Store(Job& job) {
  const std::string content = job.kept ? ReadFile(*job.kept) : job.resource->make();
  Record& record = job.record;
  // Another content is another version: the game then replaces the copy that it made of the old one.
  record.version = std::stoi(Digest(content).substr(0, 7), nullptr, 16);
  record.file_name = job.resource->name;
  record.file_name_encrypt = Zeph::UtilSecurity::GetMD5Value(record.file_name);
  // Sound goes from here to the player's folder by its record; what is built in goes there anyway.
  const Kind kind = IsBuiltIn(record.file_name) ? Kind::MEDIA : job.resource->kind;
  record.file_type = static_cast<int32_t>(kind);
  job.stored = IsDeciphered(kind) ? Zeph::UtilSecurity::EncryptionFile(content) : content;
  if (!job.resource->unpackedTo.empty()) job.unpacked = FilesOf(content);
  record.file_size = content.size();
  record.file_size_encrypt = job.stored.size();
}

}  // namespace

bool IsBuiltIn(const std::string& name) {
  const auto& files = Zeph::GameConfig::Sound::builtinMediaFiles;
  return std::find(files.begin(), files.end(), name) != files.end();
}

void Resources::Add(Resource resource) {
  if (!IsName(resource.name))
    throw Refusal(resource.from + "\"" + resource.name + "\" is no name; one looks like image/item/lamp.png");
  const auto [other, isNew] = owners.emplace(resource.name, resource.from);
  if (!isNew) {
    throw Refusal(resource.from + "\"" + resource.name + "\" is made already, by " + other->second +
                  "a name stands for one thing");
  }
  all.push_back(std::move(resource));
}

void Resources::Write(Cache& cache, Output& output) {
  std::vector<Job> jobs;
  for (const Resource& resource : all) {
    jobs.push_back({&resource, {}, {}, {}, {}});
    if (!resource.ingredients.empty()) jobs.back().kept = cache.File(Digest(resource.ingredients));
  }
  MakeMissing(jobs);
  ForEachOfMany(jobs.size(), [&](size_t i) { Store(jobs[i]); });

  Zeph::SysVersionResourceDB list;
  for (const Job& job : jobs) {
    const std::string folder = IsBuiltIn(job.resource->name) ? "buildin/" : "data/";
    output.Put(folder + Zeph::StoredName(job.record), job.stored);
    for (const auto& [name, content] : job.unpacked) output.Put(job.resource->unpackedTo + name, content);
    list.dic.emplace(job.resource->name, job.record);
  }
  output.Put("data/resource/sys_resource_version_master.bin", Zeph::WriteVersionList(list));
}

}  // namespace pack
