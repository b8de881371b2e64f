/*
 * Picks the cards that a list shows and sorts them. Filtering looks up the master row of each
 * card, drops the card at the first condition that fails, and sorts the others by a number for the
 * chosen order and then by fixed tie-breakers. Helpers translate a card into the group or skill
 * category that the conditions ask about.
 */
#include "data/partners/unit_list_filter.h"

#include <algorithm>
#include <cstdint>
#include <optional>
#include <tuple>

#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member.h"
#include "data/tables/user.h"

namespace Zeph {
namespace {

using GameConfig::Member::Category;
using Model::Member;

/// Something that isn't to choose from: such cards always stay.
constexpr int elsewhere = -1;

// ---------------------------------------------------------------- what a card has

int GroupOf(const m_Member& card) {
  switch (static_cast<Category>(card.member_category)) {
    case Category::TRAINING:
    case Category::SKILL_UP:
    case Category::OVER_LIMIT:
      return 1;
    case Category::PARTNER:
      return 2;
    case Category::UPGRADE_1:
    case Category::UPGRADE_2:
      return 3;
    case Category::GOLD:
      return 4;
  }
  return elsewhere;
}

// Gives the category, nullopt for a card without a skill, or elsewhere when the category can't be
// told because the table is empty or lacks the skill.
std::optional<int> SkillOf(const m_Member& card) {
  const auto& skills = Master().m_skill_battle;
  if (skills.empty()) return elsewhere;  // nobody knows what they do
  if (card.skill_battle_id == 0) return std::nullopt;
  const auto skill = skills.Find(&m_Skill_Battle::skill_battle_id, card.skill_battle_id);
  return skill ? skill->skill_category : elsewhere;
}

}  // namespace

void UnitListFilter::Set(ORDER_TYPE type, ORDER_DIRECTION direction) {
  // Only conditions and order change here. pageName stays, so the page may be named before or
  // after this call.
  SetAssetIpFilter();
  conditionsAttribute = {};
  conditionsRarity = {};
  conditionsSkill = {};
  conditionsMember = {};
  orderType = type;
  orderDirection = direction;
}

bool UnitListFilter::MatchIp(const m_Member& card) const {
  // Groups matter on this page alone. On others the group is -1, neither special case applies, and
  // the card's title decides.
  const int group = pageName == "Strengthening" ? GroupOf(card) : elsewhere;
  if (group == 1) return true;
  // Groups 3 and 4 have nullopt in place of a title; partners and cards of no group are judged by
  // their own.
  return FilteringAssetIp(group > 2 ? std::nullopt : std::optional(TitleOrderOf(card)));
}

bool UnitListFilter::FilteringSkill(const m_Member& card) const { return Keeps(conditionsSkill, SkillOf(card)); }
bool UnitListFilter::FilteringMember(const m_Member& card) const { return Keeps(conditionsMember, GroupOf(card)); }

// ---------------------------------------------------------------- the list

namespace {

int64_t KeyOf(const User_Member& card, const m_Member& master, UnitListFilter::ORDER_TYPE order) {
  using Order = UnitListFilter::ORDER_TYPE;
  switch (order) {
    case Order::LEVEL:
      return Member::GetLevel(card, true);
    case Order::RARITY:
      return master.rarity;
    case Order::ATTACK:
      return Member::GetATK(card);
    case Order::ATTRIBUTE:
      return Member::GetAttributeId(master.attribute);
    case Order::HEAL:
      return Member::GetHeal(card);
    case Order::HP:
      return Member::GetHP(card);
    case Order::UPGRADE:
      return Member::GetOverlimitCount(card);
    case Order::GET:  // the id has all 64 bits; with the first one turned over they keep their order
      // The shift binds tighter than the ^, so just the top bit changes: id 0 becomes the smallest
      // int64_t and id 2^63 becomes 0.
      return static_cast<int64_t>(card.user_member_id ^ uint64_t{1} << 63);
    case Order::COST:
      return master.deck_cost;
    case Order::DEFAULT:
      break;
  }
  return 0;
}

// Stands in for a master row that isn't found, so that such a card goes through the same
// conditions and sorting with default values.
const m_Member unknown;

}  // namespace

UnitListFilter::Cards UnitListFilter::Filtering(const Cards& members) const {
  const bool isDefault = orderType == ORDER_TYPE::DEFAULT;
  const bool isDown = orderDirection == ORDER_DIRECTION::DOWN;

  struct Found {
    std::tuple<int64_t, int, int> place;
    Row<User_Member> card;
  };
  std::vector<Found> found;
  for (const auto& card : members) {
    const auto known = Member::GetMasterMember(*card);
    const m_Member& master = known ? *known : unknown;
    if (!MatchIp(master) || !FilteringAttribute(master) || !FilteringRarity(master) || !FilteringSkill(master) ||
        !FilteringMember(master)) {
      continue;
    }
    const int64_t key = KeyOf(*card, master, orderType);
    // ~key equals -key - 1: 3 and 5 become -4 and -6, so the larger comes first. Unlike a minus
    // sign it can't overflow on the smallest number. Direction touches this part alone; ties go by
    // ascending order_no both ways, and by member_id in the default order. Otherwise the last part
    // is 0, and the stable sort keeps equal cards as they came.
    found.push_back({{isDown ? ~key : key, master.order_no, isDefault ? card->member_id : 0}, card});
  }
  std::ranges::stable_sort(found, {}, &Found::place);
  Cards sorted;
  for (auto& [place, card] : found) sorted.push_back(std::move(card));
  return sorted;
}

}  // namespace Zeph
