#pragma once

#include <string>

#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class Label;
}

namespace Zeph {

namespace GameConfig {
enum class BalloonType { NONE = 0, LIMIT_COUNT = 1, FIRST_DISCOUNT = 2 };
}

/// What a small label says: a count or a text.
struct BalloonData {
  GameConfig::BalloonType balloonType = GameConfig::BalloonType::NONE;
  int balloonValue = 0;
  std::string balloonText;
};

/// A small label on goods, with one part for a count and one for a text.
class BalloonComponent : public Component {
 public:
  struct BalloonObjBase {
    Ref<Node> balloonParent;
  };
  struct LimitCount : BalloonObjBase {
    Ref<Label> textValue;
  };
  struct FirstDiscount : BalloonObjBase {
    Ref<Label> text;
  };

  LimitCount limitCountData;
  FirstDiscount firstDiscountData;
  /// The part that is shown.
  const BalloonObjBase* balloonData = nullptr;

  void Init(const BalloonData& data);

  void Wire(Wires& w) override;
};

}  // namespace Zeph
