#pragma once

#include "core/engine.h"
#include "engine/widgets/slider.h"

namespace Zeph {

/// A slider that also tells when the finger has let go: <custom-slider style="volume" .../>
class CustomSlider : public Slider {
 public:
  void SetOnPointerUpCallback(Action callback) { onPointerUpCallback = std::move(callback); }

  void OnPointerUp(const PointerEvent& event) override;

 private:
  Action onPointerUpCallback;
};

}  // namespace Zeph
