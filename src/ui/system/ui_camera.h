#pragma once

#include "engine/scene/component.h"

namespace Zeph {

/// Marks the camera of the interface.
class UICamera : public engine::Component {};

}  // namespace Zeph
