#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"
#include "quest/data_access.h"

namespace engine {
class Animator;
class Image;
}  // namespace engine

namespace Zeph {

namespace Model {
class MemberFigure;
}

namespace Quest::CharaSelect {

/// One partner on the whole screen: his background and board, his figure, his name, his actor's name and his
/// letter.
class CharaView : public Component {
 public:
  /// All but his place lies here.
  Ref<Node> room;
  Ref<Image> backGround, imgCircleBoard, imgCharaName, imgCv, imgProf;
  Ref<Model::MemberFigure> imgChara;
  /// Darkens a partner who can't be chosen yet.
  Ref<Node> closed;

  /// Ends when all of his pictures have come or failed. They stay packed, in a tenth of the room.
  Routine SetImg(CharaSelectData partner);
  /// He is about to appear: begins to unpack them beside the game.
  void Unpack() const;
  /// 1: comes from the right, -1: from the left.
  Routine SlideIn(float side);
  /// Leaves to the other side; then the view is destroyed.
  Routine SlideOut(float side);
  /// Changes between his first letter and the one for readers who have finished his story.
  void OnChangeProfBtn();

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  Routine ShowPlate(Ref<Image> image, std::string name);
  Routine ShowProf();
  Routine Play(std::string clip);
  void Darken();

  Ref<Animator> anim;
  Ref<Node> person;
  CharaSelectData shown;
  bool isAnswer = false;
};

}  // namespace Quest::CharaSelect
}  // namespace Zeph
