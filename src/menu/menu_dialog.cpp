#include "menu/menu_dialog.h"

#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph::MenuScene {
namespace {

const Kind<MenuDialog> kind("MenuDialog");

}  // namespace

void MenuDialog::Wire(Wires& w) {
  BaseDialogContent::Wire(w);
  w(buttonPrev, "buttonPrev")(buttonNext, "buttonNext")(message, "Msg");
}

void MenuDialog::Awake() {
  BaseDialogContent::Awake();
  OnTap(*buttonPrev, *this, [this] { Run(buttonPrevCallBack); });
  OnTap(*buttonNext, *this, [this] { Run(buttonNextCallback); });
}

void MenuDialog::SetMessage(const std::string& text) { message->SetText(text); }

}  // namespace Zeph::MenuScene
