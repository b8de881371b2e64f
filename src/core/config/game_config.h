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

/// The game's fixed values. What belongs to one field of use has a header of its own beside this one.
namespace Zeph::GameConfig {

inline constexpr bool IS_CRYPT_API = true;
inline constexpr bool IS_CRYPT_RESOURCES = true;
inline constexpr bool IS_USE_THREAD = true;
/// Requests are answered on the device.
inline constexpr bool IS_OFFLINE = true;

inline constexpr int64_t DOWNLOAD_BUFFER_SIZE = 3 * 1024 * 1024;
inline constexpr int AUTO_RETRY = 3;
/// Seconds.
inline constexpr int TIME_OUT = 30;
/// Bytes. The player is asked before a larger download.
inline constexpr int64_t ALERT_LIMIT_FILE_SIZE = 102'400'000;

inline constexpr int FPS_DEFAULT = 30;
inline constexpr int FPS_CUSTOM = 60;
inline constexpr float SCENE_FADE_TIME = 0.2f;
inline constexpr int PAGE_HISTORY_LIMIT = 20;

inline constexpr int ADD_STAMINA_MINUTE = 5;
inline constexpr int STONE_RATE = 3;
inline constexpr int ANOTHER_ROUTE_RELEASE_STONE_RATE = 10;

// The most that a player can have.
inline constexpr int userRankMax = 200;
inline constexpr int ALERT_MAX = 100'000;
inline constexpr int MEMBER_RARITY_MAX = 6;
inline constexpr int FRIEND_BOX_MAX_NUM = 50;
inline constexpr int FRIEND_POINT_MAX_NUM = 999'999;
inline constexpr int GOLD_MAX_NUM = 99'999'999;
inline constexpr int RING_PIECE_MAX_NUM = 9'999;
inline constexpr int ORB_RECOVERY_MAX_NUM = 3;
inline constexpr int ORB_STOK_MAX_NUM = 105;
inline constexpr int STORY_KEY_MAX_NUM = 999;
inline constexpr int PARTNER_EXCHANGE_TICKET_MAX_NUM = 999;
inline constexpr int GACHA_TICKET_MAX_NUM = 999;
inline constexpr int BLANCH_ITEM_PURE_SMALL_MAX_NUM = 999;
inline constexpr int BLANCH_ITEM_PURE_BIG_MAX_NUM = 999;
inline constexpr int BLANCH_ITEM_CHARMING_SMALL_MAX_NUM = 999;
inline constexpr int BLANCH_ITEM_CHARMING_BIG_MAX_NUM = 999;
inline constexpr int COMMU_MATERIAL_MAX_NUM = 9'999'999;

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

/// The two forms of the stored list of resource versions.
namespace LocalData {
inline constexpr const char* APP_DB_LOCAL_PATH = "resource/sys_resource_version_master.json";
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
inline constexpr const char* HOME_ACCESS_TIME = "home_access_time";
/// The player still has to choose whom to follow after a story.
inline constexpr const char* NOVEL_NEXT_CHARA_SELECT = "novel_next_chara_select";
/// When the last answer came: "yyyy-MM-dd HH:mm:ss".
inline constexpr const char* NETWORK_TIME = "network_time";
}  // namespace PlayerPrefs

/// Where a banner or a notice leads.
enum class LinkSceneType {
  None = 0,
  GoNews = 1,
  GoEvent = 2,
  GoSceneGacha = 3,
  GoSceneQuest = 4,
  GoSceneShop = 5,
  GoSceneContact = 6,
  GoNewsOrEvent = 7,
  GoNewsOrGacha = 8,
  GoNewsOrShop = 9,
  GoNewsOrContact = 10,
  GoSelectedGachaGroup = 11,
  GoSceneShopBuyStone = 12,
  GoUrlLink = 13,
};

namespace Event {
inline constexpr bool IS_LOCAL_PREFAB_ABLE = false;
enum class EventType { NONE = 0, EVENT01 = 1, EVENT02 = 2, EVENT03 = 3 };
}  // namespace Event

}  // namespace Zeph::GameConfig
