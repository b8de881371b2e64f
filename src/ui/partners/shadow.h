#pragma once

#include "core/engine.h"

namespace engine {
class Graphic;
}

namespace Zeph {

/// Whom the player hasn't met is a shape without a face, in the one dark that the game has.
void ShowShadow(Graphic& person, bool isShadow);

}  // namespace Zeph
