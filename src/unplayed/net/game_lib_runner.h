#pragma once

#include <memory>

#include "core/engine.h"

namespace Zeph {

class AccessContainer;

/// Has the game library do an operation, waits for its answer and tells the player of its errors.
Routine GameLib(std::shared_ptr<AccessContainer> worker);

/// Everything that the player has, for a start from the beginning.
void DeleteAllUserData();

}  // namespace Zeph
