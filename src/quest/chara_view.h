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

/// One partner, as large as the screen: his place and his board, himself, his name, his voice and his letter.
class CharaView : public Component {
 public:
  Ref<Image> backGround, imgCircleBoard, imgCharaName, imgCv, imgProf;
  Ref<Model::MemberFigure> imgChara;
  /// What makes a partner dark who can't be chosen yet.
  Ref<Node> closed;

  /// Ends when everything of him is there, or can't come.
  Routine SetImg(CharaSelectData partner);
  /// From the side where he waited: 1 from the right, -1 from the left.
  Routine SlideIn(float side);
  /// To the other side; then he is gone.
  Routine SlideOut(float side);
  /// The letter to who has read his story, and back to the one before.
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
