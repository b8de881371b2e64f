/*
 * Puts a question with two buttons, whose taps count while CanTap holds. SetAnswers stores an
 * action for each, and Answer closes the dialog and runs the action it is given.
 */
#include "shop/shop_question.h"

#include <utility>

#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph::Shop {

void ShopQuestion::Wire(Wires& w) {
  BaseDialogContent::Wire(w);
  w(btnOk, "btnOk")(btnCancel, "btnCancel");
}

void ShopQuestion::Awake() {
  BaseDialogContent::Awake();
  OnTap(*btnOk, *this, [this] {
    if (CanTap) OnOk();
  });
  OnTap(*btnCancel, *this, [this] {
    if (CanTap) OnCancel();
  });
}

void ShopQuestion::SetAnswers(Action ok, Action cancel) {
  callbackOk = std::move(ok);
  callbackCancel = std::move(cancel);
}

void ShopQuestion::Answer(const Action& given) {
  const Action action = given;  // the question may be gone before it ends
  // Closing comes first: the action may open a dialog of its own, which a later Dismiss could hit
  // instead.
  DialogManager::Instance()->Dismiss();
  Run(action);
}

}  // namespace Zeph::Shop
