/*
 * Moves nodes to the "Emphasis" sorting layer and keeps a stack of what each had before, so that
 * RevertLayer can undo it. The list overload feeds its nodes one by one to the single-node one, so
 * both share that stack.
 */
#include "ui/dialogs/emphasis_layer_manager.h"

#include "engine/scene/graphic.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"

namespace Zeph {
namespace {

const Kind<EmphasisImageList> listKind("EmphasisImageList");
const Kind<EmphasisLayerManager> kind("EmphasisLayerManager");

}  // namespace

void EmphasisImageList::Wire(Wires& w) { w(EmphasisImages, "image"); }

void EmphasisLayerManager::SetEmphasisLayer(Node& targetObj, int depth) {
  // Asked before GetOrAdd: afterwards there is a Layer in either case, and RevertLayer couldn't
  // tell that it has to switch it off again.
  const auto* own = targetObj.Get<Layer>();
  const bool hasOwn = own && own->IsEnabled();
  auto& layer = targetObj.GetOrAdd<Layer>();
  targetObjects.push_back({targetObj, {layer.sortingLayer, layer.order, hasOwn}});
  layer.Set("Emphasis", depth);
  layer.SetEnabled(true);
}

void EmphasisLayerManager::SetEmphasisLayer(const EmphasisImageList& targetImages) {
  for (const auto& image : targetImages.EmphasisImages) {
    if (!image) continue;
    const auto* own = image->Get<Layer>();
    SetEmphasisLayer(*image, own ? own->order : 0);
  }
}

/// From the newest on: what was raised twice comes back to where it stood at first.
void EmphasisLayerManager::RevertLayer() {
  while (!targetObjects.empty()) {
    // A copy, because pop_back destroys the entry.
    const auto [object, before] = targetObjects.back();
    targetObjects.pop_back();
    if (!object) continue;
    auto& layer = *object->Get<Layer>();
    layer.Set(before.saveSortingLayer, before.saveOrderInLayer);
    layer.SetEnabled(before.useDefaultCanvas);
  }
}

}  // namespace Zeph
