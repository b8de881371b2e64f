#pragma once

#include "menu/help_list_page.h"

namespace Zeph::HelpScene {

/// The articles of one topic.
class HelpSubCanvasController : public HelpListPage {
 public:
  static constexpr const char* PAGE = "HelpSub";

  void SetDataList(int parentId) override;
  void OnClick(int helpId) override;

 protected:
  void OnLoadComplete() override;
};

}  // namespace Zeph::HelpScene
