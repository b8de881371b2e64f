#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"

namespace Zeph {

/// Says why the game can't begin. Its button, or the back key, ends it.
class ClosingNotice : public Component {
 protected:
  void Awake() override;
  void Update() override;
};

}  // namespace Zeph
