#pragma once

#include <vector>

#include "ui/system/base_content_page.h"

namespace engine {
class Button;
}

namespace Zeph::Quest::Memory {

/// Stories to read again, by kind. No page opens it: the library has these ways itself.
class CanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "QuestMemory";

  enum class BtnType { NONE = -1, TUTORIAL, MAIN, PARTNER, RELATION };
  /// In the order of BtnType.
  std::vector<Ref<Button>> btns;

  void OnClick(BtnType type);

  void Wire(Wires& w) override;

 protected:
  void OnAwake() override;
};

}  // namespace Zeph::Quest::Memory
