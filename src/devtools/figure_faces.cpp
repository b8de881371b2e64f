/*
 * Finds the names of the faces that a figure can show, from the parts of a layered figure or, if
 * those name none, from its images.
 */
#include "devtools/figure_faces.h"

#include "engine/figure/layered_figure.h"
#include "engine/scene/node.h"
#include "engine/widgets/image.h"

namespace Zeph {

std::vector<engine::Node*> OlderFaces(const engine::Node& person) {
  std::vector<engine::Node*> faces;
  for (const engine::Image* image : person.GetBelow<engine::Image>(true)) {
    if (image->node->name != "Eyes") faces.push_back(image->node);
  }
  return faces;
}

std::vector<std::string> FacesOf(const engine::Node& person) {
  std::vector<std::string> names;
  const auto* figure = person.GetFirstBelow<engine::LayeredFigure>(true);
  // Without a layered figure, or without its parts, the answer is empty; the images are not tried.
  if (!figure || !figure->Parts()) return names;
  for (const auto& [name, face] : figure->Parts()->faces) names.push_back(name);
  if (!names.empty()) return names;
  for (const engine::Node* face : OlderFaces(person)) names.push_back(face->name);
  return names;
}

}  // namespace Zeph
