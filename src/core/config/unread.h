/*
 * Gathers fixed numbers, texts, colours and enums, grouped by namespace, with no functions and no
 * state that changes while the game runs. The constants are inline constexpr, so the header can be
 * included in many places and each name still stands for one object. The enums write out their
 * numbers, so moving a line changes no value, while changing a number does. The tutorial steps are
 * aliases for values of Step, and the colours are built from the engine's own type.
 */
#pragma once

#include "core/config/tutorial.h"
#include "engine/base/geometry.h"

// Nothing here reads these values; others may rely on them.

namespace Zeph::GameConfig {

inline constexpr bool IS_CRYPT_API = true;
inline constexpr bool IS_CRYPT_RESOURCES = true;
inline constexpr bool IS_USE_THREAD = true;
/// Requests are answered on the device.
inline constexpr bool IS_OFFLINE = true;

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
// Two full amounts add up to 199'999'998, which still fits a 32-bit int, so a sum can be made
// first and cut to the limit afterwards.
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

/// Where a banner or a notice leads.
enum class LinkSceneType {
  // Zero is None, so a value-initialised LinkSceneType leads nowhere.
  None = 0,
  GoNews = 1,
  GoEvent = 2,
  GoSceneGacha = 3,
  GoSceneQuest = 4,
  GoSceneShop = 5,
  GoSceneContact = 6,
  // The four names with "Or" have numbers of their own and aren't combined flags: GoNews | GoEvent
  // would be 1 | 2 = 3, which is GoSceneGacha.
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
// These are plain numbers, not bits: 1 | 2 gives 3, which is EVENT03.
enum class EventType { NONE = 0, EVENT01 = 1, EVENT02 = 2, EVENT03 = 3 };
}  // namespace Event

namespace LocalData {
// A relative path: opened as it stands, it is looked for below the working directory.
inline constexpr const char* APP_DB_LOCAL_PATH = "resource/sys_resource_version_master.json";
}  // namespace LocalData

namespace Download {
inline constexpr int WRITE_LOCALDB_COUNT = 10;
}  // namespace Download

}  // namespace Zeph::GameConfig

namespace Zeph::GameConfig::Member {
// Channels run from 0 to 1, so a byte is divided by 255: 60 / 255 = 0.23529412. In the same way
// the next two colours hold 75 / 255 = 0.29411766 and 130 / 255 = 0.50980395.
inline constexpr engine::Color OVERLIMIT_FIRST_COLOR{0, 1, 0.23529412f, 1};
inline constexpr engine::Color OVERLIMIT_SECOND_COLOR{0, 0.29411766f, 1, 1};
inline constexpr engine::Color OVERLIMIT_THIRD_COLOR{1, 0.50980395f, 0, 1};
inline constexpr engine::Color OVERLIMIT_FINAL_COLOR{1, 0, 0, 1};

inline constexpr int OVERLIMIT_SECRET_UNLOCK_COUNT = 2;
inline constexpr int SKILL_UP_RATE_MAX = 100;
inline constexpr int SCENARIO_RELEASE_USE_AMOUNT = 1;
// {0} marks the place of the count and has to survive any edit, as do both tags around it. The
// colour is written as four bytes in hex, the last one, ff, being full opacity.
inline constexpr const char* LABEL_MEMBER_COUNT_MAX_COLOR = "<color=#ff3f5aff>{0}</color>";
}  // namespace Zeph::GameConfig::Member

namespace Zeph::GameConfig::Partner {
inline constexpr const char* IMAGE_FOLDER_NAME = "partner";
}

namespace Zeph::GameConfig::Deck {
// Times MEMBER_COUNT this makes 10 * 5 = 50 places.
inline constexpr int COUNT = 10;
/// Partners in one deck.
inline constexpr int MEMBER_COUNT = 5;
}  // namespace Zeph::GameConfig::Deck

namespace Zeph::GameConfig::AssetMessage {
// The numbers are unique only within one enum: 1001 is PUZZLE_NICE here, but also
// LOGIN_BONUS_BEFORE, BEGINNER and STILL below. Whoever stores or looks up such a number must keep
// the category with it. None of these enums names a zero, so a value-initialised one matches no
// entry.
enum class CategoryPuzzle {
  PUZZLE_NICE = 1001,
  PUZZLE_GREAT = 1002,
  PUZZLE_EXCELLENT = 1003,
  PUZZLE_CLEAR = 1101,
  PUZZLE_IP_BOMB = 1201,
  PUZZLE_START = 2001,
  PUZZLE_RESULT = 3001,
  PUZZLE_ATTACK = 4001,
  PUZZLE_DAMAGE = 5001,
  PUZZLE_HEAL = 6001,
  PUZZLE_SKILL = 7001,
  PUZZLE_FEVER = 8001,
  PUZZLE_TURN_END = 9001,
};
enum class CategoryLogin {
  LOGIN_BONUS_BEFORE = 1001,
  LOGIN_BONUS_AFTER = 1002,
  // The event pair is the plain pair moved up by 1000: 1001 becomes 2001, and 1002 becomes 2002.
  EVENT_LOGIN_BONUS_BEFORE = 2001,
  EVENT_LOGIN_BONUS_AFTER = 2002,
};
enum class CategoryMission { BEGINNER = 1001 };
enum class CategoryStill { STILL = 1001 };
}  // namespace Zeph::GameConfig::AssetMessage

namespace Zeph::GameConfig::Tutorial {
// The digits in these names don't follow the roles: the initial step is STORY5, while the puzzle
// is followed up with STORY3 and STORY4. Compare steps by these aliases rather than by the digits.
inline constexpr Step INIT_STEP = Step::STORY5;
inline constexpr Step NEXT_PUZZLE_STEP = Step::STORY3;
inline constexpr Step END_PUZZLE_STEP = Step::STORY4;
}  // namespace Zeph::GameConfig::Tutorial

namespace Zeph::GameConfig::Explain {
// The first three digits are a group and the last three a place within it: 101001 to 101007 are
// seven entries of group 101, and 102001 opens the next.
inline constexpr int SUB_TUTORIAL_PIECE = 101001;
inline constexpr int SUB_TUTORIAL_BOMB = 101002;
inline constexpr int SUB_TUTORIAL_IPBOMB = 101003;
inline constexpr int SUB_TUTORIAL_SKILL = 101004;
inline constexpr int SUB_TUTORIAL_HEAL = 101005;
inline constexpr int SUB_TUTORIAL_BOTTLE = 101006;
inline constexpr int SUB_TUTORIAL_FEVER = 101007;
inline constexpr int SUB_TUTORIAL_AWAKENING_TOP = 102001;
inline constexpr int SUB_TUTORIAL_AWAKENINGDETAIL_TOP = 103001;
inline constexpr int SUB_TUTORIAL_TICKETTRADE_TOP = 104001;
inline constexpr int SUB_TUTORIAL_FAVORITE_TOP = 105001;
inline constexpr int SUB_TUTORIAL_PARTNERSTORY_TOP = 106001;
// The groups have a gap: 106001 is followed by 108001, so they can't be walked by adding 1000.
inline constexpr int SUB_TUTORIAL_GALLERY_TOP = 108001;
inline constexpr int SUB_TUTORIAL_COMMUNITY_TOP = 109001;
inline constexpr int SUB_TUTORIAL_WELCOMEPARTY_TOP = 110001;
inline constexpr int SUB_TUTORIAL_PLAYERINFO_TOP = 111001;
inline constexpr int SUB_TUTORIAL_FRIEND_TOP = 112001;
inline constexpr int SUB_TUTORIAL_GACHA_TOP = 113001;
inline constexpr int SUB_TUTORIAL_QUEST = 114001;
inline constexpr int SUB_TUTORIAL_TRAINING = 115001;
inline constexpr int SUB_TUTORIAL_WEEK = 116001;
inline constexpr int SUB_TUTORIAL_LIBRARY_TOP = 117001;
}  // namespace Zeph::GameConfig::Explain
