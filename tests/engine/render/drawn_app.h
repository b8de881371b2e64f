/*
 * Draws an app into memory and gives its pixels to tests as hex text. A test builds its scene with
 * Rectangle and Flat, calls Draw, then asks At for single pixels. At reads the copy that the last
 * Draw made, so a later change to the scene stays unseen until Draw is called again.
 */
#pragma once

#include <cmath>
#include <cstdio>

#include "engine/pictures/texture.h"
#include "engine/scene/scene.h"
#include "engine/scene/style.h"
#include "engine/widgets/image.h"
#include "engine/window/offscreen.h"
#include "tests/support/running_app.h"

/// A game whose picture can be read. At 640 x 1136 pixels a unit is a pixel; places here count from the top left.
class DrawnApp : public RunningApp {
 protected:
  engine::Node& Rectangle(engine::Node& parent, float left, float top, float width, float height) {
    engine::Node& node = parent.AddChild();
    // Anchors and pivot are all the top left corner. The game's y grows upwards, so a distance
    // from the top is negated.
    node.SetPlacement({{0, 1}, {0, 1}, {0, 1}, {left, -top}, {width, height}});
    return node;
  }
  engine::Image& Flat(engine::Node& parent, float left, float top, float width, float height, engine::Color color) {
    auto& image = Rectangle(parent, left, top, width, height).Add<engine::Image>();
    image.SetColor(color);
    return image;
  }

  void Draw() {
    screen.Draw();
    pixels = screen.Read();
  }
  /// "ff0000"
  static std::string Hex(int r, int g, int b) {
    char text[8];
    // The masks hold each part to two digits, so six digits and the closing zero fit.
    std::snprintf(text, sizeof text, "%02x%02x%02x", r & 255, g & 255, b & 255);
    return text;
  }
  std::string At(int x, int y) const {
    // Rows are 640 pixels of four bytes, top row first; alpha isn't compared. In a wider picture
    // this finds the right pixel in row 0 only.
    const uint8_t* pixel = &pixels[(static_cast<size_t>(y) * 640 + static_cast<size_t>(x)) * 4];
    return Hex(pixel[0], pixel[1], pixel[2]);
  }
  /// What one sees where nothing lies: the game's own black.
  std::string Ground() const {
    const engine::Color black = app.styles.ColorNamed("#000000");
    const auto byte = [](float part) { return static_cast<int>(std::lround(part * 255)); };
    return Hex(byte(black.r), byte(black.g), byte(black.b));
  }

  using RunningApp::RunningApp;

  engine::Offscreen screen{app, 640, 1136};
  engine::Node& root = app.scenes.Active().Root();
  std::vector<uint8_t> pixels;
};

inline constexpr engine::Color red{1, 0, 0, 1}, green{0, 1, 0, 1}, blue{0, 0, 1, 1};
