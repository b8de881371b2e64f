#include "unplayed/net/util_zip_file.h"

#include <zip.h>

#include <algorithm>
#include <filesystem>
#include <map>
#include <optional>
#include <utility>

#include "engine/base/log.h"
#include "engine/store/inside.h"
#include "engine/store/package.h"
#include "net/cache/asset_bundle.h"
#include "net/cache/sys_version_resource.h"
#include "net/cache/util_file.h"

namespace Zeph::UtilZipFile {

namespace fs = std::filesystem;

namespace {

using Files = std::map<std::string, std::string>;

/// All or none: an archive that is damaged, or that claims more than any true one, changes nothing. Its files may
/// share their packed bytes, so a small archive can grow without end.
std::optional<Files> ReadAll(const AssetBundle& archive) {
  Files files;
  size_t size = 0;
  for (const std::string& name : archive.GetAllAssetNames()) {
    if (!engine::StaysInside(name)) return {};
    if (name.ends_with('/')) continue;  // a folder comes with its files
    auto content = archive.Read(name);
    size += content ? content->size() : 0;
    if (!content || size > AssetBundle::LARGEST_ASSET) return {};
    files[name] = std::move(*content);
  }
  return files;
}

}  // namespace

std::string GetJsonFile(const Sys_Version_Resource& record, bool isCrypt) {
  return isCrypt ? record.file_name_encrypt + ".json"
                 : fs::path(record.file_name).replace_extension(".json").string();
}

bool DoDecompression_FileBuffer(std::string zipBuffer, const std::string& outputFolder) {
  const auto archive = AssetBundle::LoadFromMemory(std::move(zipBuffer));
  const auto files = archive ? ReadAll(*archive) : std::nullopt;
  const auto write = [&](const auto& file) {
    return UtilFile::WriteData((fs::path(outputFolder) / file.first).string(), file.second);
  };
  const bool isUnpacked = files && std::ranges::all_of(*files, write);
  if (!isUnpacked) {
    const int code = files ? ZIP_ER_WRITE : ZIP_ER_INCONS;
    engine::LogError("ZIPの展開に失敗(" + std::to_string(code) + "):" + outputFolder);
  }
  return isUnpacked;
}

bool DoDecompression_File(const std::string& path, const std::string& outputFolder) {
  const fs::path file(path);
  return DoDecompression_FileBuffer(engine::Package(file.parent_path()).Read(file.filename().string()).value_or(""),
                                    outputFolder);
}

}  // namespace Zeph::UtilZipFile
