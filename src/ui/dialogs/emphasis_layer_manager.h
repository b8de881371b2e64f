#pragma once

#include <string>
#include <vector>

#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class Node;
}

namespace Zeph {

/// Where an object was drawn before it was raised.
struct TargetObjectLayerSaveData {
  std::string saveSortingLayer;
  int saveOrderInLayer = 0;
  /// It had a place of its own in the order of drawing.
  bool useDefaultCanvas = false;
};

/// Raises things of a page above the guides' dark, and puts them back.
class EmphasisLayerManager : public Component {
 public:
  static EmphasisLayerManager* Instance() { return instance.Get(); }

  /// With all that is below it.
  void SetEmphasisLayer(Node& targetObj, int depth);
  /// All of them. Those that are gone meanwhile are forgotten.
  void RevertLayer();

 protected:
  void Awake() override { instance = this; }

 private:
  struct Raised {
    Ref<Node> object;
    TargetObjectLayerSaveData before;
  };
  std::vector<Raised> targetObjects;
  static inline Ref<EmphasisLayerManager> instance;
};

}  // namespace Zeph
