#pragma once

#include <string>
#include <vector>

#include "engine/scene/input.h"
#include "quest/data_access.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Button;
}

namespace Zeph {

class PageIndicator;

namespace Partner {

/// The partners' books side by side. The one in the middle can be opened; a drag over the page or an arrow brings
/// the next one.
class PartnerStoryCanvasController : public BaseContentPage, public DragListener {
 public:
  static constexpr const char* PAGE = "PartnerStory";
  /// The page to which the arrow leads: home when none is named, as by a step back to this page. From a partner's
  /// stories comes his Quest::MainMemberId instead: his book lies in the middle, and the arrow leads on to where
  /// the player had come from before.
  using Args = std::string;

  Ref<Node> charaCardRoot;
  Ref<PageIndicator> pageToggles;
  Ref<Button> btnPageLeft, btnPageRight, btnOpen;

  void PageLeft() { Turn(-1); }
  void PageRight() { Turn(1); }

  void OnBeginDrag(const PointerEvent&) override { isDrag = true; }
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent&) override { isDrag = false; }
  void Wire(Wires& w) override;

 protected:
  std::string GetBGName() const override { return "quest_bg_018"; }
  void OnStart() override;

 private:
  Routine Open();
  Routine MakeCard(int index);
  void SetCursor();
  void Turn(int steps);
  /// Moves the books to their places in so many seconds.
  void ShowPlaces(float seconds);
  void OnClickCard(int index);

  std::vector<Quest::CharaSelectData> partners;
  std::vector<Ref<Button>> charaCardList;
  int pageNo = 0;
  bool isInit = false;
  bool isDrag = false;  // a drag has begun, and hasn't brought another book yet
};

}  // namespace Partner
}  // namespace Zeph
