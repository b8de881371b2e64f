/*
 * Works out what the player's cards are and can do, from the tables in Master() and the player's
 * own rows in User(). A User_Member leads by its member_id to its m_Member; its experience gives a
 * level, the level is capped, and the strength lies between the card's lowest and highest values
 * accordingly. Where a number is wanted, OrEmpty replaces a row that isn't there by zeros. Open
 * cards and episodes, once found, are kept until Master() gives other tables.
 */
#include "data/partners/member.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <utility>

#include "core/util_string.h"
#include "core/utility_date_time.h"
#include "data/item_data.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/novel_route.h"
#include "data/user_data_pack.h"

namespace Zeph::Model {
namespace {

using namespace GameConfig::Member;

/// Who asks about something that isn't there gets zeros.
template <class T>
Row<T> OrEmpty(Row<T> row) {
  // One row of zeros for each type, shared by all who ask, so that callers can dereference the
  // result without a check.
  static const Row<T> empty = std::make_shared<const T>();
  return row ? std::move(row) : empty;
}

NovelStatus StatusOf(const User_Member& userMember) {
  // The number is checked before the cast, so that both GetNovelStatus and IsStoryReleased throw
  // for a status that NovelRoute answers with 0.
  if (NovelRoute::GetNovelTypeFromStatus(userMember.novel_status) == 0) {
    throw std::out_of_range("There is no novel_status " + std::to_string(userMember.novel_status));
  }
  return static_cast<NovelStatus>(userMember.novel_status);
}

/// What was looked up in the tables of this game.
struct Found {
  // Tells which tables the two maps below were filled from.
  Ref<const MasterDataPack> tables;
  std::map<int, Row<m_Member>> openMemberDict;
  std::map<std::pair<int, NovelType>, Rows<m_Quest_Member>> questMemberDict;
};
Found& FoundInThisGame() {
  static Found found;
  // When Master() gives another object, both maps are emptied, or rows of the former tables would
  // be handed out.
  if (found.tables != &Master()) found = {&Master(), {}, {}};
  return found;
}

}  // namespace

Member::Member() {
  ResetFilterUnitList();
  ResetFilterFormationSingle();
  ResetFilterFormationMulti();
  ResetFilterFavorite();
  ResetFilterSale();
  ResetFilterStrengthening();
  ResetFilterAwakening();
  filterQuestPartnerStory.Set();
}

// ---------------------------------------------------------------- look-ups

Row<m_Member> Member::GetMasterMember(int memberId) {
  return Master().m_member.Find(&m_Member::member_id, memberId);
}

Row<m_Member> Member::GetMasterMember(const User_Member& userMember) {
  return GetMasterMember(userMember.member_id);
}

Row<User_Member> Member::GetUserMember(uint64_t userMemberId) {
  return User().user_member.Find(&User_Member::user_member_id, userMemberId);
}

Row<User_Member> Member::GetCardOf(int memberId) {
  // The division drops the last digit: 1230 and 1231 both give 123, so either id finds the card.
  return User().user_member.Find(
      [memberId](const User_Member& card) { return card.member_id / 10 == memberId / 10; });
}

Member::Cards Member::GetUserMembers(const User_Member_Deck& deck) {
  Cards cards;
  // An id of 0 is an empty place. It is kept as a null row, so that each index in the result is
  // still the position in the deck.
  for (const uint64_t id : deck.user_member_id_pos) cards.push_back(id == 0 ? nullptr : GetUserMember(id));
  return cards;
}

Row<User_Member_Deck> Member::GetMainDeck() {
  return User().user_member_deck.Find([](const User_Member_Deck& deck) { return deck.main_deck_flg != 0; });
}

const std::map<int, Row<m_Member>>& Member::GetOpenMemberDict() {
  auto& open = FoundInThisGame().openMemberDict;
  for (const auto& card : Master().m_member.Held()) {
    // The table is gone through on each call, since more cards may open while the game runs. A
    // card that is already in the map skips the date check.
    if (open.contains(card->member_id) || !UtilityDateTime::IsPeriodAfter(card->open_date)) continue;
    open.emplace(card->member_id, card);
  }
  return open;
}

Row<m_Member> Member::GetAwakenedMember(int memberId) {
  const Row<m_Member> card = GetMasterMember(memberId);
  // A card with the sub_attribute "N" leads to the next id, such as 1230 to 1231, and to none if
  // the table lacks that row. Other cards come back as they are.
  return card && card->sub_attribute == "N" ? GetMasterMember(memberId + 1) : card;
}

bool Member::IsPartner(const Row<m_Member>& card) {
  return card && card->member_category == static_cast<int>(Category::PARTNER);
}

Row<User_Item> Member::GetScenarioReleaseItem(const User_Member& userMember) {
  // A card that isn't in the tables has the rarity 0 here and so counts as low.
  const bool isLow = OrEmpty(GetMasterMember(userMember))->rarity < 6;
  const int key = isLow ? ItemData::SCENARIO_RELEASE_LOW : ItemData::SCENARIO_RELEASE_HIGH;
  return User().user_item.Find(&User_Item::item_id, key);
}

int Member::GetAttributeId(std::string_view attributeName) {
  constexpr std::string_view letters = "RBGYP";
  // "B" is found at 1 and gives 2. A letter that isn't found gives npos, and adding 1 wraps that
  // round to 0. The size is checked because an empty text would be found at 0 and pass for red.
  return attributeName.size() == 1 ? static_cast<int>(letters.find(attributeName) + 1) : 0;
}

Member::SubAttribute Member::GetSubAttributeId(std::string_view attributeName) {
  // Whatever isn't "A" counts as N, an empty text too.
  return attributeName == "A" ? SubAttribute::A : SubAttribute::N;
}

int Member::GetMaxSkillLevel(const m_Member* mstMember) {
  // Null is allowed and gives the limit of a card that hasn't awakened.
  const bool isAwakened = mstMember && GetSubAttributeId(mstMember->sub_attribute) == SubAttribute::A;
  return isAwakened ? SKILL_LEVEL_MAX_UPGRADE : SKILL_LEVEL_MAX;
}

// ---------------------------------------------------------------- a partner's own story

Member::NovelType Member::GetNovelStatus(const User_Member& userMember) {
  return static_cast<NovelType>(NovelRoute::GetNovelTypeFromStatus(static_cast<int>(StatusOf(userMember))));
}

bool Member::IsStoryReleased(const User_Member& userMember) {
  const NovelStatus status = StatusOf(userMember);
  return status == NovelStatus::ReleaseLaw || status == NovelStatus::ReleaseChaos;
}

Rows<m_Quest_Member> Member::GetQuestMembers(const User_Member& userMember) {
  return GetQuestMembers(userMember.member_id, GetNovelStatus(userMember));
}

Rows<m_Quest_Member> Member::GetQuestMembers(int memberId, NovelType status) {
  if (!Master().m_quest_member) return {};  // not read yet: it may come
  auto& known = FoundInThisGame().questMemberDict;
  // Looks up and makes the place in one step. A route without episodes is remembered as well, so
  // the table is searched just once for each pair of card and route.
  const auto [place, isNew] = known.try_emplace({memberId, status});
  if (isNew) {
    place->second = Master().m_quest_member.Where([&](const m_Quest_Member& episode) {
      return episode.member_id == memberId && episode.novel_type == static_cast<int>(status);
    });
  }
  return place->second;
}

Row<User_Album> Member::GetUserAlbum(int memberId, NovelType novelType) {
  return User().user_album.Find([&](const User_Album& page) {
    return page.member_id == memberId && page.novel_type == static_cast<int>(novelType);
  });
}

int Member::GetClearStoryCount(int memberId, NovelType novelType) {
  const Row<User_Album> page = GetUserAlbum(memberId, novelType);
  // The player's page holds the quest he has reached, and its row gives the episode_id to count up
  // to. If the route has the episodes 1 to 8 and he has reached 3, the result is 3. Without a
  // page, or without a row for its quest, it is 0.
  const Row<m_Quest_Member> reached =
      Master().m_quest_member.Find(&m_Quest_Member::quest_id, page ? page->quest_id : 0);
  if (!reached) return 0;
  return static_cast<int>(std::ranges::count_if(Master().m_quest_member, [&](const m_Quest_Member& episode) {
    return episode.member_id == reached->member_id && episode.novel_type == static_cast<int>(novelType) &&
           episode.episode_id <= reached->episode_id;
  }));
}

// ---------------------------------------------------------------- levels

int Member::GetMasterLevel(const User_Member& userMember) {
  // The row that OrEmpty returns is a temporary, but it lives until the whole expression is done,
  // so the reference holds during the call.
  return GetMasterLevel(userMember.exp, *OrEmpty(GetMasterMember(userMember)));
}

int Member::GetMasterLevel(int exp, const m_Member& mMember) {
  if (mMember.member_category != static_cast<int>(Category::PARTNER)) return -1;
  int level = 1;
  for (const m_Member_Exp& step : Master().m_member_exp) {
    // The last step that fits wins, so the rows of one grow_id must come in rising order. With
    // level 2 from 100 and level 3 from 250, an exp of 100 or 249 gives 2, and 250 gives 3.
    if (step.grow_id == mMember.grow_id && step.exp <= exp) level = step.lv;
  }
  return level;
}

int Member::GetLevel(const User_Member& userMember, bool isOverlimit) {
  // Experience may be worth more than the card allows: if it gives 60 and the highest level is 50,
  // the card has level 50.
  return std::min(GetMasterLevel(userMember), GetMaxLevel(userMember, isOverlimit));
}

int Member::GetLevel(uint64_t userMemberId, bool isOverlimit) {
  // An unknown id is treated as a card of zeros instead of failing.
  return GetLevel(*OrEmpty(GetUserMember(userMemberId)), isOverlimit);
}

int Member::GetMaxLevel(const User_Member& userMember, bool isOverlimit) {
  // Without isOverlimit the card's steps are left out, and its own max_lv is the cap.
  return GetMaxLevel(*OrEmpty(GetMasterMember(userMember)), isOverlimit ? userMember.overlimit_count : 0);
}

int Member::GetMaxLevel(const m_Member& mMember, int overlimitCount) {
  return mMember.max_lv + OVERLIMIT_UP_LEVEL * overlimitCount;
}

int Member::GetOverlimitCount(const User_Member& userMember) {
  return IsPartner(GetMasterMember(userMember)) ? userMember.overlimit_count : -1;
}

bool Member::IsLevelMax(const User_Member& userMember) {
  // GetLevel is already capped by the same highest level, so this holds just when the two are
  // equal.
  return GetLevel(userMember, true) >= GetMaxLevel(userMember, true);
}

bool Member::IsFullLimitMember(const User_Member& userMember) {
  return userMember.overlimit_count >= OVERLIMIT_MAX &&
         GetSubAttributeId(OrEmpty(GetMasterMember(userMember))->sub_attribute) == SubAttribute::A &&
         IsLevelMax(userMember);
}

// ---------------------------------------------------------------- what a card can do

namespace {

/// Up to the card's own highest level it grows from min to max; the levels that over-limit steps add lead on to
/// upgrade.
int Grown(const User_Member& userMember, int m_Member::* min, int m_Member::* max, int m_Member::* upgrade) {
  const Row<m_Member> card = OrEmpty(Member::GetMasterMember(userMember));
  const int level = Member::GetLevel(userMember, true);
  if (level <= card->max_lv) return Member::Lerp(level, card->max_lv, (*card).*min, (*card).*max);
  // The levels beyond max_lv are counted from 1 again. The stretch is as long as all possible
  // over-limit steps together, not those this card has, so the upgrade value is reached only when
  // all steps are done.
  return Member::Lerp(level - card->max_lv, OVERLIMIT_MAX * OVERLIMIT_UP_LEVEL, (*card).*max, (*card).*upgrade);
}

template <class Value>
int Sum(const Member::Cards& cards, Value valueOf) {
  int sum = 0;
  // An empty place adds nothing, and valueOf is never called for it.
  for (const Row<User_Member>& card : cards) sum += card ? valueOf(*card) : 0;
  return sum;
}

}  // namespace

int Member::GetATK(const User_Member& userMember) {
  return Grown(userMember, &m_Member::min_atk, &m_Member::max_atk, &m_Member::upgrade_max_atk);
}
int Member::GetHP(const User_Member& userMember) {
  return Grown(userMember, &m_Member::min_hp, &m_Member::max_hp, &m_Member::upgrade_max_hp);
}
int Member::GetHeal(const User_Member& userMember) {
  return Grown(userMember, &m_Member::min_heal, &m_Member::max_heal, &m_Member::upgrade_max_heal);
}
int Member::GetATK(uint64_t userMemberId) { return GetATK(*OrEmpty(GetUserMember(userMemberId))); }
int Member::GetHP(uint64_t userMemberId) { return GetHP(*OrEmpty(GetUserMember(userMemberId))); }
int Member::GetHeal(uint64_t userMemberId) { return GetHeal(*OrEmpty(GetUserMember(userMemberId))); }

int Member::Lerp(int level, int maxLevel, int a, int b) {
  // Level 1 is the start, so one step less than the level counts. Level 26 of 51 is 25 of 50
  // steps: from 100 to 201 that gives 150.5, rounded down to 150.
  const auto steps = static_cast<float>(std::max(level - 1, 0));
  const auto allSteps = static_cast<float>(std::max(maxLevel - 1, 0));
  // A highest level of 1 or less has no steps; a is returned then, and nothing is divided by 0.
  // Levels above the highest one stay at b.
  const float share = allSteps == 0 ? 0 : std::min(steps / allSteps, 1.0f);
  return static_cast<int>(std::floor(engine::Lerp(static_cast<float>(a), static_cast<float>(b), share)));
}

void Member::GetTotalAttack(const Cards& userMembers, std::vector<int>& attacks) {
  // The caller chooses the number of sums by the size of the vector. The size is kept and old sums
  // are cleared; an empty vector stays empty.
  attacks.assign(attacks.size(), 0);
  for (const Row<User_Member>& card : userMembers) {
    const int attribute = card ? GetAttributeId(OrEmpty(GetMasterMember(*card))->attribute) : 0;
    // An empty place has the attribute 0 and stops at the first check, before the card is
    // dereferenced. Attributes beyond the vector are left out.
    if (attribute >= 1 && attribute <= std::ssize(attacks)) attacks[attribute - 1] += GetATK(*card);
  }
}

int Member::GetTotalHp(const Cards& userMembers) {
  return Sum(userMembers, [](const User_Member& card) { return GetHP(card); });
}

int Member::GetTotalHeal(const Cards& userMembers) {
  return Sum(userMembers, [](const User_Member& card) { return GetHeal(card); });
}

int Member::GetTotalCost(const Cards& userMembers) {
  return Sum(userMembers, [](const User_Member& card) { return OrEmpty(GetMasterMember(card))->deck_cost; });
}

// ---------------------------------------------------------------- room for partners

int Member::LimitCount() { return OrEmpty(User().user_status.At(0))->max_member_num; }

bool Member::IsMemberLimit() { return std::ssize(User().user_member.All()) >= LimitCount(); }

std::string Member::GetMembersLabel(const Cards& userMembers) {
  const int limit = LimitCount();
  const std::string label = UtilString::Format(LABEL_MEMBER_COUNT, userMembers.size(), limit);
  // The colour comes as soon as the limit is reached, at 100 of 100. The count is that of the
  // cards passed in, not of all that the player has.
  return std::ssize(userMembers) >= limit ? UtilString::Format(LABEL_MEMBER_COUNT_OVER_COLOR, label) : label;
}

void Member::ConsumeStone(int consumeCount, int consumeStoneCount, int increaseLimitCount, int limitCount) {
  // Nothing is spent here; a second call replaces the first choice.
  reservedConsumeCount = consumeCount;
  reservedConsumeStoneCount = consumeStoneCount;
  reservedIncreaseLimitCount = increaseLimitCount;
  reservedLimitCount = limitCount;
}

// ---------------------------------------------------------------- the lists' filters

using Order = UnitListFilter::ORDER_TYPE;
using Direction = UnitListFilter::ORDER_DIRECTION;

void Member::ResetFilterUnitList() { filterUnitList.Set(Order::DEFAULT, Direction::DOWN); }
void Member::ResetFilterFormationSingle() { filterFormationSingle.Set(Order::LEVEL, Direction::DOWN); }
void Member::ResetFilterFormationMulti() { filterFormationMulti.Set(Order::LEVEL, Direction::DOWN); }
void Member::ResetFilterFavorite() { filterFavorite.Set(Order::GET, Direction::DOWN); }
void Member::ResetFilterSale() { filterSale.Set(Order::GET, Direction::DOWN); }
// This filter gets its page name along with its order, on each reset.
void Member::ResetFilterStrengthening() {
  filterStrengthening.Set(Order::ATTRIBUTE, Direction::DOWN);
  filterStrengthening.SetPageName("Strengthening");
}
void Member::ResetFilterAwakening() { filterAwakening.Set(Order::LEVEL, Direction::DOWN); }

}  // namespace Zeph::Model
