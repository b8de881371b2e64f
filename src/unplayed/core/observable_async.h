#pragma once

#include <functional>

#include "engine/base/signal.h"

namespace Zeph::ObservableAsync {

/// Each subscriber has the work done anew, inside its subscription, and hears the one result.
template <class T>
engine::Stream<T> Create(std::function<T()> backGround) {
  return engine::Stream<T>([backGround](const engine::Object& owner, typename engine::Stream<T>::Action action) {
    engine::Attempt(owner, "subscriber", [&] { action(backGround()); });
    return engine::Subscription();
  });
}

}  // namespace Zeph::ObservableAsync
