#include "storylibrary/quest_partner_story_canvas_controller.h"

#include <algorithm>
#include <utility>

#include "core/game_manager.h"
#include "data/master_data_pack.h"
#include "data/partners/member.h"
#include "data/user_data_pack.h"
#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "quest/data_access.h"
#include "quest/quest_incentive_top_canvas_controller.h"
#include "storylibrary/quest_new_story_canvas_controller.h"
#include "storylibrary/quest_partner_story_detail_canvas_controller.h"
#include "storylibrary/still_filter_dialogs.h"
#include "storylibrary/still_group_slider.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/input/ui_click_extension.h"
#include "ui/lists/row_picture.h"

namespace Zeph::Quest::Memory::Partner::Top {
namespace {

const Kind<CanvasController> kind("PartnerMemoriesCanvasController");

using State = StillListFilter::REFINE_STATE;

/// The filter, which is kept as long as the game runs.
StillListFilter& KeptFilter() { return GameManager::Instance()->user->Member()->filterQuestPartnerStory; }

bool HasState(const CharaStoryData& partner, State wanted) {
  const auto isCleared = [](const auto& route) {
    return route.IsLastStory() && DataAccess::IsClear(route.quest_id);
  };
  switch (wanted) {
    case State::Met:
      return partner.IsMet();
    case State::NotMet:
      return !partner.IsMet();
    case State::CompletedStory:
      return std::ranges::all_of(partner.Routes(), isCleared);
    case State::NotCompletedStory:
      return !std::ranges::all_of(partner.Routes(), &CharaStoryData::HaveChara::IsLastStory);
    default:
      return true;
  }
}

void DrawPhotograph(Node& photograph, const CharaStoryData& partner) {
  const bool isMet = partner.IsMet();
  photograph.FindBelow("moon")->Get<Image>()->SetSprite(App::Get().sprites.Find(isMet ? "moon-met" : "moon-unmet"));
  Node& face = *photograph.FindBelow("chara");
  const Model::MemberImage& pictures = Model::Member::GetImageData(partner.member_id);
  face.Get<RowPicture>()->Show(pictures.GetFacePath(GameConfig::Member::NovelType::Normal));
  face.Get<Image>()->SetColor(isMet ? White : Black);
}

}  // namespace

std::vector<CharaStoryData> Filtering(const StillListFilter& condition, std::vector<CharaStoryData> partners) {
  std::erase_if(partners, [&](const CharaStoryData& partner) {
    const auto card = Model::Member::GetMasterMember(partner.member_id);
    return !card || !condition.PassesCard(*card) || !HasState(partner, condition.refineState);
  });
  return partners;
}

void CanvasController::Wire(Wires& w) {
  w(btnIncentive, "btnIncentive")(btnPartnerList, "btnPartnerList")(btnSearch, "btnSearch");
  w(textNoResult, "textNoResult")(scroller, "scroller");
}

void CanvasController::OnStart() {
  btnIncentive->node->SetActive(!GameManager::Instance()->master->m_album_incentive.empty());
  OnTap(*btnIncentive, *this, [this] { GoTo<IncentiveTopCanvasController>(); });
  OnTap(*btnPartnerList, *this, [this] { GoTo<Library::QuestNewStoryCanvasController>(); });
  OnTap(*btnSearch, *this, [this] { OpenFilter(); });
  ShowPartners(GetArgs<Args>().scroll_poz);
  StartRoutine(Come());
}

/// The page appears once its pictures have come or failed.
Routine CanvasController::Come() {
  co_await Until([this] { return std::ranges::none_of(node->GetBelow<RowPicture>(), &RowPicture::IsComing); });
  StartFadeInEffect();
}

void CanvasController::ShowPartners(int page) {
  auto partners = Filtering(KeptFilter(), DataAccess::GetMemoryMember());
  const auto& open = Model::Member::GetOpenMemberDict();
  std::erase_if(partners, [&](const CharaStoryData& partner) { return !open.contains(partner.member_id); });
  textNoResult->SetActive(partners.empty());
  scroller->Initialize(
      std::move(partners), DrawPhotograph,
      [this](const CharaStoryData& partner) {
        GoTo<Detail::CanvasController>({partner, scroller->CurrentPage()});
      },
      page);
}

void CanvasController::OpenFilter() {
  const auto dialog = Zeph::Partner::StillListPartnerFilterSettingDialog::Create(KeptFilter(), true);
  if (!dialog) return;
  dialog->SetPositiveBtn("検索", [this, dialog] {
    KeptFilter() = dialog->Filter();
    ShowPartners(0);
    DialogManager::Instance()->Dismiss();
  });
  dialog->SetNegativeBtn("条件リセット", [dialog] {
    StillListFilter all;
    all.Set();
    dialog->SetFilter(all);
  });
  DialogManager::Instance()->Show(dialog);
}

}  // namespace Zeph::Quest::Memory::Partner::Top
