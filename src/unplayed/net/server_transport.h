#pragma once

#include <chrono>
#include <memory>

#include "core/config/game_config.h"
#include "core/engine.h"

namespace Zeph {

class AccessContainer;

/// Carries requests to a server and tells the player what went wrong there. An edition with a server starts it so:
///
///   NetWorkController::Instance()->transport = ServerTransport::Carry;
namespace ServerTransport {

/// How long nothing may come before a request is tried again.
inline std::chrono::milliseconds patience = std::chrono::seconds(GameConfig::TIME_OUT);

Routine Carry(std::shared_ptr<AccessContainer> worker);

}  // namespace ServerTransport
}  // namespace Zeph
