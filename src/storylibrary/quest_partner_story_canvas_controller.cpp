/*
 * Shows the partners page by page as photographs and opens the details of the one tapped.
 * ShowPartners applies the kept filter, leaves out partners who aren't open, and fills the slider;
 * it runs at the start and again after the filter dialog. Come holds the fade-in back until the
 * pictures have settled. The slider's page goes along to the details, so that the player can
 * return to it.
 */
#include "storylibrary/quest_partner_story_canvas_controller.h"

#include <algorithm>
#include <utility>

#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member.h"
#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/part_of.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "quest/data_access.h"
#include "quest/quest_incentive_top_canvas_controller.h"
#include "storylibrary/filtering_list.h"
#include "storylibrary/quest_new_story_canvas_controller.h"
#include "storylibrary/quest_partner_story_detail_canvas_controller.h"
#include "storylibrary/still_filter_dialogs.h"
#include "storylibrary/still_group_slider.h"
#include "ui/input/ui_click_extension.h"
#include "ui/lists/row_picture.h"
#include "ui/partners/shadow.h"

namespace Zeph::Quest::Memory::Partner::Top {
namespace {

const Kind<CanvasController> kind("PartnerMemoriesCanvasController");

// Moon and shadow both depend on IsMet, but the face is loaded either way, since the shadow is
// laid on that same image.
void DrawPhotograph(Node& photograph, const CharaStoryData& partner) {
  const bool isMet = partner.IsMet();
  PartOf<Image>(photograph, "moon").SetSprite(App::Get().sprites.Find(isMet ? "moon-met" : "moon-unmet"));
  auto& face = PartOf<Node>(photograph, "chara");
  const Model::MemberImage& pictures = Model::Member::GetImageData(partner.member_id);
  PartOf<RowPicture>(face).Show(pictures.GetFacePath(GameConfig::Member::NovelType::Normal));
  ShowShadow(PartOf<Image>(face), !isMet);
}

}  // namespace

void CanvasController::Wire(Wires& w) {
  w(btnIncentive, "btnIncentive")(btnPartnerList, "btnPartnerList")(btnSearch, "btnSearch");
  w(textNoResult, "textNoResult")(scroller, "scroller");
}

void CanvasController::OnStart() {
  btnIncentive->node->SetActive(!Master().m_album_incentive.empty());
  OnTap(*btnIncentive, *this, [this] { GoTo<IncentiveTopCanvasController>(); });
  OnTap(*btnPartnerList, *this, [this] { GoTo<Library::QuestNewStoryCanvasController>(); });
  // A new filter starts at page 0, because the page shown before may not exist in a shorter list.
  OnTap(*btnSearch, *this, [this] { FilteringList::CreateModal([this] { ShowPartners(0); }); });
  ShowPartners(GetArgs<Args>().scroll_poz);
  // Started after ShowPartners, whose rows hold the pictures to wait for.
  StartRoutine(Come());
}

/// The page appears once its pictures have come or failed.
Routine CanvasController::Come() {
  // With no pictures at all none_of is true, so an empty result doesn't hold the page back.
  co_await Until([this] { return std::ranges::none_of(node->GetBelow<RowPicture>(), &RowPicture::IsComing); });
  StartFadeInEffect();
}

void CanvasController::ShowPartners(int page) {
  const StillListFilter& filter = FilteringList::Kept();
  Zeph::Partner::ShowFilterButton(*btnSearch, filter);
  auto partners = FilteringList::Filtering(filter, DataAccess::GetMemoryMember());
  const auto& open = Model::Member::GetOpenMemberDict();
  // The memory list can name partners who aren't in the open member dictionary; they are removed
  // before the check for an empty result, so the text also appears when this step drops the last
  // one.
  std::erase_if(partners, [&](const CharaStoryData& partner) { return !open.contains(partner.member_id); });
  textNoResult->SetActive(partners.empty());
  // The vector is moved away here, so nothing below may read partners. The tap asks for
  // CurrentPage when it happens, not when the list is built.
  scroller->Initialize(
      std::move(partners), DrawPhotograph,
      [this](const CharaStoryData& partner) { GoTo<Detail::CanvasController>({partner, scroller->CurrentPage()}); },
      page);
}

}  // namespace Zeph::Quest::Memory::Partner::Top
