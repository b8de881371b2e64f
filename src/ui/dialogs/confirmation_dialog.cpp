/*
 * Shows a name in Japanese quotation marks and binds the two answers to the caller's actions.
 */
#include "ui/dialogs/confirmation_dialog.h"

#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph {
namespace {

const Kind<ConfirmationDialog> kind("ConfirmationDialog");

}  // namespace

void ConfirmationDialog::Wire(Wires& w) {
  BaseDialogContent::Wire(w);
  w(txtName, "txtName")(btnPositive, "btnPositive")(btnNegative, "btnNegative");
}

void ConfirmationDialog::Initialize(const std::string& name, Action cb, Action cancelCb) {
  // Other labels take tags such as <color=...>; a name has to appear as it was typed, so this
  // comes before the text.
  txtName->SetPlain(true);
  txtName->SetText("「" + name + "」");
  // Nothing closes the dialog here: that is left to the caller's action.
  OnTap(*btnPositive, *this, [cb] { Run(cb); });
  OnTap(*btnNegative, *this, [cancelCb] { cancelCb ? cancelCb() : DialogManager::Instance()->Dismiss(); });
}

}  // namespace Zeph
