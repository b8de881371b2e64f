#pragma once

#include "startup/download_step_args.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Zeph {

namespace Model {
class MemberFigure;
}

namespace Quest::NewCharaJoin {

/// A star that flies once through the places that its path marks, and back to the first one.
///
///   <node is="ShootingStar" delay="0.5"><node name="pathObj">...</node><image name="star" .../></node>
class ShootingStar : public Component {
 public:
  Ref<Node> pathObj, star;
  float delay = 0;

  void Wire(Wires& w) override;

 protected:
  void Start() override;
};

struct NewCharaJoinArgs {
  /// Where the start of the game goes on after that.
  DownloadStepArgs args{};
  /// The story that has ended had been taken up again when the game was started.
  bool isResume = false;
};

/// Between the end of a main story and the choice of the next one: its partner stays. No player reaches it in this
/// edition: StoryEnd leads here, but only a distant server's answer can tell it of a first ending.
class CanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "QuestNewCharaJoin";
  using Args = NewCharaJoinArgs;

  Ref<Label> charaName;
  Ref<Model::MemberFigure> charaImg;
  Ref<Button> click;

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;

 private:
  Routine Come();
  void OnClick();
  void GoOn();
};

}  // namespace Quest::NewCharaJoin
}  // namespace Zeph
