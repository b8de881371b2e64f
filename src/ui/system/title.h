#pragma once

#include <string>

#include "core/engine.h"
#include "engine/base/routine.h"
#include "engine/base/signal.h"
#include "engine/scene/component.h"
#include "engine/scene/node.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace Zeph::System {

/// The title board with the way back.
class Title : public Component {
 public:
  static constexpr const char* commonFrameAtlasPath = "Images/Atlas/CommonFrameAtlas";

  Ref<Node> titleBoard;
  Ref<Label> title;
  Ref<Button> btn;
  Ref<Image> imgTitleBoard;
  Property<std::string> titleName;
  Property<bool> titleVisible;
  Property<bool> btnVisible;
  /// The back button was tapped.
  Signal<> prevTapped;
  /// False while the board slides.
  bool CanAnim = true;

  /// The board slides in from above, or away.
  Routine Show() { return Slide(true); }
  Routine Close() { return Slide(false); }

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  Routine Slide(bool isIn);
  void ShowBoard(bool shown);

  std::string titleBoardSpriteName;
};

}  // namespace Zeph::System
