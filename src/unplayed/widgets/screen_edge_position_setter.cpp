/*
 * Reads a wanted place per axis and works out the node's position from the sizes of the view and
 * the node. An axis that is FREE keeps its present coordinate.
 */
#include "unplayed/widgets/screen_edge_position_setter.h"

#include <algorithm>
#include <array>
#include <string>

#include "engine/app.h"
#include "engine/platform/view.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"

namespace Zeph {
namespace {

const Kind<ScreenEdgePositionSetter> kind("ScreenEdgePositionSetter");

/// The last name is FREE, and stands for whatever isn't a name.
template <class Place>
void ReadPlace(Wires& w, Place& place, const char* attribute, const std::array<std::string, 3>& names) {
  std::string wanted;
  w.Set(wanted, attribute);
  // The index found is the enum's value; an unknown name gives 3, which is FREE.
  place = static_cast<Place>(std::find(names.begin(), names.end(), wanted) - names.begin());
}

}  // namespace

void ScreenEdgePositionSetter::Wire(Wires& w) {
  ReadPlace(w, positionX, "positionX", {"LEFT", "CENTER", "RIGHT"});
  ReadPlace(w, positionY, "positionY", {"TOP", "MIDDLE", "BOTTOM"});
  w.Set(isUpdate, "isUpdate").Set(margin, "margin");
}

void ScreenEdgePositionSetter::Update() {
  if (isUpdate) SetPosition();
}

void ScreenEdgePositionSetter::SetPosition() {
  // A view 1000 wide, a node of 200 and a margin of 10 leave 390: LEFT is -390, RIGHT 390.
  const Vec2 away = (App::Get().view.Size() - node->Size()) * 0.5f - margin;
  Vec2 position = node->AnchoredPosition();
  if (positionX != PositionX::FREE) position.x = away.x * static_cast<float>(static_cast<int>(positionX) - 1);
  // Turned round against x, because TOP comes first but lies at the positive end.
  if (positionY != PositionY::FREE) position.y = away.y * static_cast<float>(1 - static_cast<int>(positionY));
  node->SetAnchoredPosition(position);
}

}  // namespace Zeph
