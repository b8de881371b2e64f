#pragma once

#include "core/engine.h"
#include "net/connect_container.h"

/// What purchases have in common, whatever is bought.
namespace Zeph::Shop {

/// What is bought comes with the answer. What nobody answers changes nothing, and the player is told.
void Send(ConnectContainer request, Action bought = {});
/// There are too few stones for something.
void ShortageStone();
/// The player doesn't want it after all.
void TellCancelled();

}  // namespace Zeph::Shop
