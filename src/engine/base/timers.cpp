#include "engine/base/timers.h"

namespace engine {

Subscription Timers::After(const Object& owner, double seconds, std::function<void()> action) {
  return Add(owner, seconds, 0, std::move(action));
}

Subscription Timers::Every(const Object& owner, double seconds, std::function<void()> action) {
  return Add(owner, seconds, seconds, std::move(action));
}

Subscription Timers::Add(const Object& owner, double seconds, double again, std::function<void()> action) {
  timers.push_back(std::make_shared<Timer>(Timer{&owner, Subscription::Make(), seconds, again, std::move(action)}));
  return timers.back()->subscription;
}

void Timers::Step(double seconds) {
  const size_t count = timers.size();
  for (size_t i = 0; i < count; ++i) {
    const auto timer = timers[i];
    if (!timer->subscription.IsLive() || !timer->owner) continue;
    timer->left -= seconds;
    if (timer->left > 1e-6) continue;
    if (timer->again > 0) {
      timer->left += timer->again;
    } else {
      timer->subscription.End();
    }
    Attempt(*timer->owner, "timer", timer->action);
  }
  std::erase_if(timers, [](const auto& timer) { return !timer->subscription.IsLive() || !timer->owner; });
}

}  // namespace engine
