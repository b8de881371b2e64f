#include "ui/dialogs/emphasis_layer_manager.h"

#include <ranges>
#include <utility>

#include "engine/render/graphic.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"

namespace Zeph {
namespace {

const Kind<EmphasisLayerManager> kind("EmphasisLayerManager");

}  // namespace

void EmphasisLayerManager::SetEmphasisLayer(Node& targetObj, int depth) {
  const auto* own = targetObj.Get<Layer>();
  const bool hasOwn = own && own->IsEnabled();
  auto& layer = targetObj.GetOrAdd<Layer>();
  targetObjects.push_back({targetObj, {layer.sortingLayer, layer.order, hasOwn}});
  layer.Set("Emphasis", depth);
  layer.SetEnabled(true);
}

/// From the newest on: what was raised twice comes back to where it stood at first.
void EmphasisLayerManager::RevertLayer() {
  for (const auto& [object, before] : std::exchange(targetObjects, {}) | std::views::reverse) {
    if (!object) continue;
    auto& layer = *object->Get<Layer>();
    layer.Set(before.saveSortingLayer, before.saveOrderInLayer);
    layer.SetEnabled(before.useDefaultCanvas);
  }
}

}  // namespace Zeph
