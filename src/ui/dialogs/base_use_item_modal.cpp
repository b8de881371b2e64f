/*
 * Lets the player choose how many times an item is used. Initialize stores the amounts and starts
 * at 1; both buttons go through Choose, which keeps the count in range, and UpDateData then
 * redraws everything from the fields. Nothing is spent here: the count is there to be read through
 * GetExchangeCount.
 */
#include "ui/dialogs/base_use_item_modal.h"

#include <algorithm>

#include "core/util_string.h"
#include "data/item_data.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "game/sound_manager.h"
#include "ui/input/ui_click_extension.h"
#include "ui/lists/row_picture.h"

namespace Zeph {
namespace {

const Kind<UseItemDialogMessage> messageKind("UseItemDialogMessage");
const Kind<BaseUseItemModal> kind("BaseUseItemModal");

// {0} is the amount held now, {1} what would be left, in colour.
constexpr const char* MESSAGE_DOWN_VALUE = "{0}→<color=#ff3f5a>{1}</color>";

}  // namespace

void UseItemDialogMessage::Wire(Wires& w) { w(txtMessage, "txtMessage").Optional(txtValue, "txtValue"); }

void BaseUseItemModal::Wire(Wires& w) {
  DialogExtension::Wire(w);
  w(msgUp, "msgUp")(msgDown, "msgDown")(icon, "icon")(btnAdd, "btnAdd")(btnDec, "btnDec")(txtCount, "txtCount");
  w.Set(tapSeconds, "tapSeconds");
}

void BaseUseItemModal::Awake() {
  DialogExtension::Awake();
  // Each button has a throttle of its own, so a tap on one doesn't hold back the other.
  Stream<>(btnAdd->clicked).ThrottleFirst(tapSeconds).Subscribe(*this, [this] { OnAddButton(); });
  Stream<>(btnDec->clicked).ThrottleFirst(tapSeconds).Subscribe(*this, [this] { OnDecButton(); });
}

void BaseUseItemModal::Initialize(int nowAmount, int limitItemCount, int consumeAmount) {
  nowItemAmount = nowAmount;
  limitExchangeCount = limitItemCount;
  consumeItemAmount = consumeAmount;
  exchangeCount = 1;
  UpDateData();
}

void BaseUseItemModal::Choose(int count) {
  // With a limit of 5, a count of 6 becomes 5 and 0 becomes 1. The lower bound is applied last, so
  // the result is at least 1 whatever the limit is.
  exchangeCount = std::max(1, std::min(count, limitExchangeCount));
  UpDateData();
  SoundManager::Instance().PlayButtonSe();
}

void BaseUseItemModal::UpDateData() {
  txtCount->SetText(std::to_string(exchangeCount));
  // With 50 held, 10 for each step and a count of 3, the first line reads 50→20. The limit given
  // to Initialize has to keep the remainder from falling below zero.
  SetMessageDown(
      0, UtilString::Format(MESSAGE_DOWN_VALUE, nowItemAmount, nowItemAmount - consumeItemAmount * exchangeCount));
  // At either end of the range the button that would leave it is switched off; with a limit of 1
  // both are.
  UIClickExtension::SetPushable(*btnAdd, exchangeCount < limitExchangeCount);
  UIClickExtension::SetPushable(*btnDec, exchangeCount > 1);
}

BaseUseItemModal* BaseUseItemModal::SetMessageUp(const std::string& msg) {
  msgUp->SetText(msg);
  return this;
}

BaseUseItemModal* BaseUseItemModal::SetMessageDown(int index, const std::string& msg) {
  // An index outside the list, or a line without a value label, is passed over, and the chain of
  // calls goes on.
  const bool isThere = index >= 0 && index < static_cast<int>(msgDown.size());
  const Ref<Label> value = isThere ? msgDown[index]->txtValue : nullptr;
  if (value) value->SetText(msg);
  return this;
}

BaseUseItemModal* BaseUseItemModal::SetItemImage(int itemCategory, int itemId) {
  icon->Show(ItemData::GetSpritePath(ItemData::GetCategory(itemCategory), itemId));
  return this;
}

}  // namespace Zeph
