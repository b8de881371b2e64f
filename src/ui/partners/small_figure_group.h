#pragma once

#include <array>

#include "core/engine.h"
#include "engine/base/signal.h"
#include "engine/scene/component.h"

namespace engine {
class Button;
}

namespace Zeph {

/// The partners on duty in small, each on his place. A tap on one, and he shows what only he can do.
class PartnerSDGroup : public Component {
 public:
  static constexpr int partnerCount = 5;

  /// With a figure below each.
  std::array<Ref<Button>, partnerCount> btnSDs;
  /// Where nobody stands.
  std::array<Ref<Node>, partnerCount> lamps;
  /// Whose figure was tapped, by his place.
  Signal<int> touched;

  /// Those of the deck in use; a place may stay empty.
  void Initialize();
  /// He isn't interrupted.
  void ShowOff(int place);

  void Wire(Wires& w) override;

 protected:
  void Awake() override;
};

}  // namespace Zeph
