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
  /// The object had a Layer of its own.
  bool useDefaultCanvas = false;
};

/// Pictures that are raised together: the nodes called "image".
class EmphasisImageList : public Component {
 public:
  std::vector<Ref<Node>> EmphasisImages;

  void Wire(Wires& w) override;
};

/// Raises things of a page above the guides' dark, and puts them back.
class EmphasisLayerManager : public Component {
 public:
  static EmphasisLayerManager* Instance() { return instance.Get(); }

  /// Raises a node with all that is below it.
  void SetEmphasisLayer(Node& targetObj, int depth);
  /// Among themselves the pictures keep their order.
  void SetEmphasisLayer(const EmphasisImageList& targetImages);
  /// Puts all raised nodes back that are still there.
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
