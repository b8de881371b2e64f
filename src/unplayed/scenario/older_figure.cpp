/*
 * Shows a person by switching and colouring the pictures of his child objects, while a
 * LayeredFigure above him takes the orders. LateUpdate fetches the face and the colour from that
 * figure, so whoever directs it need not know of this class.
 */
#include "unplayed/scenario/older_figure.h"

#include <memory>

#include "engine/figure/layered_figure.h"
#include "engine/pictures/texture.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"

namespace Zeph::Novel {
namespace {

const Kind<OlderFigure> kind("OlderFigure");

constexpr const char* calm = "Base";
constexpr const char* eyes = "Eyes";

}  // namespace

void OlderFigure::Awake() {
  figure = node->GetAbove<LayeredFigure>(true);
  // Who scales him asks how high he is. There is nothing else to draw.
  const auto measures = std::make_shared<FigureParts>();
  measures->texture = Texture::FromPixels(1, 1, Texture::Format::Color, {0, 0, 0, 0});
  measures->canvas = measures->origin = node->Size();
  figure->Show(measures);
  ChangeFace(calm);
}

// shown keeps the name that was asked for, not the one found. If "smile" is missing, "Base" is
// seen but shown stays "smile", so LateUpdate finds no difference and doesn't switch again in each
// frame.
void OlderFigure::ChangeFace(const std::string& type) {
  shown = type;
  const std::string& face = node->Find(type) ? type : calm;
  for (const auto& part : node->Children()) {
    const bool isSeen = part->name == face || part->name == eyes;
    for (Graphic* each : part->GetBelow<Graphic>()) each->SetEnabled(isSeen);
  }
}

void OlderFigure::LateUpdate() {
  if (figure->Face() != shown) ChangeFace(figure->Face());
  for (Graphic* each : node->GetBelow<Graphic>()) each->SetColor(figure->GetColor());
}

}  // namespace Zeph::Novel
