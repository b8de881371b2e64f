#pragma once

#include <string>

#include "engine/scene/input.h"
#include "engine/scene/scene.h"
#include "tests/support/running_app.h"

/// An engine with an empty screen, and a finger on it.
class TouchedApp : public RunningApp {
 protected:
  using RunningApp::RunningApp;

  /// A node with its middle there; the middle of the screen is (0, 0).
  engine::Node& Put(engine::Vec2 middle, engine::Vec2 size, std::string name = {}, engine::Node* parent = nullptr) {
    engine::Node& node = (parent ? *parent : app.scenes.Active().Root()).AddChild(std::move(name));
    node.SetPlacement({{0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 0.5f}, middle, size});
    return node;
  }

  void Down(engine::Vec2 at) {
    finger = at;
    app.input.PointerDown(0, at);
    app.Frame(frame);
  }
  /// In even steps, one a frame.
  void MoveTo(engine::Vec2 to, int frames = 1) {
    const engine::Vec2 from = finger;
    for (int i = 1; i <= frames; ++i) {
      finger = Lerp(from, to, static_cast<float>(i) / static_cast<float>(frames));
      app.input.PointerMove(0, finger);
      app.Frame(frame);
    }
  }
  void Up() {
    app.input.PointerUp(0, finger);
    app.Frame(frame);
  }
  void Tap(engine::Vec2 at) {
    finger = at;
    app.input.PointerDown(0, at);
    Up();
  }

  static constexpr double frame = 1.0 / 30;
  engine::Vec2 finger;
};
