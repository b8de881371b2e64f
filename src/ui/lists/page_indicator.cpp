/*
 * Builds one toggle a page below indicatorParent and switches on that of the current page. Follow
 * takes both numbers from a pager, then lets each later turn reach SetIndex.
 */
#include "ui/lists/page_indicator.h"

#include "engine/app.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/pager.h"
#include "engine/widgets/toggle.h"

namespace Zeph {
namespace {

const Kind<PageIndicator> kind("PageIndicator");

}  // namespace

void PageIndicator::Wire(Wires& w) { w.Set(indicator, "indicator")(indicatorParent, "indicatorParent"); }

void PageIndicator::Initialize(int count, int index, Node* parent) {
  // Empties toggles before the old dots go, so that a new count starts from none.
  for (const auto& dot : std::exchange(toggles, {})) {
    if (dot) dot->node->Destroy();
  }
  auto& group = indicatorParent->GetOrAdd<ToggleGroup>();
  for (int i = 0; i < count; ++i) {
    Node* made = App::Get().templates.Instantiate(indicator, indicatorParent.Get());
    auto* dot = made ? made->Get<Toggle>() : nullptr;
    // A layout that gives no Toggle ends it here: dots made so far stay, but the row is neither
    // moved nor lit.
    if (!dot) return;
    dot->SetGroup(group);
    toggles.emplace_back(dot);
  }
  if (parent) node->SetParent(parent, Keep::World);
  SetIndex(index);
}

void PageIndicator::Follow(Pager& pager) {
  Initialize(pager.PageCount(), pager.CurrentPage());
  pager.turned.Subscribe(*this, [this](int page) { SetIndex(page); });
}

void PageIndicator::SetIndex(int index) {
  if (index >= 0 && index < static_cast<int>(toggles.size())) toggles[index]->SetOn(true);
}

}  // namespace Zeph
