#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "core/thread_manager.h"
#include "net/cache/sys_version_resource.h"
#include "net/connect_container.h"

namespace engine {
class Package;
}

namespace Zeph {

/// The list of resource versions: what ships with the game, and under which name each file is stored. A resource
/// that it doesn't know is stored under its own name.
///
/// Read at the first question, with what a server's list has changed. A worker may merge a newer list while others
/// read.
class ResourceDataPack {
 public:
  using FileType = GameConfig::DownloadData::FileType;
  using Table = std::map<std::string, Sys_Version_Resource, std::less<>>;

  static ResourceDataPack& Instance();
  /// Forgets the list; the next use reads it again.
  static void Reset();

  explicit ResourceDataPack(const engine::Package& package);

  /// The shipped list could be read. A package without any resources needs none.
  bool sysResourceLoadComplete = false;

  /// The table as it is now; a merge doesn't change what somebody holds.
  std::shared_ptr<const Table> md5DB() const;
  std::optional<Sys_Version_Resource> GetResourceFileOne(std::string_view fileName) const;
  /// The name under which a resource is stored.
  std::string GetResourcesFileName(std::string_view path) const;
  /// Those of all resources whose names begin so. Every thread may ask.
  static std::vector<std::string> StoredNames(std::string_view beginning);

  static bool IsObfuscated(const Sys_Version_Resource& record) { return StoredForm(record.file_type).obfuscated; }
  static bool IsCrypt(const Sys_Version_Resource& record) { return StoredForm(record.file_type).crypt; }
  bool IsObfuscated(std::string_view path) const;
  /// A server's list names another version of a file than the one that ships.
  bool IsNewer(std::string_view path) const;
  /// The package has a file, and in the version that is wanted.
  bool IsShipped(std::string_view path) const;

  /// What the scenarios need, in the order of their list; none when that can't be read.
  const std::vector<Sys_Version_Resource_Novel>* novelResourceList();

  // ---- a newer list

  /// Asks a server for its list. The callback gets it as {"list": [...]}, or an empty text when there is none.
  void DownloadResourcesList(std::function<void(std::string)> callback);
  /// A job: merges the list in Dict["txtObj"], a std::string, then waits until the file manager has no work left.
  static void ThreadWorkUpdateDB(ThreadManager::Job& job);
  /// A known record changes when its size, its version or its removal mark does. One whose file would lie outside
  /// of the game's folders is left out.
  void UpdateMd5DB(const std::vector<Sys_Version_Resource>& list);
  void RemoveMd5DB(std::string_view fileName);
  /// Keeps what was merged for the next start, as long as the same list ships.
  void SaveMd5DB() const;
  /// Forgets what was merged.
  void ResetBinary();

  /// Whether a file would be fetched for a set of download points. An archive that is to go takes its list with it.
  static bool IsDownload(const Sys_Version_Resource& record, int dlPoint);
  /// Deletes the list of an archive's files.
  static void ZipDelete(const Sys_Version_Resource& record);

  struct DownloadList {
    std::vector<std::pair<ConnectContainer, Access::Download>> files;
    uint64_t totalFileSize = 0;
  };
  /// What this device still lacks for a set of download points: nothing, for every file ships with the game. The
  /// callback would hear of each file that has come.
  static DownloadList CreateDownLoadList(AnswerAction successCallBack, int dlPoint, Access::LoaderType loaderType);

 private:
  void ReadMerged();
  std::string ShippedDigest() const;

  const std::filesystem::path folder;
  const std::filesystem::path keptList;  // beside what a server sent
  std::shared_ptr<const Table> shipped;
  std::shared_ptr<const Table> table;
  mutable std::mutex sync;  // guards `table`
  std::optional<std::vector<Sys_Version_Resource_Novel>> novelResources;
  bool isNovelListRead = false;
};

namespace Cache {
inline ResourceDataPack& resource() { return ResourceDataPack::Instance(); }
}  // namespace Cache

}  // namespace Zeph
