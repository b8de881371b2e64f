#include "net/cache/resource_data_pack.h"

#include <algorithm>
#include <array>
#include <chrono>
#include <thread>
#include <tuple>
#include <utility>

#include "core/config/game_config.h"
#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/store/inside.h"
#include "engine/store/package.h"
#include "engine/store/whole_file.h"
#include "net/cache/download_folder.h"
#include "net/cache/file_manager.h"
#include "net/cache/serialization_root.h"
#include "net/cache/util_file.h"
#include "net/cache/util_security.h"
#include "net/requests.h"

namespace Zeph {
namespace {

const std::string versionList = std::string("data/") + GameConfig::LocalData::APP_DB_LOCAL_BINARY_PATH;
constexpr const char* novelList = "data/resource/sys_version_resource_novel.json";
/// What a server calls its list, and where it has it.
constexpr const char* tableKey = "\"sys_version_resource\"";
constexpr const char* serverFile = "5d0ff1b1bd5ec5a0b7f7d2cb4a3a0b6e";

std::unique_ptr<ResourceDataPack> instance;

/// A list that comes from elsewhere mustn't lead out of the game's folders.
bool StaysInside(const Sys_Version_Resource& record) {
  return engine::StaysInside(record.file_name) && engine::StaysInside(StoredName(record));
}

}  // namespace

NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(Sys_Version_Resource_Novel, novel_id, category, storage, name,
                                                del_flg)

ResourceDataPack& ResourceDataPack::Instance() {
  const engine::Package& package = engine::App::Get().package;
  if (!instance || instance->folder != package.Folder()) instance = std::make_unique<ResourceDataPack>(package);
  return *instance;
}

void ResourceDataPack::Reset() { instance.reset(); }

ResourceDataPack::ResourceDataPack(const engine::Package& package)
    : folder(package.Folder()),
      keptList(UtilFile::LocalDownloadPath() + GameConfig::LocalData::APP_DB_LOCAL_BINARY_PATH) {
  const auto bytes = package.Read(versionList);
  auto read = bytes ? ReadVersionList(*bytes) : std::nullopt;
  std::error_code error;
  sysResourceLoadComplete = read || !std::filesystem::exists(folder / "data", error);
  shipped = table = std::make_shared<const Table>(read ? std::move(read->dic) : Table());
  ReadMerged();
}

std::shared_ptr<const ResourceDataPack::Table> ResourceDataPack::md5DB() const {
  const std::lock_guard lock(sync);
  return table;
}

std::optional<Sys_Version_Resource> ResourceDataPack::GetResourceFileOne(std::string_view fileName) const {
  const auto now = md5DB();
  const auto found = now->find(fileName);
  return found == now->end() ? std::nullopt : std::optional(found->second);
}

std::string ResourceDataPack::GetResourcesFileName(std::string_view path) const {
  const auto record = GetResourceFileOne(path);
  return record ? StoredName(*record) : std::string(path);
}

std::vector<std::string> ResourceDataPack::StoredNames(std::string_view beginning) {
  std::vector<std::string> names;
  const auto now = instance ? instance->md5DB() : nullptr;  // the game itself may be gone
  if (!now) return names;
  for (auto each = now->lower_bound(beginning); each != now->end() && each->first.starts_with(beginning); ++each) {
    names.push_back(StoredName(each->second));
  }
  return names;
}

bool ResourceDataPack::IsObfuscated(std::string_view path) const {
  const auto record = GetResourceFileOne(path);
  return record && IsObfuscated(*record);
}

bool ResourceDataPack::IsNewer(std::string_view path) const {
  const auto listed = GetResourceFileOne(path);
  const auto first = shipped->find(path);
  return listed && (first == shipped->end() || first->second != *listed);
}

bool ResourceDataPack::IsShipped(std::string_view path) const {
  const std::string name = GetResourcesFileName(path);
  const engine::Package package(folder);
  return !IsNewer(path) && (package.Has("data/" + name) || package.Has(GameConfig::BUILD_IN_FILE_PATH + name));
}

const std::vector<Sys_Version_Resource_Novel>* ResourceDataPack::novelResourceList() {
  if (!std::exchange(isNovelListRead, true)) {
    engine::Attempt(novelList, [this] {
      const std::string text = engine::App::Get().package.Read(novelList).value_or("");
      novelResources = SerializationRoot<Sys_Version_Resource_Novel>::FromJson(text).list;
    });
  }
  return novelResources ? &*novelResources : nullptr;
}

// ---------------------------------------------------------------- a newer list

void ResourceDataPack::DownloadResourcesList(std::function<void(std::string)> callback) {
  ConnectContainer request(serverFile, Access::LoaderType::DOWN_LOAD);
  request.category = ConnectContainer::Category::MASTER_RESOURCE;
  request.successCallBack = [callback = std::move(callback)](const Answer& answer) {
    std::string text = AnswerAs<std::string>(answer);
    const size_t key = text.find(tableKey);
    if (key != std::string::npos) text.replace(key, std::string_view(tableKey).size(), "\"list\"");
    callback(std::move(text));
  };
  Requests::DownloadTable(std::move(request), true);
}

void ResourceDataPack::ThreadWorkUpdateDB(ThreadManager::Job& job) {
  const auto* text = std::any_cast<std::string>(&job.Dict["txtObj"]);
  const bool isNewer = text && !text->empty() && instance;  // the game itself may be gone
  if (isNewer) {
    instance->UpdateMd5DB(SerializationRoot<Sys_Version_Resource>::FromJson(*text).list);
    instance->SaveMd5DB();
  }
  FileManager& files = FileManager::Instance();
  files.isCheckedDBFile = true;
  while (files.workCount > 0 && !ThreadManager::IsProgramEnding()) {
    std::this_thread::sleep_for(std::chrono::milliseconds(200));
  }
}

void ResourceDataPack::UpdateMd5DB(const std::vector<Sys_Version_Resource>& list) {
  const auto look = [](const Sys_Version_Resource& record) {
    return std::tuple(record.file_size, record.version, record.front_remove_flg);
  };
  const std::lock_guard lock(sync);
  auto merged = std::make_shared<Table>(*table);
  for (const Sys_Version_Resource& record : list) {
    if (!StaysInside(record)) continue;
    const auto [known, isNew] = merged->try_emplace(record.file_name, record);
    if (!isNew && look(known->second) != look(record)) known->second = record;
  }
  table = std::move(merged);
}

void ResourceDataPack::RemoveMd5DB(std::string_view fileName) {
  const std::lock_guard lock(sync);
  auto left = std::make_shared<Table>(*table);
  if (const auto found = left->find(fileName); found != left->end()) left->erase(found);
  table = std::move(left);
}

/// Another package has other files: there a list that was merged over this one's says nothing.
std::string ResourceDataPack::ShippedDigest() const {
  return UtilSecurity::GetMD5Value(engine::Package(folder).Read(versionList).value_or(""));
}

void ResourceDataPack::SaveMd5DB() const {
  engine::WriteWhole(keptList, ShippedDigest() + WriteVersionList({*md5DB()}));
}

void ResourceDataPack::ReadMerged() {
  const auto kept = engine::Package(keptList.parent_path()).Read(keptList.filename().string());
  const std::string digest = kept ? ShippedDigest() : "";
  if (digest.empty() || !kept->starts_with(digest)) return;
  auto list = ReadVersionList(std::string_view(*kept).substr(digest.size()));
  if (!list) return;
  std::erase_if(list->dic, [](const auto& each) { return !StaysInside(each.second); });
  table = std::make_shared<const Table>(std::move(list->dic));
}

void ResourceDataPack::ResetBinary() {
  const std::lock_guard lock(sync);
  table = shipped;
  std::error_code ignored;
  std::filesystem::remove(keptList, ignored);
}

bool ResourceDataPack::IsDownload(const Sys_Version_Resource& record, int dlPoint) {
  const auto isNamed = [&](const auto& names) { return std::ranges::find(names, record.file_name) != names.end(); };
  if (isNamed(GameConfig::Sound::nopList) || isNamed(GameConfig::Sound::builtinMediaFiles)) return false;
  if (record.front_remove_flg == 1) return ZipDelete(record), false;
  const bool isForUs = record.os_type == 0 || record.os_type == 2;
  return isForUs && (dlPoint & GameConfig::DownloadData::GetBitNum(std::array{record.dl_point}));
}

void ResourceDataPack::ZipDelete(const Sys_Version_Resource& record) {
  const bool isArchive = record.file_type == static_cast<int>(FileType::ATLAS_ZIP);
  if (isArchive) DownloadFolder::Delete({record.file_name_encrypt + ".json"});
}

ResourceDataPack::DownloadList ResourceDataPack::CreateDownLoadList(AnswerAction, int dlPoint, Access::LoaderType) {
  const auto now = Instance().md5DB();
  for (const auto& [name, record] : *now) IsDownload(record, dlPoint);  // the lists of some archives are to go
  return {};
}

}  // namespace Zeph
