#pragma once

#include "engine/scene/input.h"
#include "engine/scene/node.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "tests/support/running_game.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/simple_dialog.h"

/// The dialogs and their layers, without the rest of the game.
class DialogFixture : public RunningGame {
 protected:
  DialogFixture() { app.templates.Instantiate("Dialog/Layers"); }

  static Zeph::DialogManager& Dialogs() { return *Zeph::DialogManager::Instance(); }

  void Tap(const engine::Node& node) {
    const engine::Vec2 middle = node.WorldBounds().Middle();
    app.input.PointerDown(0, middle);
    app.input.PointerUp(0, middle);
    Frames(1);
  }

  void PressBack() {
    app.input.BackKey();
    Frames(1);
  }
};
