/*
 * Provides the shop's menu buttons and the two dialogs that raise the member limit. A Product
 * holds its menu kind as a value that can be watched: the button's text follows it, and a tap
 * sends it out through OnClickEvent. OpenUseItemModal lets the player choose how many stones to
 * use, and ConfirmMemberLimitUpModal asks once more before the request is made.
 */
#include "closed/shop/shop_menu.h"

#include "core/util_string.h"
#include "engine/scene/node.h"
#include "engine/scene/part_of.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "partner/use_item_dialog.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/simple_dialog.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph::Shop {
namespace {

const engine::Kind<Product> kind("Product");

constexpr const char* MESSAGE_TO_INCREASE = "使う";
constexpr const char* MESSAGE_CANCEL = "閉じる";

// Null means that the kind has no name of its own; SetMenuName then leaves the button's text as it
// is.
const char* NameOf(Menu menu) {
  switch (menu) {
    case Menu::RECOVERY:
      return "体力回復";
    case Menu::EXTENSION:
      return "メンバー数上限拡張";
    case Menu::EXTRA:
      return "太陽/月のしずく購入";
    case Menu::NONE:
    case Menu::NUN:
      break;
  }
  return nullptr;
}

}  // namespace

void Product::Wire(Wires& w) {
  // The kind is wired as a plain number and goes through a local one, since Kind is changed only
  // through Set. No check is made that the number belongs to a Menu value.
  int number = static_cast<int>(Kind.Get());
  w.Set(number, "kind");
  Kind.Set(static_cast<Menu>(number));
}

void Product::Awake() {
  Kind.Subscribe(*this, [this](Menu menu) { SetMenuName(menu); });
  // The kind is read at the tap, so a later change of Kind needs no new binding.
  OnTap(PartOf<Button>(*node), *this, [this] { OnClickEvent.Emit(Kind.Get()); });
}

void Product::SetMenuName(Menu menu) {
  if (const char* name = NameOf(menu)) PartOf<Button>(*node).SetText(name);
}

void OpenUseItemModal() {
  DialogManager* dialogs = DialogManager::Instance();
  const auto dialog = Partner::UseItemDialog::Create();
  if (!dialog) return;
  dialog->SetPositiveBtn(MESSAGE_TO_INCREASE, [dialogs, dialog] {
    // The count is read before the dialog is dismissed, as it belongs to that dialog. The next
    // question opens only after this one is closed.
    const int chosen = dialog->ConsumeCount();
    dialogs->Dismiss();
    ConfirmMemberLimitUpModal(chosen);
  });
  dialog->SetNegativeBtn(MESSAGE_CANCEL, [dialogs] { dialogs->Dismiss(); });
  dialogs->Show(dialog);
}

void ConfirmMemberLimitUpModal(int consumeCount) {
  DialogManager* dialogs = DialogManager::Instance();
  // The question names both the stones used and the places gained, and PlacesFor turns the one
  // into the other.
  const std::string question =
      UtilString::Format("ベラムストーンを{0}個消費して\n所持枠を{1}増加します\nよろしいですか？", consumeCount,
                         Partner::UseItemDialog::PlacesFor(consumeCount));
  const auto use = [dialogs] {
    // The question is closed before the request starts, so that a dialog opened by the request
    // isn't the one dismissed.
    dialogs->Dismiss();
    Partner::UseItemDialog::MemberLimitUpApi();
  };
  dialogs->Show(dialogs->CreateBasicDialog("使用確認", question, "はい", use, "いいえ", {})
                    ->SetSpecificCommercialTransactionButton());
}

}  // namespace Zeph::Shop
