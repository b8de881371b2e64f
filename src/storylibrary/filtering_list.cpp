/*
 * Keeps the filter of the partners' page and applies it. CreateModal opens a dialog on the kept
 * filter and writes the player's choice back when he searches; Filtering takes any filter and
 * removes the partners who fail one of its conditions.
 */
#include "storylibrary/filtering_list.h"

#include <algorithm>
#include <utility>

#include "data/packs.h"
#include "data/partners/member.h"
#include "data/tables/partners.h"
#include "data/user_data_pack.h"
#include "quest/data_access.h"
#include "storylibrary/still_filter_dialogs.h"
#include "ui/dialogs/dialog_manager.h"

namespace Zeph::Quest::Memory::Partner::Top::FilteringList {
namespace {

using State = StillListFilter::REFINE_STATE;

bool FilteringState(const CharaStoryData& partner, State wanted) {
  // A route counts when it stands at its last story and that story's quest is cleared.
  const auto isCleared = [](const auto& route) {
    return route.IsLastStory() && DataAccess::IsClear(route.quest_id);
  };
  switch (wanted) {
    case State::Met:
      return partner.IsMet();
    case State::NotMet:
      return !partner.IsMet();
    case State::CompletedStory:
      // For a partner without routes this is true, as all_of is on an empty range.
      return std::ranges::all_of(partner.Routes(), isCleared);
    case State::NotCompletedStory:
      return !std::ranges::all_of(partner.Routes(), &CharaStoryData::HaveChara::IsLastStory);
    default:
      return true;
  }
}

/// Here a chosen voice or person also counts without his row of the kana table.
bool IsChosen(const m_Member& card, const StillListFilter& condition) {
  // An id of 0 sets no limit: with cvId 7 and charaId 0, every card of voice 7 passes.
  return (condition.cvId == 0 || card.cv_id == condition.cvId) &&
         (condition.charaId == 0 || card.chara_id == condition.charaId);
}

}  // namespace

// Hands out a reference, so an assignment to it changes the kept filter itself.
StillListFilter& Kept() { return User().Member()->filterQuestPartnerStory; }

std::vector<CharaStoryData> Filtering(const StillListFilter& condition, std::vector<CharaStoryData> partners) {
  std::erase_if(partners, [&](const CharaStoryData& partner) {
    const auto card = Model::Member::GetMasterMember(partner.member_id);
    // The test for a missing card must stay first, because the others dereference it. Such
    // partners are dropped.
    return !card || !condition.PassesCard(*card) || !IsChosen(*card, condition) ||
           !FilteringState(partner, condition.refineState);
  });
  return partners;
}

void CreateModal(Action searched) {
  const auto dialog = Zeph::Partner::StillListPartnerFilterSettingDialog::Create(Kept(), true);
  if (!dialog) return;
  dialog->SetSearch([dialog, searched = std::move(searched)] {
    // Stored before the action runs, so that the action already finds the new filter in Kept.
    Kept() = dialog->Filter();
    searched();
    DialogManager::Instance()->Dismiss();
  });
  DialogManager::Instance()->Show(dialog);
}

}  // namespace Zeph::Quest::Memory::Partner::Top::FilteringList
