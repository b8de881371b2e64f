/*
 * Joins four pointer events into one pressed state and runs a callback only when that state flips.
 */
#include "ui/input/main_event_on_pressed.h"

#include "engine/scene/template.h"

namespace Zeph {
namespace {

const Kind<MainEventOnPressed> kind("MainEventOnPressed");

}  // namespace

void MainEventOnPressed::setCallback(Action onPressed, Action onPulled) {
  eventOnPressed = std::move(onPressed);
  eventOnPulled = std::move(onPulled);
}

void MainEventOnPressed::Change(bool& fact, bool next) {
  fact = next;
  // Sliding off while down ends the press, and sliding back on starts it again.
  if (isPressed == (isEnter && isDown)) return;
  isPressed = !isPressed;
  Run(isPressed ? eventOnPressed : eventOnPulled);
}

}  // namespace Zeph
