#include "menu/offical_account_canvas_controller.h"

#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "menu/menu_canvas_controller.h"
#include "ui/lists/scroll_list_controller.h"
#include "ui/system/open_site.h"

namespace Zeph::MenuScene {
namespace {

const Kind<OfficialAccountCanvasController> kind("OfficialAccountCanvasController");

}  // namespace

void OfficialAccountCanvasController::Wire(Wires& w) { w(scrollController, "scrollController"); }

void OfficialAccountCanvasController::OnLoadComplete() {
  GoHomeFromFirstPage(*this);
  SetScrollData(GetArgs<Args>());
}

void OfficialAccountCanvasController::SetScrollData(const std::vector<MenuButtonData>& buttons) {
  scrollController->SetDataList(buttons, DrawMenuRow).OnTap(*this, [](const MenuButtonData& entry) {
    OpenSite(entry.URL);
  });
  scrollController->SlideIn();
}

}  // namespace Zeph::MenuScene
