/*
 * Finds parts and dialogs by type for the menu tests, and presses controls through the pointer
 * input, at their middle.
 */
#pragma once

#include "engine/scene/input.h"
#include "tests/startup/start_fixture.h"

/// A page of the menu, and fingers that press its buttons.
class MenuFixture : public StartFixture {
 protected:
  template <class T>
  T& Part() {
    T* part = app.scenes.FindFirst<T>(true);
    if (!part) throw std::runtime_error(Loaded() + " has no such part");
    return *part;
  }
  template <class T>
  T& Current() {
    // Throws std::bad_cast when another kind of dialog is up.
    return dynamic_cast<T&>(*Zeph::DialogManager::Instance()->Current());
  }
  void Tap(const engine::Component& control) {
    const engine::Vec2 middle = control.node->WorldBounds().Middle();
    app.input.PointerDown(0, middle);
    app.input.PointerUp(0, middle);
    Run(1);
  }
};
