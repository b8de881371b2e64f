#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/geometry.h"
#include "engine/base/object.h"

namespace engine {

class Camera;
class Graphic;
class Scenes;

/// A part of the picture that is drawn by itself first and then shown as a whole: faded, or with a camera's
/// effects.
struct Pane {
  std::shared_ptr<const Pane> within;  // none: the screen
  float alpha = 1;
  const Camera* camera = nullptr;  // the camera whose effects apply to it
};

/// One graphic of the present picture, with all that its ancestors set for it.
struct StackEntry {
  Ref<Graphic> graphic;
  float alpha = 1;
  bool isInteractable = true;
  bool catchesTouch = true;  // the graphic wants touches, and its groups let it have them
  Box clip;                  // in the view
  float cameraDepth = -1;
  const Camera* camera = nullptr;  // who looks at it; none: it lies in the view as it stands
  std::shared_ptr<const Pane> pane;

  /// Turns a place in the view into one in the graphic's scene.
  Vec2 ToWorld(Vec2 inView) const;
};

/// The order of drawing, bottom first: camera depth, sorting layer, order, depth (the farther first), then the
/// order of the tree. Where a camera looks, depth goes before order. Drawing and touching both go by it, so that
/// what one sees is what one touches.
class Stack {
 public:
  /// From back to front; a layer that isn't named here counts as the first.
  static void SetSortingLayers(std::vector<std::string> names);
  static int SortingLayerIndex(const std::string& name);
  static bool IsSortingLayer(const std::string& name);

  static std::vector<StackEntry> Build(const Scenes& scenes, const Box& view);
};

}  // namespace engine
