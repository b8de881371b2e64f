#pragma once

#include <initializer_list>

#include "core/config/table.h"

namespace Zeph::GameConfig::Download {

/// Downloads between two cleanings of the memory.
inline constexpr int GC_COUNT_MAX = 50;

enum class Step {
  NONE = 0,
  CREATE_RESOURCES = 1,
  CHECK_RESOURCES = 2,
  UPDATE_MASTER = 3,
  DOWNLOAD_RESOURCES = 4,
  QUERY_BALANCE = 5,
  LOAD_MASTER_DATA = 6,
  LOAD_USER_DATA = 7,
  LOAD_COMMON_DATA = 8,
  LOAD_RESUME_DATA = 9,
  LOAD_TUTORIAL_STEP = 10,
  LOAD_NEWS = 11,
  LOAD_DAILY_MISSION = 12,
  CHECK_BIRTHDAY = 13,
  LOAD_LOGIN_BONUS = 14,
  USER_STILL = 15,
  COMPLETE = 16,
};

}  // namespace Zeph::GameConfig::Download

namespace Zeph::GameConfig::DownloadData {

/// When a resource is fetched. A set of points is a number with one bit for each point.
enum class Point { BASE = 0, TUTORIAL = 1, GAME_BASIC = 2, NOVEL_BASIC = 3, NOVEL_OPTION = 4, ETC = 5 };
inline constexpr int ALL = 0xFFFF;

/// Takes points or their plain numbers.
template <class Points = std::initializer_list<Point>>
constexpr int GetBitNum(const Points& points) {
  unsigned bits = 0;
  for (const auto point : points) bits |= 1u << (static_cast<unsigned>(point) & 31u);
  return static_cast<int>(bits);
}

/// `ResourceDataPack::FileType` is this.
enum class FileType {
  IMAGE = 20,
  ASSET_BUNDLE = 30,
  ATLAS_ZIP = 40,
  MEDIA = 50,
  PACK_ARCHIVE = 51,
  SOUND_CONFIG = 52,
  CUE_SHEET = 53,
  MOVIE = 54,
  SOUND = 60,
  SCENARIOS = 70,
  DATA = 80,
};
struct FileInfo {
  bool crypt;       // stored enciphered
  bool obfuscated;  // stored under a name that says nothing
};
inline constexpr auto crypt = MakeTable<FileType, FileInfo>({
    {FileType::IMAGE, {true, true}},
    {FileType::ASSET_BUNDLE, {false, true}},
    {FileType::ATLAS_ZIP, {false, true}},
    {FileType::MEDIA, {false, false}},
    {FileType::PACK_ARCHIVE, {false, false}},
    {FileType::SOUND_CONFIG, {false, false}},
    {FileType::CUE_SHEET, {false, false}},
    {FileType::MOVIE, {false, false}},
    {FileType::SOUND, {false, false}},
    {FileType::SCENARIOS, {false, true}},
    {FileType::DATA, {true, true}},
});

}  // namespace Zeph::GameConfig::DownloadData
