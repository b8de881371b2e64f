/*
 * Lays out one page per partner in a pager and keeps the name label and page indicator in step
 * with it. The list is loaded once in OnStart and the pages are added in list order, so from then
 * on a page number is also an index into dataList. The arrow buttons only move the pager; the
 * label and indicator follow when it reports the turn to OnPageChanged.
 */
#include "closed/storylibrary/quest_main_story_top_canvas_controller.h"

#include "data/partners/member.h"
#include "data/user_info.h"
#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/part_of.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "engine/widgets/pager.h"
#include "game/game_manager.h"
#include "storylibrary/quest_main_story_chapter_canvas_controller.h"
#include "ui/input/ui_click_extension.h"
#include "ui/lists/page_indicator.h"
#include "ui/lists/row_picture.h"

namespace Zeph::Quest::Memory {
namespace {

const Kind<TopCanvasController> kind("TopCanvasController");

}  // namespace

void TopCanvasController::Wire(Wires& w) {
  w(snap, "snap")(pagerGroup, "pagerGroup")(next, "next")(prev, "prev")(btnSelect, "btnSelect");
  w(charaName, "charaName");
}

void TopCanvasController::OnStart() {
  dataList = DataAccess::GetCharaSelectData();
  for (const CharaSelectData& partner : dataList) Add(partner);
  pagerGroup->Initialize(static_cast<int>(dataList.size()), 0);
  // Called by hand because the subscription is made only afterwards, and the first partner's name
  // has to be set too.
  OnPageChanged(0);
  snap->turned.Subscribe(*this, [this](int page) { OnPageChanged(page); });
  OnEveryTap(*next, *this, [this] { snap->GoToNextPage(); });
  OnEveryTap(*prev, *this, [this] { snap->GoToPreviousPage(); });
  // An empty list keeps the button off, since the tap looks up the current page with at(), which
  // throws when there is no such entry.
  UIClickExtension::SetPushable(*btnSelect, !dataList.empty() && GameManager::Instance()->userInfo->IsTutorial());
  OnTap(*btnSelect, *this,
        [this] { GoTo<ChapterCanvasController>({.memberID = dataList.at(snap->CurrentPage()).main_member_id}); });
}

void TopCanvasController::Add(const CharaSelectData& partner) {
  const Ref page(App::Get().templates.Instantiate("library/Partner", snap->Content()));
  PartOf<RowPicture>(*page, "imgChara")
      .Show(Model::Member::GetImageData(static_cast<int>(partner.member_id)).imgPath,
            Model::MemberImage::GetLargePath());
}

void TopCanvasController::OnPageChanged(int page) {
  pagerGroup->SetIndex(page);
  // The cast turns a negative page into a huge number, so one comparison rejects both ends; with
  // an empty list, page 0 fails it too and the name is blank.
  const auto shown = static_cast<size_t>(page);
  charaName->SetText(shown < dataList.size() ? dataList[shown].name : "");
}

}  // namespace Zeph::Quest::Memory
