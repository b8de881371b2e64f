/*
 * Keeps a list of opened archives and reads files out of them by name. Binding and reading run as
 * routines, so the list can change while one waits; a counter of resets tells a binding routine
 * that its work is no longer wanted. A read works on its own copy of the list instead, and so
 * isn't touched by later unbinding.
 */
#include "unplayed/net/pack_file_manager.h"

#include <algorithm>
#include <filesystem>
#include <utility>

#include "core/define_app.h"
#include "engine/scene/template.h"
#include "net/cache/asset_bundle.h"
#include "net/cache/util_file.h"

namespace Zeph {
namespace {

const Kind<PackFileManager> kind("PackFileManager");

// LoadAssetBundleAndroid is given the path from the cache folder on. The path is worked out as
// text, so the archive needn't exist yet.
std::string ResourceOf(const std::string& archive) {
  const std::filesystem::path file = DEFINE_APP::FILE::GetTempPathPackArchive(archive);
  return file.lexically_relative(UtilFile::LocalCachePath()).string();
}

}  // namespace

// The name alone decides, so an archive bound for one type isn't bound again for another.
bool PackFileManager::IsBound(const std::string& name) const {
  return std::ranges::find(bound, name, &Bound::name) != bound.end();
}

void PackFileManager::ResetBinder() {
  bound.clear();
  // Clearing the list can't reach an archive still being loaded; Bind sees the changed number and
  // drops it.
  ++resets;
}

void PackFileManager::BindPackArchive(std::vector<std::string> archives, Action success, Action error,
                                      BIND_TYPE type) {
  StartRoutine(Bind(std::move(archives), std::move(success), std::move(error), type));
}

Routine PackFileManager::Bind(std::vector<std::string> archives, Action success, Action error, BIND_TYPE type) {
  bool isFailed = false;
  // If ResetBinder runs during a load, the numbers differ afterwards: the error is run and the
  // remaining archives are left alone.
  const int before = resets;
  for (const std::string& name : archives) {
    // Skipped archives don't count as failed, so an empty list or the type NONE ends in success.
    if (type == BIND_TYPE::NONE || IsBound(name)) continue;
    std::shared_ptr<AssetBundle> archive;
    const UtilFile::GetBundle keep = [&archive](std::shared_ptr<AssetBundle> read) { archive = std::move(read); };
    const Routine load = UtilFile::Instance().LoadAssetBundleAndroid(ResourceOf(name), keep);
    co_await load;
    if (resets != before) co_return Run(error);
    isFailed = isFailed || !archive;
    // Asked again, because another Bind may have bound the same name during the wait. The first to
    // finish stays, with its type.
    if (archive && !IsBound(name)) bound.push_back({name, type, archive});
  }
  Run(isFailed ? error : success);
}

void PackFileManager::Unbind(const std::vector<std::string>& archives, BIND_TYPE type) {
  // Name and type must both fit: an archive bound for MAIN_SCENE survives an Unbind for TEMP.
  std::erase_if(bound, [&](const Bound& each) {
    return each.type == type && std::ranges::find(archives, each.name) != archives.end();
  });
}

void PackFileManager::RemovePackArchiveFile(BIND_TYPE type) {
  std::erase_if(bound, [&](const Bound& each) { return each.type == type; });
}

void PackFileManager::GetBinary(std::vector<std::string> fileNames, std::function<void(Files)> success,
                                Action error) {
  StartRoutine(Read(std::move(fileNames), std::move(success), std::move(error)));
}

void PackFileManager::GetBinary(std::string fileName, std::function<void(std::string)> success, Action error) {
  StartRoutine(ReadOne(std::move(fileName), std::move(success), std::move(error)));
}

std::shared_ptr<Load<std::string>> PackFileManager::BeginLoad(const std::string& fileName) const {
  // The copied list shares ownership of the archives, so they stay open until the read is over.
  // Where several have the file, the one bound first wins. An empty file still gives a pointer;
  // null means that no archive has it.
  const auto read = [fileName, archives = bound]() -> std::shared_ptr<std::string> {
    for (const Bound& each : archives) {
      if (auto content = each.archive->Read(fileName)) return std::make_shared<std::string>(std::move(*content));
    }
    return nullptr;
  };
  // Another binder's file of this name is another file.
  return Load<std::string>::BeginOwn("Packed file " + fileName, read);
}

Routine PackFileManager::Read(std::vector<std::string> fileNames, std::function<void(Files)> success,
                              Action error) {
  Files files;
  bool isFailed = false;
  for (const std::string& name : fileNames) {
    const auto load = BeginLoad(name);
    const auto content = co_await load;
    if (content) files[name] = *content;
    isFailed = isFailed || !content;
  }
  // With "a" found and "b" missing, the error runs and then success gets a map with just "a".
  if (isFailed) Run(error);
  Run(success, std::move(files));
}

Routine PackFileManager::ReadOne(std::string fileName, std::function<void(std::string)> success, Action error) {
  const auto load = BeginLoad(fileName);
  const auto content = co_await load;
  content ? Run(success, *content) : Run(error);
}

}  // namespace Zeph
