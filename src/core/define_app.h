#pragma once

#include <string>
#include <string_view>

#include "core/config/table.h"

namespace Zeph::DEFINE_APP {

/// Sounds that are asked for by number.
enum class BGM_ID { NONE = 2000, HOME = 2001, PUZZLE = 2002 };
enum class SE_ID { NONE = 1000, HOME = 1001, PUZZLE = 1002 };

/// Where the game's files lie.
namespace FILE {

/// Kinds of stored files. The list of resource versions has other numbers, though some names are the same.
enum class RESOURCE_TYPE {
  DB = 10,
  IMAGE = 20,
  BUNDLE_ASSET = 30,
  ATLAS_ZIP = 40,
  PACK_ARCHIVE = 50,
  SOUND_CONFIG = 51,
  CUE_SHEET = 52,
  MOVIE = 53,
  WAVE_BANK = 54,
  MUSIC_JSON = 60,
  MUSIC_CLIP = 70,
};
inline constexpr auto RESOURCE_DIRS = MakeTable<RESOURCE_TYPE, const char*>({
    {RESOURCE_TYPE::DB, "db/"},
    {RESOURCE_TYPE::IMAGE, "images/"},
    {RESOURCE_TYPE::BUNDLE_ASSET, "asset/Android/"},
    {RESOURCE_TYPE::ATLAS_ZIP, "atlas_zip/"},
    {RESOURCE_TYPE::PACK_ARCHIVE, "pack_cpk/"},
    {RESOURCE_TYPE::SOUND_CONFIG, "sound_acf/"},
    {RESOURCE_TYPE::CUE_SHEET, "sound_acb/"},
    {RESOURCE_TYPE::MOVIE, "movie_usm/"},
    {RESOURCE_TYPE::WAVE_BANK, "sound_awb/"},
    {RESOURCE_TYPE::MUSIC_JSON, "music_json/"},
    {RESOURCE_TYPE::MUSIC_CLIP, "music_clip/"},
});

// Folders, each with its last separator.

/// The folder from which sounds and movies are read.
std::string TEMP_PATH();
std::string STREAMING_ASSET_PATH();
std::string STREAMING_ASSET_TOP_PATH();

std::string GetFilePath(RESOURCE_TYPE type, std::string_view fileName);
std::string GetTempPath(RESOURCE_TYPE type, std::string_view fileName);
std::string GetTempPathPackArchive(std::string_view fileName);
std::string GetTempPathCueSheet(std::string_view fileName);
std::string GetTempPathWaveBank(std::string_view fileName);

}  // namespace FILE
}  // namespace Zeph::DEFINE_APP
