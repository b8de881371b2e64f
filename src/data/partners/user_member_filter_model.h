#pragma once

#include <vector>

#include "data/partners/user_model.h"
#include "data/stills/still_list_filter.h"

namespace Zeph::Filter {

/// NONE is the order of the player's new stories: the most read card first, then the rarest.
enum class SortType { ACQUISITION, ATTRIBUTE, RARITY, LV, COST, INFINIT_LOVE, NONE };

/// Which of the cards with a new story a page shows, and in which order.
class UserMemberFilterModel {
 public:
  /// The stored setting: all cards, or only one for each partner.
  static constexpr const char* ALL_DISP_KEY = "NEW_STORY_PARTNER_ALL_DISP";

  StillListFilter conditions;
  SortType sortType = SortType::NONE;
  bool isOrderByDescending = false;

  /// Begins without conditions. Whether all cards are shown, or one for each partner, is as the player had it last.
  UserMemberFilterModel();
  bool IsAllDisplay() const { return isAllDisplay; }
  void SetPartnerDisplay(bool isAll);
  /// All cards in their usual order.
  void Reset();

  /// Where it is one a person, the card of his that was read furthest.
  std::vector<Model::UserModel::Card> FilteredUserMembers() const;

 private:
  bool isAllDisplay;
};

}  // namespace Zeph::Filter
