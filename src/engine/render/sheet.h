#pragma once

#include "engine/render/brush.h"
#include "engine/render/damage.h"

namespace engine {

/// A texture to draw into.
class Canvas {
 public:
  Canvas() = default;
  ~Canvas();
  Canvas(const Canvas&) = delete;
  Canvas& operator=(const Canvas&) = delete;

  /// Answers whether it had to be made anew, and is empty.
  bool Fit(int pixelWidth, int pixelHeight);
  /// What is drawn from here on goes to it.
  void Use();
  /// Makes smaller and smaller pictures of what is there now, for who wants it blurred.
  void Shrink();
  unsigned Handle() const { return texture; }

 private:
  void Free();

  int width = 0, height = 0;
  unsigned texture = 0, frame = 0;
  bool isShrunk = false;
};

/// A picture that is being drawn. One is the screen; the others are shown on another sheet, and only redrawn where
/// they have changed.
struct Sheet {
  explicit Sheet(const View& view) : brush(view) {}

  Brush brush;
  Damage damage;
  Canvas canvas;  // the screen's stays empty
  bool isBlurred = false;
};

}  // namespace engine
