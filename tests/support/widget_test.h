#pragma once

#include "engine/scene/scene.h"
#include "tests/support/running_app.h"
#include "tests/support/shipped_package.h"

/// A running engine with the game's package, and nothing on the screen.
class WidgetTest : public RunningApp {
 protected:
  WidgetTest() : RunningApp(ShippedPackage()), root(app.scenes.Active().Root()) {}

  engine::Node& root;
};
