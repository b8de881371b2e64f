#pragma once

#include <utility>
#include <vector>

#include "core/engine.h"
#include "engine/base/signal.h"
#include "engine/scene/component.h"
#include "engine/scene/input.h"
#include "engine/scene/tween.h"

namespace Zeph::Partner {

/// A view in which a picture is moved with one finger and zoomed with two; a mouse wheel stands in for those. Two
/// fingers may take it further than it may rest: it eases back.
class CharDetailZoomScaler : public Component,
                             public PressListener,
                             public DragListener,
                             public ClickListener,
                             public WheelListener {
 public:
  struct RangeClass {
    float min, max;
  };
  RangeClass RangeScale{0.6f, 5}, RangeLimitedScale{1, 4};
  double TweenSecond = 0.2;

  /// What is moved and scaled.
  Ref<Node> wrapper;
  /// A touch that neither moved nor zoomed.
  Signal<> tapped;
  /// The picture has become larger or smaller.
  Signal<> zoomed;

  float Scale() const { return scale; }
  /// Takes the size of a new picture and shows it unzoomed, in the middle.
  void ResetScale(Vec2 size);
  /// It has another size now, and stays zoomed as it is.
  void Resize(Vec2 size);

  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;
  void OnBeginDrag(const PointerEvent&) override { isTap = false; }
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent&) override {}
  void OnPointerClick(const PointerEvent&) override;
  void OnWheel(float notches) override;

  void Wire(Wires& w) override;

 protected:
  void OnDisable() override;

 private:
  bool IsPinch() const { return fingers.size() > 1; }
  float Distance() const;
  Vec2 Middle() const;
  /// Zooms around a point, which stays where it is as far as the picture's edges allow.
  void SetNewScale(float next, Vec2 point);
  /// Eases back to where the picture may rest.
  void TweenLimitedScale();
  void Move(Vec2 way);

  std::vector<std::pair<int, Vec2>> fingers;
  float distancePerScale = 1;
  float scale = 1;
  Vec2 picture;
  bool isTap = false;
  Tween ease;
};

}  // namespace Zeph::Partner
