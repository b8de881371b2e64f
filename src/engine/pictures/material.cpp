/*
 * Hands out numbers by which a material's look can be compared: setting an equal value keeps the
 * number, a different one replaces it.
 */
#include "engine/pictures/material.h"

#include "engine/app.h"

namespace engine {
namespace {

size_t NewLook() {
  static size_t last = 0;
  return ++last;
}

}  // namespace

Material::Material(std::string drawingKind) : kind(std::move(drawingKind)), look(NewLook()) {}

void Material::Set(const std::string& name, Value value) {
  const auto found = values.find(name);
  // The variant compares type and value, so int 1 replaces float 1.
  if (found != values.end() && found->second == value) return;
  values.insert_or_assign(name, std::move(value));
  look = NewLook();
  if (App::IsThere()) App::Get().Redraw();
}

}  // namespace engine
