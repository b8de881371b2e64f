#pragma once

#include "core/engine.h"

/// The game's start where its publisher's library is there: the account may have come from another device, and the
/// keyword filter gets ready before the game does.
namespace Zeph::GameLibStart {

/// The first step; each begins the next. Ready is run when the game may begin.
void DeviceChanged(const Action& ready);

}  // namespace Zeph::GameLibStart
