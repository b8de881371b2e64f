/*
 * Asks for a new picture when something visible changes.
 */
#include "engine/scene/graphic.h"

#include "engine/app.h"
#include "engine/scene/camera.h"
#include "engine/scene/node.h"

namespace engine {

void Visual::OnDisable() {
  // MarkChanged would stay silent here: a component that has been switched off is no longer
  // active, yet the picture must lose it.
  if (App::IsThere()) App::Get().Redraw();
}

void Visual::MarkChanged() const {
  if (IsActive()) App::Get().Redraw();
}

bool Graphic::Contains(Vec2 localPoint) const { return node->GetRect().Contains(localPoint); }

void Layer::Set(std::string layer, int orderInLayer) {
  Change(sortingLayer, std::move(layer));
  Change(order, orderInLayer);
}

void Layer::SetCamera(Camera& next) {
  camera = next;
  MarkChanged();
}

}  // namespace engine
