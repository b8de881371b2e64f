#pragma once

#include <string>

#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class LayeredFigure;
}

namespace Zeph::Novel {

/// A person of the older kind, who has an object for each expression ("Base", "smile") and one for his "Eyes". It
/// lies below an empty LayeredFigure, and looks as that one is told to: so stories and pages direct him like
/// anybody else.
class OlderFigure : public Component {
 public:
  /// An expression that he doesn't have is the calm one.
  void ChangeFace(const std::string& type);

 protected:
  void Awake() override;
  void LateUpdate() override;

 private:
  Ref<LayeredFigure> figure;
  std::string shown;
};

}  // namespace Zeph::Novel
