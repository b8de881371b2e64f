#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class Label;
}

namespace Zeph {

class MemberThumbnailView;
class RowPicture;

namespace Quest {

struct Incentive;

/// What a reward gives: a partner's card, or so many of an item.
///
///   <use name="reward" template="quest/Incentive"/>
class IncentiveView : public Component {
 public:
  Ref<MemberThumbnailView> memberView;
  Ref<Node> objItemView;
  Ref<RowPicture> icon;
  Ref<Label> txtAmount;

  void Show(const Incentive& incentive);

  void Wire(Wires& w) override;
};

}  // namespace Quest
}  // namespace Zeph
