#include "unplayed/net/kept_files.h"

#include "core/engine.h"
#include "engine/base/log.h"
#include "engine/store/package.h"
#include "net/cache/download_folder.h"
#include "net/cache/resource_data_pack.h"
#include "net/cache/util_file.h"
#include "net/cache/util_security.h"

namespace Zeph::KeptFiles {

namespace fs = std::filesystem;

namespace {

/// From the folder on.
std::vector<fs::path> FilesBelow(const fs::path& folder) {
  std::vector<fs::path> files;
  std::error_code isMissing;
  for (const auto& entry : fs::recursive_directory_iterator(folder, isMissing)) {
    if (entry.is_regular_file()) files.push_back(entry.path().lexically_relative(folder));
  }
  return files;
}

}  // namespace

bool CheckSum(const Sys_Version_Resource& listed, std::string_view bytes) {
  const bool isSize = listed.file_size_encrypt == 0 || listed.file_size_encrypt == bytes.size();
  return isSize && (listed.md5_value.empty() || listed.md5_value == UtilSecurity::GetMD5Value(bytes));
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

std::vector<std::string> RecursiveGetCacheDirectory(const std::string& tempDir) {
  const fs::path folder = DownloadFolder::Find(tempDir);
  std::vector<std::string> files;
  for (const fs::path& file : FilesBelow(folder)) {
    if (file.has_parent_path() && *file.begin() != "Snapshots") files.push_back((folder / file).string());
  }
  return files;
}

void LocalFileDelete(const std::regex& unwanted) {
  const fs::path folder = UtilFile::LocalDownloadPath();
  std::error_code isThere;
  for (const fs::path& file : FilesBelow(folder)) {
    if (std::regex_search(file.string(), unwanted)) fs::remove(folder / file, isThere);
  }
}

}  // namespace Zeph::KeptFiles
