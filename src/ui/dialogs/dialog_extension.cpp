/*
 * Gives a dialog three buttons, each joined to its callback by a shared index. Awake binds and
 * hides them all, and Set fills in and shows those that a dialog uses. The callback is looked up
 * at the tap, so Set can replace it without a new binding.
 */
#include "ui/dialogs/dialog_extension.h"

#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph {
namespace {

const Kind<DialogExtension> kind("DialogExtension");

}  // namespace

void DialogExtension::Wire(Wires& w) {
  BaseDialogContent::Wire(w);
  w(Negative, "Negative")(Neutral, "Neutral")(Positive, "Positive");
}

void DialogExtension::Awake() {
  BaseDialogContent::Awake();
  // A default for every index, so the back key can dismiss even when no button was set.
  CallBackArray.fill([] { DialogManager::Instance()->Dismiss(); });
  for (size_t i = 0; i < CallBackArray.size(); ++i) {
    Button& button = *AllButtons()[i];
    UIClickExtension::OnBindClickAsObservable(button).Where([this] { return CanTap; }).Subscribe(*this, [this, i] {
      OnClick(i);
    });
    button.node->SetActive(false);
  }
}

void DialogExtension::Set(size_t idx, const ButtonFace& face, Action callback) {
  // Must not be empty, since OnClick calls it without a check.
  CallBackArray[idx] = std::move(callback);
  Button& button = *AllButtons()[idx];
  // A face without words clears the text.
  button.SetText(face.text.value_or(""));
  if (face.sprite) button.SetSprite(face.sprite);
  button.node->SetActive(true);
}

void DialogExtension::OnClick(size_t idx) {
  const Action action = CallBackArray[idx];  // it may set another one
  action();
}

// Without an action of its own the back key does what button 0 does, even while that button is
// hidden.
void DialogExtension::OnClickBackKey() { androidBackKeyCallBack ? androidBackKeyCallBack() : OnClick(0); }

}  // namespace Zeph
