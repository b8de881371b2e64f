#pragma once

#include <vector>

#include "core/engine.h"
#include "engine/pictures/sprite.h"
#include "engine/scene/component.h"

namespace engine {
class Image;
}

namespace Zeph::Partner {

class CharDetailZoomScaler;

/// How large a still is shown. Usually it covers the screen and is cropped; the full view shows all of it.
struct StillFit {
  Vec2 still, canvas;

  bool IsOblong() const { return still.x > still.y; }
  float Scale(bool isFullScreen, bool isSideways) const;
  /// Whether the full view shows more of it.
  bool IsCropped(bool isSideways) const { return Scale(true, isSideways) < 0.99f; }
  /// Its size on the screen.
  Vec2 Size(bool isFullScreen, bool isSideways) const;
};

/// Shows a still with all its versions: cropped or whole, upright or turned, zoomed.
class StillDetailButtonManager : public Component {
 public:
  Ref<Image> imgStill;
  /// Turns with the still.
  Ref<Node> content;
  Ref<CharDetailZoomScaler> scaler;

  /// Shows the versions that could be read, and answers whether there are any.
  bool InitContent(std::vector<SpriteRef> versions);
  bool CheckOblong() const { return fit.IsOblong(); }
  bool IsFullScreen() const { return isFullScreen; }
  /// Whether the full view would change anything. It doesn't for a still that fits the screen, until the player
  /// zooms in.
  bool HasFullView() const;

  /// Shows the next version; the first one follows the last.
  void FuncDifference();
  void FuncFullScreen();
  void FuncSwitch();

  void Wire(Wires& w) override;

 private:
  /// Again, whenever the screen has another size.
  void Measure(Vec2 picture);
  void Arrange(bool isTween);

  std::vector<SpriteRef> stillArray;
  size_t stillIndex = 0;
  StillFit fit;
  bool isFullScreen = false, isSideways = false;
};

}  // namespace Zeph::Partner
