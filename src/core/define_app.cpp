/*
 * Builds paths as strings: the package folder, then "data/", then "mwtemp/", then the folder of
 * the file's kind, then its name. With a package in /p, the cue sheet "a.acb" is
 * /p/data/mwtemp/sound_acb/a.acb. The disk isn't asked whether a file exists.
 */
#include "core/define_app.h"

#include <filesystem>

#include "engine/app.h"
#include "engine/store/package.h"

namespace Zeph::DEFINE_APP::FILE {

std::string TEMP_PATH() { return STREAMING_ASSET_PATH() + "mwtemp/"; }
std::string STREAMING_ASSET_PATH() { return STREAMING_ASSET_TOP_PATH() + "data/"; }
std::string STREAMING_ASSET_TOP_PATH() { return engine::App::Get().package.Folder().string() + "/"; }

std::string GetFilePath(RESOURCE_TYPE type, std::string_view fileName) {
  const char* const* folder = RESOURCE_DIRS.Find(type);
  // A kind without an entry gives the bare name. An absolute fileName would replace the folder, so
  // pass relative ones.
  return (std::filesystem::path(folder ? *folder : "") / fileName).string();
}

std::string GetTempPath(RESOURCE_TYPE type, std::string_view fileName) {
  return (std::filesystem::path(TEMP_PATH()) / GetFilePath(type, fileName)).string();
}

std::string GetTempPathPackArchive(std::string_view fileName) {
  return GetTempPath(RESOURCE_TYPE::PACK_ARCHIVE, fileName);
}
std::string GetTempPathCueSheet(std::string_view fileName) {
  return GetTempPath(RESOURCE_TYPE::CUE_SHEET, fileName);
}
std::string GetTempPathWaveBank(std::string_view fileName) {
  return GetTempPath(RESOURCE_TYPE::WAVE_BANK, fileName);
}

}  // namespace Zeph::DEFINE_APP::FILE
