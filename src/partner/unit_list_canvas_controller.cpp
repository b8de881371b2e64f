#include "partner/unit_list_canvas_controller.h"

#include "data/item_data.h"
#include "data/packs.h"
#include "data/partners/member.h"
#include "data/user_data_pack.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "partner/char_detail_canvas_controller.h"
#include "partner/unit_icon_list.h"
#include "partner/unit_list_filter_dialogs.h"
#include "partner/use_item_dialog.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/message_dialog.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph::Partner {
namespace {

const Kind<UnitListCanvasController> kind("UnitListCanvasController");

constexpr int fewestStones = 3;

/// The text's own spelling: a full-width O.
constexpr const char* MESSAGE_OK = "ＯK";
constexpr const char* MESSAGE_RESET = "リセット";
constexpr const char* MESSAGE_TO_INCREASE = "使う";
constexpr const char* MESSAGE_CANCEL = "閉じる";
constexpr const char* MESSAGE_MEMBER_ALERT = "これ以上所持数を\n増加できません";

void CloseDialog() { DialogManager::Instance()->Dismiss(); }

bool IsFull() { return Model::Member::LimitCount() >= GameConfig::Member::MEMBER_LIMIT_COUNT_MAX; }
bool HasStones() { return ItemData::GetNumber(ItemData::Category::TotalStone, 0) >= fewestStones; }

}  // namespace

void UnitListCanvasController::Wire(Wires& w) {
  w(btnFilter, "btnFilter")(btnLimit, "btnLimit")(txtMemberNum, "txtMemberNum")(unitIconList, "unitIconList");
}

void UnitListCanvasController::OnStart() {
  selfUserMembers = User().user_member.Held();
  OnTap(*btnFilter, *this, [this] { OpenFilterModal(); });
  OnTap(*btnLimit, *this, [this] { FuncLimit(); });
  btnLimit->SetStyle(!IsFull() && HasStones() ? "secondary" : "secondary-off");
  txtMemberNum->SetText(Model::Member::GetMembersLabel(selfUserMembers));
  Model::Member& shared = *User().Member();
  Cards shown = shared.filterUnitList.Filtering(selfUserMembers);
  if (shown.empty()) {  // the player no longer has any card that the kept filter finds
    shared.ResetFilterUnitList();
    shown = shared.filterUnitList.Filtering(selfUserMembers);
  }
  SetupThumbnailList(shown, GetArgs<Args>().scrollPosition);
}

void UnitListCanvasController::SetupThumbnailList(const Cards& shown, float scrollPosition) {
  const auto open = [this](const Row<User_Member>& card) { ChangeScene(card); };
  btnFilter->SetStyle(shown.size() < selfUserMembers.size() ? "secondary-on" : "secondary");
  unitIconList->SetDataList({shown.begin(), shown.end()}, open, open, scrollPosition);
}

void UnitListCanvasController::ChangeScene(const Row<User_Member>& card) {
  CharDetailCanvasController::Args details;
  details.userMember = card;
  details.returnData = Args{unitIconList->ScrollPosition()};
  GoTo<CharDetailCanvasController>(details);
}

// ---------------------------------------------------------------- the filter

void UnitListCanvasController::OpenFilterModal() {
  const auto dialog = UnitListFilterSettingDialog::Create(User().Member()->filterUnitList);
  dialog->SetPositiveBtn(MESSAGE_OK, [page = Ref(this), dialog] { page->Search(*dialog); });
  dialog->SetNegativeBtn(MESSAGE_RESET, [dialog] {
    UnitListFilter all;
    all.Set(UnitListFilter::ORDER_TYPE::DEFAULT, UnitListFilter::ORDER_DIRECTION::DOWN);
    dialog->SetFilter(all);
  });
  dialog->SetAndroidBackKeyCallBack(CloseDialog);
  DialogManager::Instance()->Show(dialog);
}

/// A filter that no card passes isn't taken over: the dialog shows the present one again.
void UnitListCanvasController::Search(UnitListFilterSettingDialog& dialog) {
  UnitListFilter& filter = User().Member()->filterUnitList;
  const Cards found = dialog.Filter().Filtering(selfUserMembers);
  if (!found.empty() || selfUserMembers.empty()) {
    filter = dialog.Filter();
    SetupThumbnailList(found, 0);
    return CloseDialog();
  }
  dialog.SetFilter(filter);
  OpenRefineAlertModal(UnitListFilter::MESSAGE_REFINE_ALERT);
}

// ---------------------------------------------------------------- more room

void UnitListCanvasController::FuncLimit() {
  DialogManager* dialogs = DialogManager::Instance();
  if (IsFull()) {
    const auto alert = MessageDialog::Create(MESSAGE_MEMBER_ALERT);
    alert->SetNeutralBtn(MESSAGE_OK, CloseDialog);
    return dialogs->Show(alert);
  }
  if (!HasStones()) return;
  const auto dialog = UseItemDialog::Create();
  dialog->SetPositiveBtn(MESSAGE_TO_INCREASE, [] {
    CloseDialog();
    UseItemDialog::MemberLimitUpApi();
  });
  dialog->SetNegativeBtn(MESSAGE_CANCEL, CloseDialog);
  dialogs->Show(dialog);
}

}  // namespace Zeph::Partner
