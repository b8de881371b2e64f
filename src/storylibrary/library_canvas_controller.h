#pragma once

#include <vector>

#include "ui/system/base_content_page.h"

namespace engine {
class Button;
}

namespace Zeph::Quest {

/// The library: four compartments with all that was read and found.
class LibraryCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "Library";

  Ref<Button> btnPrologue, btnMainStory, btnPartnerStory, btnGallery;

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;
};

namespace Memory {

/// Stories to read again, by kind. Nothing leads here yet.
class CanvasController : public BaseContentPage {
 public:
  enum class BtnType { NONE = -1, TUTORIAL, MAIN, PARTNER, RELATION };
  /// In the order of BtnType.
  std::vector<Ref<Button>> btns;

  void OnClick(BtnType type);

  void Wire(Wires& w) override;

 protected:
  void OnAwake() override;
};

}  // namespace Memory
}  // namespace Zeph::Quest
