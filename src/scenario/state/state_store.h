#pragma once

#include <deque>
#include <functional>
#include <optional>
#include <utility>

#include "engine/base/signal.h"

namespace Zeph::Novel {

/// One state, changed by actions alone. A new subscriber hears the present state at once. What is dispatched while
/// subscribers are being told waits until all of them know: nobody hears of a later state before an earlier one.
template <class State, class Action>
class StateStore {
 public:
  /// What an action makes of the state; none when nothing changes, and then nobody is told.
  using Reducer = std::function<std::optional<State>(const State&, const Action&)>;

  StateStore(State initial, Reducer reducer) : state(std::move(initial)), reduce(std::move(reducer)) {}

  const State& GetState() const { return state; }

  void Dispatch(Action action) {
    waiting.push_back(std::move(action));
    if (std::exchange(isTelling, true)) return;
    while (!waiting.empty()) {
      const Action next = std::move(waiting.front());
      waiting.pop_front();
      engine::Attempt("A reducer", [&] {
        auto made = reduce(state, next);
        if (!made) return;
        state = std::move(*made);
        changed.Emit(state);
      });
    }
    isTelling = false;
  }

  engine::Subscription Subscribe(const engine::Object& owner, std::function<void(const State&)> action) {
    const auto subscription = changed.Subscribe(owner, action);
    engine::Attempt(owner, "subscriber", [&] { action(state); });
    return subscription;
  }

 private:
  State state;
  Reducer reduce;
  engine::Signal<State> changed;
  std::deque<Action> waiting;
  bool isTelling = false;
};

}  // namespace Zeph::Novel
