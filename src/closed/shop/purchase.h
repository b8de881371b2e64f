#pragma once

#include "core/engine.h"
#include "net/connect_container.h"

/// What all purchases have in common.
namespace Zeph::Shop {

/// What is bought comes with the answer. What nobody answers changes nothing, and the player is told.
void Send(ConnectContainer request, Action bought = {}, Action failed = {});
/// Tells the player that he has too few stones for something.
void TellShortageStone();
/// Tells the player that the purchase was cancelled.
void TellCancelled();

}  // namespace Zeph::Shop
