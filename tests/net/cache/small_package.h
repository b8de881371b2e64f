#pragma once

#include <fstream>
#include <map>
#include <string>

#include "net/cache/resource_data_pack.h"
#include "net/cache/util_security.h"
#include "tests/support/running_app.h"
#include "tests/support/temporary_folder.h"

/// A package of a test's own, in the form in which the game's ships.
class SmallPackage {
 public:
  using FileType = Zeph::GameConfig::DownloadData::FileType;

  TemporaryFolder folder;

  void Write(const std::string& path, const std::string& content) const {
    const auto file = folder.path / path;
    std::filesystem::create_directories(file.parent_path());
    std::ofstream(file, std::ios::binary) << content;
  }

  /// Stores a resource under the name that its record gives, and lists it, also for a game that runs already.
  void Put(const std::string& name, FileType type, const std::string& content, bool isCrypt, int frontRemove = 0) {
    Zeph::Sys_Version_Resource& record = list.dic[name];
    record.file_name = name;
    record.file_name_encrypt = Zeph::UtilSecurity::GetMD5Value(name);
    record.file_type = static_cast<int>(type);
    record.file_size = content.size();
    record.front_remove_flg = frontRemove;
    ++record.version;
    Write("data/" + Zeph::StoredName(record), isCrypt ? Zeph::UtilSecurity::EncryptionString(content) : content);
    Write("data/resource/sys_resource_version_master.bin", Zeph::WriteVersionList(list));
    Zeph::ResourceDataPack::Reset();
  }

  /// Every file with its content.
  std::map<std::string, std::string> Files() const {
    std::map<std::string, std::string> files;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder.path)) {
      std::ifstream stream(entry.path(), std::ios::binary);
      if (entry.is_regular_file()) files[entry.path()] = std::string(std::istreambuf_iterator<char>(stream), {});
    }
    return files;
  }

  /// A picture of 2 x 1 pixels.
  static std::string Png() {
    const unsigned char bytes[] = {
        0x89, 0x50, 0x4e, 0x47, 0x0d, 0x0a, 0x1a, 0x0a, 0x00, 0x00, 0x00, 0x0d, 0x49, 0x48, 0x44, 0x52, 0x00, 0x00,
        0x00, 0x02, 0x00, 0x00, 0x00, 0x01, 0x08, 0x02, 0x00, 0x00, 0x00, 0x7b, 0x40, 0xe8, 0xdd, 0x00, 0x00, 0x00,
        0x0f, 0x49, 0x44, 0x41, 0x54, 0x78, 0xda, 0x63, 0xf8, 0x7f, 0xc2, 0x41, 0x40, 0xc1, 0x01, 0x00, 0x0b, 0x99,
        0x02, 0x78, 0x69, 0x35, 0x86, 0x75, 0x00, 0x00, 0x00, 0x00, 0x49, 0x45, 0x4e, 0x44, 0xae, 0x42, 0x60, 0x82};
    return {std::begin(bytes), std::end(bytes)};
  }

 private:
  Zeph::SysVersionResourceDB list;
};

struct HasSmallPackage {
  SmallPackage package;
};

/// A game without a window over such a package.
class WithSmallPackage : protected HasSmallPackage, public RunningApp {
 protected:
  WithSmallPackage() : RunningApp(package.folder.path) {}
};
