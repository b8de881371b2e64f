#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

#include "core/config/member.h"
#include "data/partners/member_sprites.h"
#include "data/partners/unit_list_filter.h"
#include "data/records/rows.h"
#include "data/stills/still_list_filter.h"

namespace Zeph {

struct User_Album;
struct User_Item;
struct User_Member;
struct User_Member_Deck;
struct m_Member;
struct m_Quest_Member;

namespace Model {

/// The rules of partner cards, and what the partners' pages share. A base card's id ends in 0; when it awakens, the
/// card with the next id takes its place. A card's strength follows from its level, and the level from the table of
/// experience; without that table every partner has level 1.
class Member : public MemberSprites {
 public:
  using SubAttribute = GameConfig::Member::SubAttribute;
  using NovelType = GameConfig::Member::NovelType;
  /// A group of cards, as in a deck; a place may be empty.
  using Cards = std::vector<Row<User_Member>>;

  Member();

  // ---- look-ups; none when there is no such row

  static Row<m_Member> GetMasterMember(int memberId);
  static Row<m_Member> GetMasterMember(const User_Member& userMember);
  static Row<User_Member> GetUserMember(uint64_t userMemberId);
  /// The player's card of a partner, awake or not: the two differ in the last digit.
  static Row<User_Member> GetCardOf(int memberId);
  static Cards GetUserMembers(const User_Member_Deck& deck);
  /// The deck in use.
  static Row<User_Member_Deck> GetMainDeck();
  /// The cards that have been released by now. The map is only ever added to.
  static const std::map<int, Row<m_Member>>& GetOpenMemberDict();
  static Row<m_Member> GetAwakenedMember(int memberId);
  /// Other cards are only for levelling partners up, or for sale.
  static bool IsPartner(const Row<m_Member>& card);
  /// The key to the card's other route; none when the player has no such item.
  static Row<User_Item> GetScenarioReleaseItem(const User_Member& userMember);

  /// R, B, G, Y and P are 1 to 5, anything else is 0.
  static int GetAttributeId(std::string_view attributeName);
  static SubAttribute GetSubAttributeId(std::string_view attributeName);
  static int GetMaxSkillLevel(const m_Member* mstMember);

  // ---- a partner's own story. An unknown route throws

  /// The route that the card is reading.
  static NovelType GetNovelStatus(const User_Member& userMember);
  /// Whether its other route is open, too.
  static bool IsStoryReleased(const User_Member& userMember);
  /// The episodes of a route. They are looked up once.
  static Rows<m_Quest_Member> GetQuestMembers(const User_Member& userMember);
  static Rows<m_Quest_Member> GetQuestMembers(int memberId, NovelType status);
  /// How far the player has ever read a route; none before he has met the card on it.
  static Row<User_Album> GetUserAlbum(int memberId, NovelType novelType);
  /// How many episodes of a route the player has ever read.
  static int GetClearStoryCount(int memberId, NovelType novelType);

  // ---- levels. Over-limit steps raise the highest level

  /// The level that the card's experience gives; -1 for cards that aren't partners.
  static int GetMasterLevel(const User_Member& userMember);
  static int GetMasterLevel(int exp, const m_Member& mMember);
  static int GetLevel(const User_Member& userMember, bool isOverlimit);
  static int GetLevel(uint64_t userMemberId, bool isOverlimit);
  static int GetMaxLevel(const User_Member& userMember, bool isOverlimit);
  static int GetMaxLevel(const m_Member& mMember, int overlimitCount);
  /// -1 for cards that aren't partners.
  static int GetOverlimitCount(const User_Member& userMember);
  static bool IsLevelMax(const User_Member& userMember);
  /// The card has awakened, and has all over-limit steps and levels.
  static bool IsFullLimitMember(const User_Member& userMember);

  // ---- what a card can do at its level

  static int GetATK(const User_Member& userMember);
  static int GetHP(const User_Member& userMember);
  static int GetHeal(const User_Member& userMember);
  static int GetATK(uint64_t userMemberId);
  static int GetHP(uint64_t userMemberId);
  static int GetHeal(uint64_t userMemberId);
  /// From a at level 1 to b at the highest one.
  static int Lerp(int level, int maxLevel, int a, int b);

  /// Fills `attacks` with the sum for each attribute, from 1 on.
  static void GetTotalAttack(const Cards& userMembers, std::vector<int>& attacks);
  static int GetTotalHp(const Cards& userMembers);
  static int GetTotalHeal(const Cards& userMembers);
  static int GetTotalCost(const Cards& userMembers);

  // ---- room for partners

  static int LimitCount();
  static bool IsMemberLimit();
  /// "12/100", red when there is no room left.
  static std::string GetMembersLabel(const Cards& userMembers);
  /// Remembers an extension that the player has chosen but not yet confirmed.
  void ConsumeStone(int consumeCount, int consumeStoneCount, int increaseLimitCount, int limitCount);
  int reservedConsumeCount = 0;
  int reservedConsumeStoneCount = 0;
  int reservedIncreaseLimitCount = 0;
  int reservedLimitCount = 0;

  // ---- what the partners' pages hand to each other

  /// The card whose details are shown.
  Row<User_Member> selectedUserMember;
  void SetUserMemberData(Row<User_Member> userMember) { selectedUserMember = std::move(userMember); }
  // Where the details were opened from. Nothing in this edition sets them.
  bool isSingleGacha = false;
  bool isRingTrade = false;
  bool isTicketTrade = false;
  bool isNewMember = false;

  UnitListFilter filterUnitList, filterFormationSingle, filterFormationMulti, filterFavorite, filterSale,
      filterStrengthening, filterAwakening;
  StillListFilter filterQuestPartnerStory;
  void ResetFilterUnitList();
  void ResetFilterFormationSingle();
  void ResetFilterFormationMulti();
  void ResetFilterFavorite();
  void ResetFilterSale();
  void ResetFilterStrengthening();
  void ResetFilterAwakening();
};

}  // namespace Model
}  // namespace Zeph
