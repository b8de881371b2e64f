#pragma once

#include <string_view>

#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"

namespace Zeph::CommonLibrary {

/// A new copy of a layout, and its T; none when it has none. It stands where it would without its parent.
template <class T>
T* TemplateInstantiate(engine::Node* parent, std::string_view path) {
  engine::Node* made = engine::App::Get().templates.Instantiate(path, nullptr);
  if (made && parent) made->SetParent(parent, engine::Keep::World);
  return made ? made->Get<T>() : nullptr;
}

}  // namespace Zeph::CommonLibrary
