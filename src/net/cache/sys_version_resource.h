#pragma once

#include <cstdint>
#include <map>
#include <nlohmann/json_fwd.hpp>
#include <optional>
#include <string>
#include <string_view>

#include "core/config/download.h"

namespace Zeph {

/// What the list of resource versions knows about one file of the game.
struct Sys_Version_Resource {
  int32_t version = 0;
  int32_t os_type = 0;            // 0 and 2 are for this platform
  std::string file_name;          // the resource's name: a relative path
  std::string file_name_encrypt;  // what it is stored under when its kind hides names
  uint64_t file_size = 0;
  uint64_t file_size_encrypt = 0;  // as stored
  int32_t file_type = 0;           // a ResourceDataPack::FileType
  int32_t dl_point = 0;            // a GameConfig::DownloadData::Point
  int32_t dl_must_flg = -1;
  int32_t dl_priority = 0;
  int32_t front_remove_flg = 0;
  std::string md5_value{};  // of the stored file, where a server tells it

  bool operator==(const Sys_Version_Resource&) const = default;
};
void to_json(nlohmann::json& json, const Sys_Version_Resource& record);
void from_json(const nlohmann::json& json, Sys_Version_Resource& record);

/// One resource of a scenario.
struct Sys_Version_Resource_Novel {
  int32_t novel_id = 0;
  int32_t category = 0;
  std::string storage;
  std::string name;
  int32_t del_flg = 0;
};

/// The whole list, by file name.
struct SysVersionResourceDB {
  std::map<std::string, Sys_Version_Resource, std::less<>> dic;
};

/// The form in which the list ships: "resource/sys_resource_version_master.bin".
std::string WriteVersionList(const SysVersionResourceDB& list);
/// None when the bytes are no such list.
std::optional<SysVersionResourceDB> ReadVersionList(std::string_view bytes);

/// Whether files of a kind are stored enciphered, and whether under a hidden name. Neither for an unknown kind.
GameConfig::DownloadData::FileInfo StoredForm(int32_t fileType);
/// Under which name a file is stored.
const std::string& StoredName(const Sys_Version_Resource& record);

}  // namespace Zeph
