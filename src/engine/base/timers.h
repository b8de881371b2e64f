#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "engine/base/object.h"
#include "engine/base/signal.h"

namespace engine {

/// Actions after a time of game time, on behalf of an owner: when it is gone, they don't happen.
class Timers {
 public:
  Subscription After(const Object& owner, double seconds, std::function<void()> action);
  Subscription Every(const Object& owner, double seconds, std::function<void()> action);
  void Step(double seconds);

 private:
  struct Timer {
    Ref<const Object> owner;
    Subscription subscription;
    double left;
    double again;  // 0: once
    std::function<void()> action;
  };
  Subscription Add(const Object& owner, double seconds, double again, std::function<void()> action);

  std::vector<std::shared_ptr<Timer>> timers;
};

}  // namespace engine
