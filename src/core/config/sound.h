#pragma once

#include <array>

namespace Zeph::GameConfig::Sound {

/// Milliseconds.
inline constexpr int DEFAULT_FADE_TIME = 500;
inline constexpr const char* COMMON_DISPLAY_TAP = "se_system_tap";

namespace Bgm {
inline constexpr const char* COMMON_001 = "bgm_system_001";
inline constexpr const char* TITLE_001 = "bgm_title_001";
}  // namespace Bgm

namespace Se {
inline constexpr const char* COMMON_001 = "se_common_001";
inline constexpr const char* DECIDE_001 = "se_system_tap_decide";
}  // namespace Se

namespace Voice {
inline constexpr const char* TITLE_CALL = "system_vo_tittle_shirube001";
inline constexpr const char* MAINTENANCE_CALL = "system_vo_navi004";
}  // namespace Voice

/// Each name is also that of the folder in which such cue sheets lie.
enum class SoundType { bgm = 0, se = 1, jingle = 2, voice = 3 };

struct CueSheet {
  const char* name;
  SoundType type;
};
/// Cue sheets that are bound at the start and stay bound.
inline constexpr std::array defaultSoundList{CueSheet{"system_se/system_se", SoundType::se}};

/// Copied to the media folder at the start. The first is the sound configuration.
inline constexpr std::array builtinMediaFiles{
    "sound/ProjectZeph.acf", "sound/build_system.awb",   "sound/build_system.acb",
    "sound/build_title.awb", "sound/build_title.acb",    "movie/Vellumshrine_OP.usm",
    "movie/novel/noise.usm", "movie/novel/book_003.usm", "movie/novel/color_fade.usm",
};
/// Other files that a download leaves out.
inline constexpr std::array<const char*, 0> nopList{};

}  // namespace Zeph::GameConfig::Sound
