#pragma once

#include "ui/system/base_content_page.h"

namespace engine {
class Button;
}

namespace Zeph::Partner {
class StillGroupSliderComponent;
}

/// All partners side by side, to see whom the player has met.
namespace Zeph::Quest::Memory::Partner::Top {

/// A partner whom the player hasn't met is a shadow in front of the moon.
class CanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "QuestPartnerStory";
  struct Args {
    int scroll_poz = 0;  // the shelf to begin with
  };

  Ref<Button> btnIncentive, btnPartnerList, btnSearch;
  Ref<Node> textNoResult;
  Ref<Zeph::Partner::StillGroupSliderComponent> scroller;

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;

 private:
  void ShowPartners(int page);
  Routine Come();
};

}  // namespace Zeph::Quest::Memory::Partner::Top
