#pragma once

#include <array>

#include "core/engine.h"
#include "engine/base/geometry.h"
#include "engine/base/signal.h"
#include "engine/scene/component.h"
#include "engine/scene/input.h"

namespace Zeph::Home {

/// The movement with which a finger left the screen.
struct Flick {
  float angle = 0;     // degrees from the right, counterclockwise
  float distance = 0;  // in one frame
};

/// Tells when a drag over its node ends in full swing.
class HomeEventOnFlick : public Component, public DragListener {
 public:
  Signal<Flick> eventOnFlick;

  void OnBeginDrag(const PointerEvent&) override {}
  void OnDrag(const PointerEvent& event) override { deltaDrag = deltaDrag + event.delta; }
  void OnEndDrag(const PointerEvent& event) override;

 protected:
  void Update() override;

 private:
  static constexpr size_t SAVE_FRAME = 3;

  std::array<Vec2, SAVE_FRAME> deltaSave;  // of the last frames, the newest first
  Vec2 deltaDrag;                          // of the present one: a mouse reports several movements
};

}  // namespace Zeph::Home
