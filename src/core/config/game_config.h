#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <string_view>

#include "core/config/download.h"
#include "core/config/member.h"
#include "core/config/message.h"
#include "core/config/novel.h"
#include "core/config/quest.h"
#include "core/config/sd_chara.h"
#include "core/config/sound.h"
#include "core/config/tutorial.h"
#include "core/config/unread.h"

/// The game's fixed values. What belongs to one field of use has a header of its own beside this one.
namespace Zeph::GameConfig {

inline constexpr int64_t DOWNLOAD_BUFFER_SIZE = 3 * 1024 * 1024;
inline constexpr int AUTO_RETRY = 3;
/// Seconds.
inline constexpr int TIME_OUT = 30;
/// Bytes. The player is asked before a larger download.
inline constexpr int64_t ALERT_LIMIT_FILE_SIZE = 102'400'000;

inline constexpr int FPS_DEFAULT = 30;
inline constexpr int FPS_CUSTOM = 60;
inline constexpr float SCENE_FADE_TIME = 0.2f;

inline constexpr const char* OPENING_MOVIE_FILE_NAME = "Vellumshrine_OP.usm";
inline constexpr const char* BUILD_IN_DIR_NAME = "buildin";
inline constexpr const char* BUILD_IN_FILE_PATH = "buildin/";
inline constexpr const char* ASSET_BUNDLE_BASE_PATH = "asset_bundle/android";
inline constexpr const char* ASSET_BUNDLE_OFFSET_BASE_PATH = "data";
inline constexpr const char* ASSET_BUNDLE_PERSONAS = "{0}/personas/{1}/{2}";
/// Files that the first start copies into the player's folder.
inline constexpr std::array copyFiles{"authenticationFile"};

/// Where a persona's pictures lie, and where the data of their offsets.
std::string GetAssetBundlePersonas(std::string_view titleName, std::string_view personaName);
std::string GetAssetBundlePersonasOffset(std::string_view titleName, std::string_view personaName);

/// The stored list of resource versions.
namespace LocalData {
inline constexpr const char* APP_DB_LOCAL_BINARY_PATH = "resource/sys_resource_version_master.bin";
}  // namespace LocalData

namespace GameConfigAtlas {
inline constexpr const char* THUMBNAIL_ATLAS_PATH = "Images/Atlas/CommonThumbnailAtlas";
inline constexpr const char* BUTTON_ATLAS_PATH = "Images/Atlas/CommonButtonAtlas";
}  // namespace GameConfigAtlas

/// Keys of the stored settings.
namespace PlayerPrefs {
/// The title has been reached once.
inline constexpr const char* IS_TITLE = "is_title";
inline constexpr const char* MST_VERSION = "master_version";
inline constexpr const char* RESOURCES_VERSION = "resources_version";
/// Of the first visit since the game was started.
inline constexpr const char* HOME_ACCESS_TIME = "home_access_time";
/// The player still has to choose whom to follow after a story.
inline constexpr const char* NOVEL_NEXT_CHARA_SELECT = "novel_next_chara_select";
/// When the last answer came: "yyyy-MM-dd HH:mm:ss".
inline constexpr const char* NETWORK_TIME = "network_time";
}  // namespace PlayerPrefs

}  // namespace Zeph::GameConfig
