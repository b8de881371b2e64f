#include "partner/partner_story_list_canvas_controller.h"

#include "core/message_config.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member.h"
#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "partner/char_detail_story_canvas_controller.h"
#include "scenario/story_start.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/simple_dialog.h"
#include "ui/lists/list_pager.h"
#include "ui/lists/scroll_list_controller.h"
#include "ui/partners/small_figure.h"

namespace Zeph::Partner {
namespace {

const Kind<PartnerStoryListCanvasController> kind("PartnerStoryListCanvasController");

}  // namespace

void PartnerStoryListCanvasController::Wire(Wires& w) {
  w(partnerStoryList, "partnerStoryList")(pager, "pager")(figure, "figure");
}

void PartnerStoryListCanvasController::OnStart() {
  if (const auto* partner = FindArgs<Args>()) mainMemberId = *partner;
  SetPrevArgs(mainMemberId);
  const auto& partners = Master().m_main_member;
  const auto shown = partners.Find(&m_Main_Member::main_member_id, static_cast<int>(mainMemberId));
  if (shown) ChangeTitle(shown->name);

  storyDataList = GetStoryGroups(mainMemberId);
  pager->Initialize(storyDataList.size(), MAX_VIEW_NUM);
  pager->turned.Subscribe(*this, [this] { ShowPage(); });
  ShowPage();
  if (storyDataList.empty()) {
    DialogManager* dialogs = DialogManager::Instance();
    dialogs->Show(dialogs->CreateBasicDialog(MessageConfig::COMMON_ERROR_TITLE, "ストーリーデータがありません"));
    return;
  }
  const auto card = Model::Member::GetMasterMember(static_cast<int>(storyDataList.front().memberId));
  if (card) figure->Show(*card);
}

void PartnerStoryListCanvasController::ShowPage() {
  const auto draw = [](ListRow& row, const PartnerStoryListData& group) {
    row.Part<Button>().SetSprite(App::Get().sprites.Find(group.imgPath));
    row.Part<Node>("closed").SetActive(group.IsClosed());
    row.Part<Node>("btnDetail").SetActive(group.prologueStageId != 0);
  };
  partnerStoryList->SetDataList(pager->Cut(storyDataList), draw)
      .OnTap(*this, [this](const auto& group) { OnClick(group); })
      .OnTap("btnDetail", *this, [this](const auto& group) { StartNovelHistory(group.prologueStageId); });
}

void PartnerStoryListCanvasController::OnClick(const PartnerStoryListData& group) {
  if (group.IsClosed()) {
    return CommonDialog::Closed(MessageConfig::CONFIRMATION_TITLE,
                                "メインストーリーをクリアすると\nパートナーストーリーが\n読めるようになります");
  }
  GoTo<CharDetailStoryCanvasController>({.userMember = group.userMember, .returnData = mainMemberId});
}

void PartnerStoryListCanvasController::StartNovelHistory(int stageId) {
  Novel::StoryStart::ReadAgain(stageId, {}, Novel::StoryStart::FromPage(*this, mainMemberId));
}

}  // namespace Zeph::Partner
