#pragma once

#include "ui/system/base_content_page.h"

namespace Zeph::Quest {

/// Reads the only prologue, or lets the player choose one. No page opens it: the library leads to the list.
class PrologueTopController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "QuestPrologueTop";

 protected:
  void OnStart() override;
};

}  // namespace Zeph::Quest
