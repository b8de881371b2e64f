#pragma once

#include <map>
#include <memory>
#include <string>
#include <variant>

#include "engine/base/geometry.h"

namespace engine {

class Texture;

/// How a graphic is drawn when plain drawing isn't enough: a kind of drawing and its named values.
class Material {
 public:
  using Value = std::variant<float, int, Vec4, Color, std::shared_ptr<Texture>>;

  explicit Material(std::string drawingKind);

  /// "mask", "hole", "overlay": the name of its shader.
  const std::string kind;

  /// Marks the frame as changed when the value differs.
  void Set(const std::string& name, Value value);
  template <class T>
  T Get(const std::string& name, T missing = {}) const {
    const auto found = values.find(name);
    const T* value = found == values.end() ? nullptr : std::get_if<T>(&found->second);
    return value ? *value : missing;
  }
  /// A number that is unique to this material and changes with its values.
  size_t Look() const { return look; }

 private:
  std::map<std::string, Value> values;
  size_t look;
};

}  // namespace engine
