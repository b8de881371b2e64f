#pragma once

#include <functional>
#include <memory>
#include <utility>
#include <vector>

#include "engine/base/log.h"
#include "engine/base/object.h"

namespace engine {

/// What a subscriber can end before its owner does. Copies end the same subscription.
class Subscription {
 public:
  Subscription() = default;
  static Subscription Make() {
    Subscription made;
    made.live = std::make_shared<bool>(true);
    return made;
  }

  void End() const {
    if (live) *live = false;
  }
  bool IsLive() const { return live && *live; }

 private:
  std::shared_ptr<bool> live;
};

/// Tells its subscribers what happens, in the order in which they came, and keeps nothing for later ones.
/// A subscription ends with its owner.
template <class... Args>
class Signal {
 public:
  using Action = std::function<void(Args...)>;

  Subscription Subscribe(const Object& owner, Action action) const {
    if (slots->depth == 0) RemoveEnded(*slots);
    slots->list.push_back(std::make_shared<Slot>(Slot{&owner, Subscription::Make(), std::move(action)}));
    return slots->list.back()->subscription;
  }

  void Emit(Args... args) const {
    const auto held = slots;  // a subscriber may destroy the signal
    ++held->depth;
    const size_t count = held->list.size();
    for (size_t i = 0; i < count; ++i) {
      const auto slot = held->list[i];
      if (slot->IsLive()) Attempt(*slot->owner, "subscriber", [&] { slot->action(args...); });
    }
    if (--held->depth == 0) RemoveEnded(*held);
  }

 private:
  struct Slot {
    Ref<const Object> owner;
    Subscription subscription;
    Action action;
    bool IsLive() const { return subscription.IsLive() && owner; }
  };
  struct Slots {
    std::vector<std::shared_ptr<Slot>> list;
    int depth = 0;
  };

  static void RemoveEnded(Slots& slots) {
    std::erase_if(slots.list, [](const auto& slot) { return !slot->IsLive(); });
  }

  std::shared_ptr<Slots> slots = std::make_shared<Slots>();
};

// Nearly every file has one.
extern template class Signal<>;

/// A value that can be watched: a new subscriber hears the current value at once, then each change.
template <class T>
class Property {
 public:
  Property() = default;
  explicit Property(T initial) : value(std::make_shared<T>(std::move(initial))) {}

  const T& Get() const { return *value; }

  void Set(T next) {
    if (next == *value) return;
    *value = next;
    changed.Emit(std::move(next));
  }

  Subscription Subscribe(const Object& owner, std::function<void(T)> action) const {
    // When a subscriber sets it again, those after him hear the newer value only.
    const auto hear = [action, current = value](T told) {
      if (told == *current) action(std::move(told));
    };
    const Subscription subscription = changed.Subscribe(owner, hear);
    Attempt(owner, "subscriber", [&] { action(*value); });
    return subscription;
  }

 private:
  std::shared_ptr<T> value = std::make_shared<T>();
  Signal<T> changed;
};

/// Something that can be listened to, seen through filters. A copy is cheap and listens to the same source.
template <class... Args>
class Stream {
 public:
  using Action = std::function<void(Args...)>;
  using Source = std::function<Subscription(const Object&, Action)>;

  Stream() : Stream(Signal<Args...>()) {}
  explicit Stream(Source from) : source(std::move(from)) {}
  Stream(const Signal<Args...>& signal)
      : source(
            [signal](const Object& owner, Action action) { return signal.Subscribe(owner, std::move(action)); }) {}

  Subscription Subscribe(const Object& owner, Action action) const { return source(owner, std::move(action)); }

  Stream Where(std::function<bool(Args...)> passes) const {
    return Stream([from = source, passes = std::move(passes)](const Object& owner, Action action) {
      return from(owner, [passes, action = std::move(action)](Args... args) {
        if (passes(args...)) action(args...);
      });
    });
  }

  /// After one has passed, the others are dropped until this much game time is over; each subscriber counts alone.
  Stream ThrottleFirst(double seconds) const;

 private:
  Source source;
};

/// Seconds of game time since the game started.
double GameTime();

template <class... Args>
Stream<Args...> Stream<Args...>::ThrottleFirst(double seconds) const {
  return Stream([from = source, seconds](const Object& owner, Action action) {
    return from(owner, [seconds, open = -1.0, action = std::move(action)](Args... args) mutable {
      if (GameTime() < open) return;
      open = GameTime() + seconds;
      action(args...);
    });
  });
}

}  // namespace engine
