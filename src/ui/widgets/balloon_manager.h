#pragma once

#include <string>
#include <vector>

#include "core/engine.h"
#include "engine/scene/component.h"
#include "ui/widgets/balloon.h"

namespace Zeph {

/// A template with all kinds of balloons, of which one is shown.
class BalloonManager : public Component {
 public:
  /// By Balloon::Type.
  std::vector<Ref<Balloon>> balloons;

  /// A new balloon of that kind, below the parent or on top of the active scene. Whoever wants it gone destroys the
  /// manager's node, which is its parent.
  static Balloon* Create(Balloon::Type type, const std::string& message, Node* trParent = nullptr);

  void Wire(Wires& w) override;
};

}  // namespace Zeph
