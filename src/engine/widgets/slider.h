#pragma once

#include "engine/widgets/styled_control.h"

namespace engine {

/// A knob on a track. The style may put a name before it and a number behind it.
class Slider : public StyledControl, public DragListener {
 public:
  /// After each change, whoever made it.
  Signal<float> changed;

  float Value() const { return value; }
  void SetValue(float next);
  void SetRange(float from, float to);
  /// Only whole multiples of it above the minimum; 0: any value.
  void SetStep(float next);

  void OnPointerDown(const PointerEvent& event) override;
  bool FollowsAtOnce() const override { return true; }
  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent&) override {}

  /// Reads what a layout says: min, max, step, value, and what any styled control takes.
  void Build(ElementBuild& build);

 protected:
  void Show(State next) override;
  const char* Kind() const override { return "slider"; }
  void DressParts(const Look& look) override;

 private:
  /// How far along its track, from 0 to 1.
  float Share() const;
  float ShareAt(Vec2 position) const;
  void SetShare(float share);
  void ShowValue();

  float minimum = 0, maximum = 1, step = 0, value = 0;
  float fullNumber = 0;  // what is written for a full track; 0: nothing
  Ref<Node> track;
  Ref<Image> fill;
  Ref<Image> knob;
  PressMotion grip;
  float held = 0;  // from the knob's middle to the finger
};

}  // namespace engine
