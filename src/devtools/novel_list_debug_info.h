#pragma once

#include "core/engine.h"
#include "engine/base/geometry.h"
#include "engine/scene/component.h"
#include "engine/scene/tween.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Zeph {
class RowPicture;
}

namespace Zeph::Novel {

class NovelListCanvasController;

/// The panel of the developers' list: how stories are played and where they come from, the pages, and ways out.
class NovelListDebugInfo : public Component {
 public:
  Ref<NovelListCanvasController> novelListCanvasController;
  Ref<Label> page;
  /// The player's id, once the publisher's library has told one.
  Ref<Label> userID;
  Ref<RowPicture> imgItemIcon;
  /// Their words say what is chosen.
  Ref<Button> isText, isTextR;
  Ref<Button> buttonL, buttonR;
  Ref<Button> btnResumeDelete, btnTitle, btnPersonaDraw;
  /// The list, which slides.
  Ref<Node> containts;

  void Wire(Wires& w) override;

  /// The list comes from below.
  void SlideUp();

 protected:
  void Start() override;
  void Update() override;

 private:
  void OnClick();
  void OnClickR();
  void OnArrow(int num);
  void SetMode();
  void SetPage();
  void Slide(Vec2 from, Ease ease);

  Tween slide;
};

}  // namespace Zeph::Novel
