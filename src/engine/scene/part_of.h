#pragma once

#include <string_view>
#include <type_traits>
#include <typeinfo>

#include "engine/scene/node.h"

namespace engine {

/// Tells which node lacks what.
[[noreturn]] void ThrowLack(const Node& node, std::string_view name, const std::type_info& part);

/// What a layout has to have: a component of this node, or of the one with this name below it. Where it lacks that,
/// the present step ends, and the log says so.
template <class T>
T& PartOf(Node& node, std::string_view name = {}) {
  Node* holder = name.empty() ? &node : node.FindBelow(name);
  T* part = nullptr;
  if constexpr (std::is_same_v<T, Node>) {
    part = holder;
  } else if (holder) {
    part = holder->Get<T>();
  }
  if (!part) ThrowLack(node, name, typeid(T));
  return *part;
}

}  // namespace engine
