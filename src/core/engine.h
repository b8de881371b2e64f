#pragma once

#include <any>
#include <functional>

#include "engine/base/object.h"
#include "engine/base/routine.h"
#include "engine/base/signal.h"

/// The game. It speaks the engine's words without a prefix.
namespace Zeph {

using namespace engine;

using Action = std::function<void()>;

/// Runs what may be missing.
template <class... Args>
void Run(const std::function<void(Args...)>& action, Args... args) {
  if (action) action(args...);
}

}  // namespace Zeph
