#pragma once

#include <string>

#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class Label;
}

namespace Zeph {

class RowPicture;

/// A partner who is offered to a new player: his cover across the screen, and who he is.
class CharacterData : public Component {
 public:
  /// {0} is the partner's card, {1} is "button" or "bg".
  static constexpr const char* MEMBER_BASE_IMG = "image/tutorial/download/{0}/{1}.jpg";

  Ref<Label> texts;
  /// The paper below the text; hidden without a text.
  Ref<Node> sheet;
  Ref<RowPicture> charBgImgs;
  /// His cover among the others.
  Ref<RowPicture> charButtonImgs;
  int memberId = 0;
  int incentiveId = 0;

  void Initialize(int member, int incentive);

  void Wire(Wires& w) override;

 private:
  std::string PicturePath(const char* kind) const;
};

}  // namespace Zeph
