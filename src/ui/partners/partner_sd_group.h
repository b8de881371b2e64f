#pragma once

#include <array>

#include "core/engine.h"
#include "engine/base/signal.h"
#include "engine/scene/component.h"

namespace engine {
class Button;
}

namespace Zeph {

/// The small figures of the partners on duty. A tapped one shows what only he can do.
class PartnerSDGroup : public Component {
 public:
  static constexpr int partnerCount = 5;

  /// The button of each place, which holds the figure.
  std::array<Ref<Button>, partnerCount> btnSDs;
  /// A lamp for each empty place.
  std::array<Ref<Node>, partnerCount> lamps;
  /// Tells the place of a tapped figure.
  Signal<int> touched;

  /// Shows the partners of the deck in use; places may stay empty.
  void Initialize();
  /// Lets a figure show what only he can do, unless he is doing it already.
  void ShowOff(int place);

  void Wire(Wires& w) override;

 protected:
  void Awake() override;
};

}  // namespace Zeph
