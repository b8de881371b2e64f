#include "ui/partners/shadow.h"

#include <memory>

#include "engine/app.h"
#include "engine/pictures/material.h"
#include "engine/scene/graphic.h"
#include "engine/scene/style.h"

namespace Zeph {

/// A dark tint would leave him his features.
void ShowShadow(Graphic& person, bool isShadow) {
  if (!isShadow) return person.SetMaterial(nullptr);
  auto dark = std::make_shared<Material>("overlay");
  dark->Set("_Color", App::Get().styles.ColorNamed("#000000"));
  person.SetMaterial(std::move(dark));
}

}  // namespace Zeph
