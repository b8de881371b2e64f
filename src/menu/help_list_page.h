#pragma once

#include <functional>

#include "menu/help_controller.h"
#include "ui/system/base_content_page.h"

namespace Zeph {
class ScrollListController;
}

namespace Zeph::HelpScene {

/// What the two lists of the help have in common.
class HelpListPage : public BaseContentPage {
 public:
  using Args = HelpState;

  Ref<ScrollListController> scrollController;
  HelpState helpController;

  virtual void SetDataList(int parentId) = 0;
  virtual void OnClick(int helpId) = 0;

  void Wire(Wires& w) override;

 protected:
  /// Shows the rows that pass.
  void Fill(const std::function<bool(const HelpNode&)>& passes);
};

}  // namespace Zeph::HelpScene
