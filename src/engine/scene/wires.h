#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/geometry.h"
#include "engine/base/object.h"
#include "engine/pictures/sprite.h"
#include "engine/scene/attributes.h"
#include "engine/scene/node.h"

namespace engine {

/// Connects a component that a layout has placed: references to the nodes of the same name below it, and settings
/// to the attributes of its own element.
///
///   void Balloon::Wire(Wires& w) { w(paper, "paper")(txtMessage, "txtMessage").Set(widest, "widest"); }
class Wires {
 public:
  Wires(Component& wired, const Attributes& given) : component(wired), attributes(given) {}

  /// A reference that finds nothing is one log line.
  template <class T>
  Wires& operator()(Ref<T>& slot, std::string_view name) {
    return Connect(slot, name, true);
  }
  /// The same for a reference that may be missing.
  template <class T>
  Wires& Optional(Ref<T>& slot, std::string_view name) {
    return Connect(slot, name, false);
  }
  /// All nodes of this name, in drawing order; at least one.
  template <class T>
  Wires& operator()(std::vector<Ref<T>>& slots, std::string_view name) {
    slots.clear();
    for (Node* found : FindAll(name)) {
      if (T* part = PartOf<T>(*found)) slots.emplace_back(part);
    }
    if (slots.empty()) Miss(name);
    return *this;
  }

  /// Keeps the value that the field has when the layout doesn't set it.
  Wires& Set(bool& field, const char* name);
  Wires& Set(int& field, const char* name);
  Wires& Set(float& field, const char* name);
  Wires& Set(std::string& field, const char* name);
  Wires& Set(Vec2& field, const char* name);
  Wires& Set(Vec3& field, const char* name);
  Wires& Set(Color& field, const char* name);
  Wires& Set(SpriteRef& field, const char* name);
  /// Each word of the attribute switches its own field on: chrome="header title". The others are off.
  Wires& Set(const std::vector<std::pair<const char*, bool*>>& fields, const char* name);

 private:
  template <class T>
  static T* PartOf(Node& found) {
    if constexpr (std::is_same_v<T, Node>) {
      return &found;
    } else {
      return found.Get<T>();
    }
  }
  template <class T>
  Wires& Connect(Ref<T>& slot, std::string_view name, bool isNeeded) {
    for (Node* found : FindNearestFirst(name)) {
      if (T* part = PartOf<T>(*found)) {
        slot = part;
        return *this;
      }
    }
    if (isNeeded) Miss(name);
    return *this;
  }
  /// All nodes of this name, those nearest to the top of the tree first.
  std::vector<Node*> FindNearestFirst(std::string_view name) const;
  std::vector<Node*> FindAll(std::string_view name) const;
  void Miss(std::string_view name) const;

  Component& component;
  const Attributes& attributes;
};

}  // namespace engine
