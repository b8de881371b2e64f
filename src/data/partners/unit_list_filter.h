#pragma once

#include <array>
#include <string>
#include <vector>

#include "data/partners/card_conditions.h"
#include "data/records/rows.h"

namespace Zeph {

struct User_Member;

/// Which of the player's cards a list shows, and in which order.
class UnitListFilter : public CardConditions {
 public:
  enum class ORDER_TYPE {
    DEFAULT = -1,
    LEVEL = 0,
    RARITY = 1,
    ATTACK = 2,
    ATTRIBUTE = 3,
    HEAL = 4,
    HP = 5,
    UPGRADE = 6,
    GET = 7,
    COST = 8,
  };
  enum class ORDER_DIRECTION { UP = 0, DOWN = 1 };
  /// What the player hears when no card passes.
  static constexpr const char* MESSAGE_REFINE_ALERT =
      "並び替えできません\n\n条件に指定したメンバーが存在しません\n再度並び替え条件を選択してください";

  ORDER_TYPE orderType = ORDER_TYPE::DEFAULT;
  ORDER_DIRECTION orderDirection = ORDER_DIRECTION::UP;
  std::array<bool, 4> conditionsSkill{};   // from the battle skills' category 1 on
  std::array<bool, 4> conditionsMember{};  // cards for levelling up, partners, for awakening, for sale
  /// On "Strengthening", cards for levelling up pass whatever title is chosen; other cards that aren't partners
  /// only pass while none is chosen.
  std::string pageName;

  /// Another order, and no conditions.
  void Set(ORDER_TYPE type, ORDER_DIRECTION direction);
  void SetPageName(const std::string& name) { pageName = name; }

  using Cards = std::vector<Row<User_Member>>;
  /// The cards that pass, sorted. Equal ones keep their order.
  Cards Filtering(const Cards& members) const;

 private:
  bool MatchIp(const m_Member& card) const;
  bool FilteringSkill(const m_Member& card) const;
  bool FilteringMember(const m_Member& card) const;
};

}  // namespace Zeph
