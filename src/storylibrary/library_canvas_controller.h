#pragma once

#include "ui/system/base_content_page.h"

namespace engine {
class Button;
}

namespace Zeph::Quest {

/// The library: four ways to what the player has read and found.
class LibraryCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "Library";

  Ref<Button> btnPrologue, btnMainStory, btnPartnerStory, btnGallery;

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;
};

}  // namespace Zeph::Quest
