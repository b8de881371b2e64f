#pragma once

#include <any>
#include <functional>

#include "engine/base/object.h"
#include "engine/base/routine.h"
#include "engine/base/signal.h"

/// Everything of this game. Names of the engine need no prefix here.
namespace Zeph {

using namespace engine;

using Action = std::function<void()>;

/// Runs an action, or does nothing when there is none.
template <class... Args>
void Run(const std::function<void(Args...)>& action, Args... args) {
  if (action) action(args...);
}

}  // namespace Zeph
