#include "pack/resources.h"

#include <algorithm>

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
  std::string kept;  // its name in the cache; none for what is made each time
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

/// People and whatever has many shapes take longest.
size_t EffortFor(const Resource& resource) {
  return (resource.kind == Kind::ASSET_BUNDLE ? size_t{1} << 32 : 0) + resource.ingredients.size();
}

void Store(Job& job, const std::map<std::string, std::string>& made) {
  const std::string content = job.kept.empty() ? job.resource->make() : made.at(job.kept);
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

std::string Resources::Lack(const std::string& name) {
  constexpr std::pair<const char*, const char*> reasons[] = {
      {"asset_bundle/android/personas/", ": people.csv has no line for it"},
      {"asset_bundle/android/chara/", ": tables/m_member.csv has no such card"},
      {"image/", ": pictures.csv has no line for it"},
      {"movie/", ": movie/ has no such film"}};
  const std::string fault = "nothing makes \"" + name + "\"";
  for (const auto& [beginning, reason] : reasons) {
    if (name.starts_with(beginning)) return fault + reason;
  }
  return fault;
}

void Resources::Write(const Cache& cache, Output& output) {
  std::vector<Job> jobs;
  std::vector<Cache::Thing> things;
  for (const Resource& resource : all) {
    jobs.push_back({&resource, "", {}, {}, {}});
    if (resource.ingredients.empty()) continue;
    jobs.back().kept = Digest(resource.ingredients);
    things.push_back({jobs.back().kept, [each = &resource] { return each->make(); }, EffortFor(resource)});
  }
  const auto made = cache.Get(things);
  ForEachOfMany(jobs.size(), [&](size_t i) { Store(jobs[i], made); });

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
