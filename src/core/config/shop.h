#pragma once

namespace Zeph::GameConfig::Shop {

/// The cards that a tab of the trades shows: those of one attribute, or all.
enum class TabAttribute { R = 1, B = 2, G = 3, Y = 4, M = 5, ALL = 6 };

/// The pack to which a partner's story belongs, his own or a season's: m_quest_stage.shop_id.
inline constexpr int STORIES_OF_PARTNER = 100;  // plus his number
inline constexpr int STORIES_OF_SUMMER = 201;
inline constexpr int STORIES_OF_WINTER = 202;
/// The pack for a card's stories, by the season in its id and its partner's number; 0 when there is none.
constexpr int StoriesOf(int season, int mainMemberId) {
  return season == 0                  ? STORIES_OF_PARTNER + mainMemberId
         : season == 1 || season == 2 ? STORIES_OF_SUMMER
         : season == 3                ? STORIES_OF_WINTER
                                      : 0;
}

}  // namespace Zeph::GameConfig::Shop
