#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"

namespace Zeph {

/// The image beside it can't be seen as long as it has no picture.
class ImageAlphaController : public Component {
 protected:
  void Awake() override;
};

}  // namespace Zeph
