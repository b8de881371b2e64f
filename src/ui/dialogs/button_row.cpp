/*
 * Lays out the active children at equal widths around the middle, again in every late update, so a
 * button that is switched on or off later needs no call.
 */
#include "ui/dialogs/button_row.h"

#include <vector>

#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/label.h"

namespace Zeph {
namespace {

const engine::Kind<ButtonRow> kind("ButtonRow");

constexpr float loneWidth = 260;
/// Of the words on three narrow ones: they keep clear of the frames.
constexpr float narrowText = 22;

}  // namespace

void ButtonRow::Wire(engine::Wires& w) { w.Set(space, "space"); }

void ButtonRow::Arrange() {
  std::vector<engine::Node*> shown;
  for (const auto& child : node->Children()) {
    if (child->IsSelfActive()) shown.push_back(child.get());
  }
  const auto [row, height] = node->Size();
  const float count = static_cast<float>(shown.size());
  // A row of 632 with space 16 and three buttons gives (632 - 32) / 3 = 200 each.
  const float width = shown.size() == 1 ? loneWidth : (row - space * (count - 1)) / count;
  // The middle of the first button: in that example -216, and the others follow at 0 and 216.
  float x = -(width + space) * (count - 1) / 2;
  for (engine::Node* button : shown) {
    button->SetSize({width, height});
    button->SetPosition({x, 0, 0});
    auto* words = shown.size() > 2 ? button->GetFirstBelow<engine::Label>() : nullptr;
    if (words) words->SetFontSize(narrowText);
    x += width + space;
  }
}

}  // namespace Zeph
