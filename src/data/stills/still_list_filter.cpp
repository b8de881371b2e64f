/*
 * Narrows lists of stills to those that the player's choices let through, then sorts them.
 * Partner, story and event stills each have their own method, which takes the list by value,
 * erases what fails and hands the rest to StillSort. What search_member_id refers to depends on
 * the kind: a card for partner stills and a main member for story stills, while for event stills
 * it has no effect.
 */
#include "data/stills/still_list_filter.h"

#include <algorithm>
#include <utility>

#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member.h"
#include "data/stills/user_still_list_model.h"

namespace Zeph {
namespace {

using Model::Member;
using Model::UserStillListModel::StillUrlType;
using REFINE_STATE = StillListFilter::REFINE_STATE;
using Stills = StillListFilter::Stills;

/// By himself, or by the row of the kana table in which he stands.
template <class T, class Id>
bool HasName(const Rows<T>& names, Id id, int own, StillListFilter::REFINE_PARTNER_NAME row, int chosen) {
  // A chosen id decides alone; the row of the table counts only while that id is 0. Someone
  // without an entry in the names then fails.
  if (chosen != 0) return own == chosen;
  const auto name = names.Find(id, own);
  return name && name->search_id == static_cast<int>(row);
}

/// Whether the player has found a still, or hasn't, as the filter wants it.
bool FilteringState(const m_Still& still, REFINE_STATE wanted, StillUrlType type) {
  // Without a wish there is no need to look up what the player has found.
  if (wanted == REFINE_STATE::NONE) return true;
  const bool isFound = Model::UserStillListModel::IsExist(type, still.still_id);
  return wanted == (isFound ? REFINE_STATE::ACQUIRED : REFINE_STATE::UNACQUIRED);
}

/// The prologues come first.
int GetOrderNo(int mainMemberId) {
  const auto partner = Master().m_main_member.Find(&m_Main_Member::main_member_id, mainMemberId);
  return partner ? partner->order_no : 0;
}

/// By the order of those to whom they belong, then by their ids.
Stills StillSort(Stills stills, int (*orderOf)(int whose)) {
  // The still's id settles ties: (2, 10), (1, 30), (1, 20) becomes (1, 20), (1, 30), (2, 10).
  std::ranges::sort(stills, {}, [orderOf](const Row<m_Still>& still) {
    return std::pair(orderOf(still->search_member_id), still->still_id);
  });
  return stills;
}

}  // namespace

// The reset has to come first, since it would wipe out the story name that is set after it.
void StillListFilter::Set() {
  *this = {};
  SetAssetIpFilter();
  storyName = "すべて";
}

// ---------------------------------------------------------------- conditions

bool StillListFilter::PassesCard(const m_Member& card) const {
  return FilteringActor(card) && FilteringPartner(card) && FilteringAssetIp(TitleOrderOf(card)) &&
         FilteringAttribute(card) && FilteringRarity(card);
}

bool StillListFilter::FilteringActor(const m_Member& card) const {
  return actorNameId == REFINE_ACTOR_NAME::NONE ||
         HasName(Master().m_asset_cv, &m_Asset_Cv::cv_id, card.cv_id, actorNameId, cvId);
}

bool StillListFilter::FilteringPartner(const m_Member& card) const {
  if (partnerNameId == REFINE_PARTNER_NAME::NONE) return true;
  // Cards of another category pass only while no partner is chosen.
  return card.member_category == 1 &&
         HasName(Master().m_asset_chara, &m_Asset_Chara::chara_id, card.chara_id, partnerNameId, charaId);
}

bool StillListFilter::FilteringStory(const m_Still& still) const {
  // 0 stands for no chosen story and lets every still through.
  return mainMemberId == 0 || mainMemberId == still.search_member_id;
}

// ---------------------------------------------------------------- stills

Stills StillListFilter::PartnerFiltering(Stills stills) const {
  std::erase_if(stills, [this](const Row<m_Still>& still) {
    const auto card = Member::GetMasterMember(still->search_member_id);
    // A still without a card is dropped even when no filter is set. The sort below relies on that,
    // as it reads the card's order unchecked.
    return !card || !FilteringState(*still, refineState, StillUrlType::Member) || !PassesCard(*card);
  });
  return StillSort(std::move(stills), [](int card) { return Member::GetMasterMember(card)->order_no; });
}

Stills StillListFilter::StoryFiltering(Stills stills) const {
  std::erase_if(stills, [this](const Row<m_Still>& still) {
    return !FilteringStory(*still) || !FilteringState(*still, refineState, StillUrlType::Story);
  });
  return StillSort(std::move(stills), GetOrderNo);
}

Stills StillListFilter::EventFiltering(Stills stills) const {
  std::erase_if(stills, [this](const Row<m_Still>& still) {
    return !FilteringState(*still, refineState, StillUrlType::Event);
  });
  // The same order for each still leaves the ids to decide.
  return StillSort(std::move(stills), [](int) { return 0; });
}

}  // namespace Zeph
