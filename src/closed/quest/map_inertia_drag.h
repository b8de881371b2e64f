#pragma once

#include "core/engine.h"
#include "engine/base/geometry.h"
#include "engine/scene/component.h"
#include "engine/scene/input.h"

namespace Zeph::Quest::Map {

/// A surface that is larger than the screen. A finger pulls it a little way from its middle; flicked, it glides
/// much further, and a touch stops it.
class MapInertiaDrag : public Component, public DragListener, public PressListener {
 public:
  // How far from the middle, across and down.
  static constexpr Vec2 dragReach{50, 85};
  static constexpr Vec2 glideReach{580, 400};

  /// Jumps there, but no further than it could glide.
  void SetPlace(Vec2 place);

  void OnPointerDown(const PointerEvent&) override { speed = {}; }
  void OnPointerUp(const PointerEvent&) override {}
  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;

 protected:
  void Update() override;

 private:
  Vec2 begunAt;  // its place when the finger began to pull
  double begun = 0;
  Vec2 speed;  // units a second
};

}  // namespace Zeph::Quest::Map
