/*
 * Checks two components that turn touches on a field into events of their own: one that tells
 * press and release, and one that hands on the pointer's steps as streams. Both tests write what
 * they hear into one string, so the order counts as much as the events themselves.
 */
#include "engine/widgets/button.h"
#include "engine/widgets/touch_field.h"
#include "tests/engine/widgets/touched_app.h"
#include "ui/input/main_event_on_pressed.h"
#include "ui/input/observable_click_handler.h"

using namespace Zeph;

namespace {

class PointerTest : public TouchedApp {
 protected:
  PointerTest() { field.Add<TouchField>(); }

  // It reaches 50 to each side of the centre, so a finger at a height of 100 is outside.
  Node& field = Put({0, 0}, {100, 100});
  std::string events;
};

TEST_F(PointerTest, AFingerPressesWhileItIsDownAndInside) {
  auto& press = field.Add<MainEventOnPressed>();
  press.setCallback([this] { events += "pressed "; }, [this] { events += "pulled "; });
  Down({0, 0});
  MoveTo({0, 100});
  MoveTo({0, 0});
  EXPECT_EQ(events, "pressed pulled pressed ");
  // Let go while it moves, without a drag, it mustn't stay pressed.
  app.input.PointerMove(0, {0, 3});
  Up();
  MoveTo({0, 100});
  MoveTo({0, 0});
  // Letting go has told one more "pulled". The moves after it come without a finger down and tell
  // nothing.
  EXPECT_EQ(events, "pressed pulled pressed pulled ");
}

TEST_F(PointerTest, TouchesAreToldOnlyWhileTheyMayClick) {
  auto& handler = field.Add<ObservableClickHandler>();
  const std::pair<Stream<PointerEvent>, const char*> streams[] = {{handler.ObservablePointerEnter(), "enter "},
                                                                  {handler.ObservablePointerDown(), "down "},
                                                                  {handler.ObservablePointerExit(), "exit "},
                                                                  {handler.ObservablePointerUp(), "up "},
                                                                  {handler.ObservablePointerClick(), "click "}};
  for (const auto& [stream, name] : streams) {
    // The name is copied under its own name because C++17 lambdas can't capture a structured
    // binding directly.
    stream.Subscribe(field, [this, name = name](const PointerEvent&) { events += name; });
  }
  // The closed handler goes first, since events is never emptied: it must still be "" before the
  // second round fills it.
  for (const bool canClick : {false, true}) {
    handler.CanClick = canClick;
    Tap({0, 0});
    EXPECT_EQ(events, canClick ? "enter down exit up click " : "");
  }
}

}  // namespace
