/*
 * Narrows the list of cards with a new story to what a page shows. It works on a copy: cards that
 * fail the conditions go first, then, if wished, all but one card of each person, and what is left
 * is sorted by a single key. The sort is stable, so equal cards keep the order of the source list.
 * The choice between all cards and one for each person is stored in the player's settings;
 * conditions and sort order live in the object.
 */
#include "data/partners/user_member_filter_model.h"

#include <algorithm>
#include <functional>
#include <map>
#include <ranges>
#include <string>
#include <tuple>
#include <utility>

#include "core/settings/util_player_prefs.h"
#include "data/packs.h"
#include "data/partners/member.h"
#include "data/partners/user_member_custom.h"
#include "data/tables/partners.h"

namespace Zeph::Filter {
namespace {

using Card = Model::UserModel::Card;

// A pair lets one sort serve numbers and text: the half that isn't used is equal for all cards.
// With NONE both halves are, so the given order stays.
std::pair<uint64_t, std::string> KeyOf(const UserMemberCustom& card, SortType sortType) {
  const auto number = [](int value) { return std::pair(static_cast<uint64_t>(value), std::string()); };
  switch (sortType) {
    case SortType::ACQUISITION:
      return {card.user_member_id, ""};
    case SortType::ATTRIBUTE:
      return {0, card.master->attribute};
    case SortType::RARITY:
      return number(card.master->rarity);
    case SortType::LV:
      return number(card.level);
    case SortType::COST:
      return number(card.master->deck_cost);
    case SortType::INFINIT_LOVE:
      return number(card.overlimit_count);
    case SortType::NONE:
      break;
  }
  return {};
}

/// Whoever asks for a colour, for stars or for a work wants no card that has none of them; elsewhere those stay.
bool HasWhatIsAsked(const m_Member& card, const CardConditions& asked) {
  const auto isAsked = [](const auto& switches) { return std::ranges::find(switches, true) != switches.end(); };
  // Values count from 1. This asks whether there is a switch for the value, not whether it is on:
  // with four switches 1 to 4 pass, 0 and 5 don't.
  const auto has = [](const auto& switches, int value) {
    return value >= 1 && value <= static_cast<int>(switches.size());
  };
  const auto& titles = asked.conditionAssetIps;
  return (!isAsked(asked.conditionsAttribute) ||
          has(asked.conditionsAttribute, Model::Member::GetAttributeId(card.attribute))) &&
         (!isAsked(asked.conditionsRarity) || has(asked.conditionsRarity, card.rarity)) &&
         (!isAsked(titles | std::views::values) || titles.contains(TitleOrderOf(card)));
}

/// Of each person the card that was read furthest; of those the highest, and then the first that came.
void FilterDisplay(std::vector<Card>& cards) {
  // The minus signs put larger numbers first in an ascending comparison: 3 read stories give -3,
  // which comes before -2.
  const auto place = [](const Card& card) {
    return std::tuple(-card->storyReadCount, -card->level, card->user_member_id);
  };
  std::map<int, Card> kept;
  for (const Card& card : cards) {
    // For a person not seen yet, the map makes an empty pointer, which the first card fills.
    Card& one = kept[card->master->chara_id];
    if (!one || place(card) < place(one)) one = card;
  }
  // Compares pointers, so exactly the kept object of each person stays, at its place in the list.
  std::erase_if(cards, [&](const Card& card) { return kept[card->master->chara_id] != card; });
}

}  // namespace

// The stored number is turned round: 0 means all cards, 1 means one for each person.
UserMemberFilterModel::UserMemberFilterModel() : isAllDisplay(UtilPlayerPrefs::GetInt(ALL_DISP_KEY) == 0) {
  conditions.Set();
}

void UserMemberFilterModel::SetPartnerDisplay(bool isAll) {
  isAllDisplay = isAll;
  UtilPlayerPrefs::SetInt(ALL_DISP_KEY, isAll ? 0 : 1);
}

void UserMemberFilterModel::Reset() {
  conditions.Set();
  sortType = SortType::NONE;
  isOrderByDescending = false;
  // Set directly and not through SetPartnerDisplay, so the stored setting stays as it is.
  isAllDisplay = true;
}

std::vector<Card> UserMemberFilterModel::FilteredUserMembers() const {
  std::vector<Card> found = UserCards().newStoryUserMember;
  std::erase_if(found, [this](const Card& card) {
    return !conditions.PassesCard(*card->master) || !HasWhatIsAsked(*card->master, conditions);
  });
  // This has to follow the conditions. Done earlier, it could keep a card that then fails them,
  // and the person would vanish although another card of his passes.
  if (!isAllDisplay) FilterDisplay(found);
  const auto key = [this](const Card& card) { return KeyOf(*card, sortType); };
  // Descending order doesn't reverse equal cards, so it changes nothing with NONE.
  isOrderByDescending ? std::ranges::stable_sort(found, std::greater(), key)
                      : std::ranges::stable_sort(found, {}, key);
  return found;
}

}  // namespace Zeph::Filter
