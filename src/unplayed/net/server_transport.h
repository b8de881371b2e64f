#pragma once

#include <chrono>
#include <memory>

#include "core/config/game_config.h"
#include "core/engine.h"

namespace Zeph {

class AccessContainer;

/// Carries requests to a server and tells the player what went wrong there. A resource that the device lacks comes
/// from there, too, and is kept. An edition with a server starts it so, once the system scene is there:
///
///   ServerTransport::Start();
namespace ServerTransport {

void Start();

/// How long nothing may come before a request is tried again.
inline std::chrono::milliseconds patience = std::chrono::seconds(GameConfig::TIME_OUT);

/// The way of one request: a resource is looked for on the device first.
Routine Carry(std::shared_ptr<AccessContainer> worker);

}  // namespace ServerTransport
}  // namespace Zeph
