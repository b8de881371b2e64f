/*
 * Runs a stored action on a tap. The action is looked up at the tap, so SetCallback may come after
 * Start.
 */
#include "ui/dialogs/input_ng_dialog.h"

#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph {
namespace {

const Kind<InputNGDialog> kind("InputNGDialog");

}  // namespace

void InputNGDialog::Wire(Wires& w) {
  BaseDialogContent::Wire(w);
  w(next, "next");
}

void InputNGDialog::Start() {
  OnTap(*next, *this, [this] { Run(callback); });
}

}  // namespace Zeph
