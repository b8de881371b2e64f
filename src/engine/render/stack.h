#pragma once

#include <string>
#include <vector>

#include "engine/base/geometry.h"
#include "engine/base/object.h"

namespace engine {

class Graphic;
class Scenes;

/// One graphic of the present picture, with what its ancestors do to it.
struct StackEntry {
  Ref<Graphic> graphic;
  float alpha = 1;
  bool isInteractable = true;
  bool catchesTouch = true;  // the graphic wants touches, and its groups let it have them
  Box clip;                  // in the view
  float cameraDepth = -1;
};

/// The order of drawing, bottom first: camera depth, sorting layer, order, depth (the farther first), then the
/// order of the tree. Drawing and touching both go by it, so that what one sees is what one touches.
class Stack {
 public:
  /// From back to front; a layer that isn't named here counts as the first.
  static void SetSortingLayers(std::vector<std::string> names);
  static int SortingLayerIndex(const std::string& name);

  static std::vector<StackEntry> Build(const Scenes& scenes, const Box& view);
};

}  // namespace engine
