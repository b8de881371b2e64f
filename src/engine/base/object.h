#pragma once

#include <memory>
#include <type_traits>
#include <typeinfo>
#include <utility>

namespace engine {

/// Something that can be gone: a page is destroyed while a picture for it is still loading.
/// Nobody keeps a raw pointer to one past the current call; a Ref answers "gone" instead.
class Object {
 public:
  Object();
  Object(const Object&) = delete;
  Object& operator=(const Object&) = delete;
  virtual ~Object();

  bool IsGone() const { return !*life; }

 protected:
  /// From here on every Ref answers "gone"; the memory may live a little longer.
  void Vanish() { *life = false; }

 private:
  std::shared_ptr<bool> life;

  template <class T>
  friend class Ref;
};

/// Throws for a Ref that is used although its object is gone, or was never there.
[[noreturn]] void ThrowMissing(const std::type_info& pointer, bool wasThere);

/// A pointer that knows when its object is gone. T may also be an interface of an Object. Ask with Get() or
/// `if (ref)`: who goes on without asking ends the present step, and the log says so.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* target) : object(target) {
    if (target) life = AsObject(target)->life;
  }
  Ref(T& target) : Ref(&target) {}
  template <class U>
    requires std::is_convertible_v<U*, T*>
  Ref(const Ref<U>& other) : object(other.object), life(other.life) {}

  T* Get() const { return life && *life ? object : nullptr; }
  T* operator->() const { return &**this; }
  T& operator*() const {
    T* target = Get();
    if (!target) ThrowMissing(typeid(T*), life != nullptr);
    return *target;
  }
  explicit operator bool() const { return Get() != nullptr; }
  /// The Ref was set, but its object is gone by now. An empty Ref isn't lost.
  bool IsLost() const { return life && !*life; }

  friend bool operator==(const Ref& a, const Ref& b) { return a.Get() == b.Get(); }
  friend bool operator==(const Ref& a, const T* b) { return a.Get() == b; }
  friend bool operator==(const Ref& a, std::nullptr_t) { return a.Get() == nullptr; }

 private:
  static const Object* AsObject(T* target) {
    if constexpr (std::is_base_of_v<Object, std::remove_cv_t<T>>) {
      return target;
    } else {
      return dynamic_cast<const Object*>(target);
    }
  }

  T* object = nullptr;
  std::shared_ptr<bool> life;

  template <class U>
  friend class Ref;
};

/// A step for later, which isn't taken once its owner is gone:
///
///   files.Load(name, WhileThere(*this, [this](const std::string& text) { Show(text); }));
template <class Step>
auto WhileThere(const Object& owner, Step step) {
  return [owner = Ref(&owner), step = std::move(step)]<class... Args>(Args&&... args)
    requires std::is_invocable_v<const Step&, Args...>
  {
    if (owner) step(std::forward<Args>(args)...);
  };
}

}  // namespace engine
