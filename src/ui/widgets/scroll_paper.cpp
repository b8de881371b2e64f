#include "ui/widgets/scroll_paper.h"

#include <algorithm>

#include "engine/scene/node.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/layout_group.h"
#include "engine/widgets/scroll_view.h"

namespace Zeph {
namespace {

const Kind<ScrollPaper> kind("ScrollPaper");

}  // namespace

void ScrollPaper::Wire(Wires& w) { w(window, "window"); }

void ScrollPaper::Awake() { lowest = node->OffsetMin().y; }

float ScrollPaper::WholeLength() const {
  const Node& view = *window->node;
  return window->Content()->Size().y + view.OffsetMin().y - view.OffsetMax().y;
}

void ScrollPaper::Fit() {
  if (auto* text = window->Content()->Get<LayoutGroup>()) text->Arrange();
  LateUpdate();
}

void ScrollPaper::LateUpdate() {
  const Vec2 low = node->OffsetMin(), high = node->OffsetMax();
  const Node* above = node->Parent();
  const Node& room = above ? *above : node->GetScene()->Root();
  const float rest = room.Size().y + high.y - WholeLength();
  node->SetOffsets({low.x, std::max(lowest, rest)}, high);
}

}  // namespace Zeph
