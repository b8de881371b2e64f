/*
 * Compares files on the device with the size and digest in the list of versions, and finds or
 * deletes files in the download folders. A check reads its file on a worker and answers with a
 * pointer that is null for a wrong file. CheckLocalMd5 awaits such checks in a row over the listed
 * files that exist. Deletion goes by a pattern, or by deleteCacheDictionary, which has to be
 * filled beforehand.
 */
#include "unplayed/net/kept_files.h"

#include <algorithm>
#include <utility>

#include "core/define_app.h"
#include "core/engine.h"
#include "engine/base/log.h"
#include "engine/store/package.h"
#include "game/app_root_manager.h"
#include "net/cache/download_folder.h"
#include "net/cache/file_manager.h"
#include "net/cache/resource_data_pack.h"
#include "net/cache/util_file.h"
#include "net/cache/util_security.h"
#include "unplayed/net/download_handler.h"

namespace Zeph::KeptFiles {

namespace fs = std::filesystem;

namespace {

/// From the folder on.
std::vector<fs::path> FilesBelow(const fs::path& folder) {
  // The paths are gathered before the caller gets them, so LocalFileDelete can remove files
  // without disturbing the walk. A missing folder gives an empty list.
  std::vector<fs::path> files;
  std::error_code isMissing;
  for (const auto& entry : fs::recursive_directory_iterator(folder, isMissing)) {
    if (entry.is_regular_file()) files.push_back(entry.path().lexically_relative(folder));
  }
  return files;
}

/// A list without sizes takes any.
bool IsSize(const Sys_Version_Resource& listed, uint64_t size) {
  // Both flags are needed before the enciphered size is the wanted one. With 100 bytes plain and
  // 112 enciphered, a hidden file needs 112 and another one 100.
  const bool isHidden = ResourceDataPack::IsObfuscated(listed) && ResourceDataPack::IsCrypt(listed);
  const uint64_t wanted = isHidden ? listed.file_size_encrypt : listed.file_size;
  // Scripts are enciphered, though their kind doesn't say so: a list has them with either size.
  const bool isScript = listed.file_type == static_cast<int>(ResourceDataPack::FileType::SCENARIOS);
  return wanted == 0 || wanted == size || (isScript && listed.file_size_encrypt == size);
}

/// Those that are here in some form.
std::shared_ptr<Load<std::vector<Sys_Version_Resource>>> BeginListing() {
  using Listed = std::vector<Sys_Version_Resource>;
  return Load<Listed>::BeginOwn(
      "The kept files", [table = Cache::resource().md5DB(), folder = fs::path(UtilFile::LocalDownloadPath())] {
        const auto kept = std::make_shared<Listed>();
        for (const auto& [name, listed] : *table) {
          std::error_code isMissing;
          if (fs::exists(folder / StoredName(listed), isMissing)) kept->push_back(listed);
        }
        return kept;
      });
}

// Lowers the count on each way out of CheckLocalMd5, the early co_return included.
struct Working {
  Working() { ++FileManager::Instance().workCount; }
  ~Working() { --FileManager::Instance().workCount; }
};

}  // namespace

// Either form may come, so the larger size is the limit: 100 and 112 give 112. LARGEST_FILE caps
// that, and stands in where the file is unlisted or has no sizes.
uint64_t MostBytes(const std::string& fileName) {
  const auto listed = Cache::resource().GetResourceFileOne(fileName);
  const uint64_t most = listed ? std::max(listed->file_size, listed->file_size_encrypt) : 0;
  return most == 0 ? DownloadHandler::LARGEST_FILE : std::min(most, DownloadHandler::LARGEST_FILE);
}

bool CheckSum(const Sys_Version_Resource& listed, std::string_view bytes) {
  // The size goes first, as a wrong one spares computing the digest.
  return IsSize(listed, bytes.size()) &&
         (listed.md5_value.empty() || listed.md5_value == UtilSecurity::GetMD5Value(bytes));
}

std::shared_ptr<Load<bool>> CheckSum(const std::string& fileName, const fs::path& place) {
  const Sys_Version_Resource listed =
      Cache::resource().GetResourceFileOne(fileName).value_or(Sys_Version_Resource());
  if (listed.md5_value.empty()) LogInfo("not md5 :: " + fileName);
  return Load<bool>::BeginOwn(fileName, [listed, place] {
    const auto bytes = Package(place.parent_path()).Read(place.filename().string());
    return bytes && CheckSum(listed, *bytes) ? std::make_shared<bool>(true) : nullptr;
  });
}

Routine CheckLocalMd5() {
  // 5 MiB by the listed sizes. With files of 3 MiB, the sum passes it at the second one (6),
  // memory is collected and the sum starts again at 0.
  constexpr uint64_t mostBetweenPauses = 5 << 20;
  const Working working;
  // Stays false when the listing comes back null.
  isCheckedLocalFile = false;
  const auto listing = BeginListing();
  const auto kept = co_await listing;
  if (!kept) co_return;  // the game ends
  uint64_t read = 0;
  for (const Sys_Version_Resource& file : *kept) {
    const auto check = CheckSum(file.file_name, UtilFile::LocalDownloadPath() + StoredName(file));
    if (!co_await check) LogError(file.file_name + " is damaged");
    read += file.file_size;
    if (read <= mostBetweenPauses) continue;
    AppRootManager::Instance()->MemoryGCCollect();
    read = 0;
  }
  isCheckedLocalFile = true;
}

std::vector<std::string> RecursiveGetCacheDirectory(const std::string& tempDir) {
  const fs::path folder = DownloadFolder::Find(tempDir);
  std::vector<std::string> files;
  for (const fs::path& file : FilesBelow(folder)) {
    // Files directly in the folder have no parent path and are left out; "Snapshots" counts as the
    // first folder only.
    if (file.has_parent_path() && *file.begin() != "Snapshots") files.push_back((folder / file).string());
  }
  return files;
}

bool IsLocalFile(const std::string& path, bool isCrypt) {
  return Package(UtilFile::LocalCachePath()).Has(isCrypt ? Cache::resource().GetResourcesFileName(path) : path);
}

void LocalFileDelete(const std::regex& unwanted) {
  const fs::path folder = DownloadFolder::Find(DEFINE_APP::FILE::TEMP_PATH());
  std::error_code isThere;
  for (const fs::path& file : FilesBelow(folder)) {
    // The pattern may match anywhere in the relative path, so it needs anchors to mean a whole
    // one. The error code lets the loop go on after a failed removal.
    if (std::regex_search(file.string(), unwanted)) fs::remove(folder / file, isThere);
  }
}

void NotExistFilesDelete() {
  // The dictionary is emptied before the first deletion.
  for (const auto& [folder, name] : std::exchange(deleteCacheDictionary, {})) {
    FileManager::LocalFileDelete(folder, name, false);
  }
}

}  // namespace Zeph::KeptFiles
