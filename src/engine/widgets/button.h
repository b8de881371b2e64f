#pragma once

#include "engine/widgets/styled_control.h"

namespace engine {

/// <button style="primary" text="はじめる" at="bottom 0 120"/>
class Button : public StyledControl, public ClickListener {
 public:
  /// After a tap that counted.
  Signal<> clicked;

  void OnPointerClick(const PointerEvent& event) override;

 protected:
  const char* Kind() const override { return "button"; }
};

}  // namespace engine
