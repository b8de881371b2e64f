#include "unplayed/frame/ui_footer.h"

#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph {
namespace {

const Kind<UIFooter> kind("UIFooter");

}  // namespace

void UIFooter::Wire(Wires& w) {
  UIHeader::Wire(w);
  w(btns, "btns");
}

void UIFooter::Awake() {
  UIHeader::Awake();
  for (size_t i = 0; i < btns.size(); ++i) {
    const auto type = static_cast<BtnType>(i);
    OnTap(*btns[i], *this, [this, type] { OnClick(type); });
  }
}

}  // namespace Zeph
