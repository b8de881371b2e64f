#include "unplayed/net/util_zip_file.h"

#include <algorithm>
#include <filesystem>
#include <utility>

#include "engine/base/log.h"
#include "engine/store/inside.h"
#include "engine/store/package.h"
#include "net/cache/asset_bundle.h"
#include "net/cache/sys_version_resource.h"
#include "net/cache/util_file.h"

namespace Zeph::UtilZipFile {

namespace fs = std::filesystem;

std::string GetJsonFile(const Sys_Version_Resource& record, bool isCrypt) {
  return isCrypt ? record.file_name_encrypt + ".json"
                 : fs::path(record.file_name).replace_extension(".json").string();
}

bool DoDecompression_FileBuffer(std::string zipBuffer, const std::string& outputFolder) {
  const auto archive = AssetBundle::LoadFromMemory(std::move(zipBuffer));
  const auto names = archive ? archive->GetAllAssetNames() : std::vector<std::string>();
  const auto unpack = [&](const std::string& name) {
    if (name.ends_with('/')) return true;  // a folder comes with its files
    const auto content = archive->Read(name);
    return content && UtilFile::WriteData((fs::path(outputFolder) / name).string(), *content);
  };
  const bool isUnpacked =
      archive && std::ranges::all_of(names, engine::StaysInside) && std::ranges::all_of(names, unpack);
  if (!isUnpacked) engine::LogError("ZIPの展開に失敗:" + outputFolder);
  return isUnpacked;
}

bool DoDecompression_File(const std::string& path, const std::string& outputFolder) {
  const fs::path file(path);
  return DoDecompression_FileBuffer(engine::Package(file.parent_path()).Read(file.filename().string()).value_or(""),
                                    outputFolder);
}

}  // namespace Zeph::UtilZipFile
