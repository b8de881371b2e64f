#pragma once

#include <vector>

#include "core/engine.h"
#include "engine/render/sprite.h"
#include "engine/scene/component.h"

namespace engine {
class Image;
}

namespace Zeph::Partner {

class CharDetailZoomScaler;

/// How large a still is shown. As it is, it covers the screen; in the full view one sees the whole of it.
struct StillFit {
  Vec2 still, canvas;

  bool IsOblong() const { return still.x > still.y; }
  float Scale(bool isFullScreen, bool isSideways) const;
  /// Whether the full view shows more of it.
  bool IsCropped(bool isSideways) const { return Scale(true, isSideways) < 0.99f; }
  /// As it lies on the screen.
  Vec2 Size(bool isFullScreen, bool isSideways) const;
};

/// The still itself, with all its versions: whole or close, upright or turned.
class StillDetailButtonManager : public Component {
 public:
  Ref<Image> imgStill;
  /// Turns with the still.
  Ref<Node> content;
  Ref<CharDetailZoomScaler> scaler;

  /// Its versions have come; one that is none can't be seen. Answers whether there is anything to see.
  bool InitContent(std::vector<SpriteRef> versions);
  bool CheckOblong() const { return fit.IsOblong(); }
  bool IsFullScreen() const { return isFullScreen; }
  /// Whether the full view would change anything. A still that fits the screen is whole until one comes closer.
  bool HasFullView() const;

  /// The next version, around to the first.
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
