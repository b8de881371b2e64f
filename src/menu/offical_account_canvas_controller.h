#pragma once

#include <vector>

#include "menu/menu_button_data.h"
#include "ui/system/base_content_page.h"

namespace Zeph {
class ScrollListController;
}

namespace Zeph::MenuScene {

/// The game's accounts elsewhere.
class OfficialAccountCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "OfficalAccount";
  using Args = std::vector<MenuButtonData>;

  Ref<ScrollListController> scrollController;

  void SetScrollData(const std::vector<MenuButtonData>& buttons);

  void Wire(Wires& w) override;

 protected:
  void OnLoadComplete() override;
};

}  // namespace Zeph::MenuScene
