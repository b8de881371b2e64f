#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"
#include "engine/scene/input.h"

namespace Zeph {

/// Tells when a finger begins and ends to press its node: it is down, and on it.
class MainEventOnPressed : public Component, public PressListener, public HoverListener {
 public:
  void setCallback(Action onPressed, Action onPulled);

  void OnPointerDown(const PointerEvent&) override { Change(isDown, true); }
  void OnPointerUp(const PointerEvent&) override { Change(isDown, false); }
  void OnPointerEnter(const PointerEvent&) override { Change(isEnter, true); }
  void OnPointerExit(const PointerEvent&) override { Change(isEnter, false); }

 private:
  void Change(bool& fact, bool next);

  Action eventOnPressed, eventOnPulled;
  bool isEnter = false, isDown = false, isPressed = false;
};

}  // namespace Zeph
