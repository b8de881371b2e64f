/*
 * Declares the first list of the help, which picks a topic and passes it on in the shared state.
 */
#pragma once

#include "menu/help_list_page.h"

namespace Zeph::HelpScene {

/// The topics.
class HelpCanvasController : public HelpListPage {
 public:
  static constexpr const char* PAGE = "Help";

  void SetDataList(int parentId) override;
  void OnClick(int helpId) override;

 protected:
  void OnAwake() override;
  void OnLoadComplete() override;
};

}  // namespace Zeph::HelpScene
