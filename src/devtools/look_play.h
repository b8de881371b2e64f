#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"

namespace Zeph {

/// For developers: flies after the pointer. The space bar holds it, and lets it go again.
class LookPlay : public Component {
 public:
  /// Each frame it goes a fifth of the way that is left.
  static constexpr float speed = 5;

 protected:
  void Update() override;

 private:
  bool isUpdate = true;
};

}  // namespace Zeph
