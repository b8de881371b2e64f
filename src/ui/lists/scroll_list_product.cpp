/*
 * Draws a row whenever its CustomCellView gets data, and can slide it in. Awake sets cellView,
 * which SlideIn needs.
 */
#include "ui/lists/scroll_list_product.h"

#include "engine/app.h"
#include "engine/scene/node.h"

namespace Zeph {

void ScrollListProduct::Awake() {
  cellView = node->GetOrAdd<CustomCellView>();
  const auto draw = [this](const std::shared_ptr<CellData>& row) {
    // An empty row is skipped: what was drawn before stays.
    if (row) SetData(*row);
  };
  cellView->ObservableItemData().Subscribe(*this, draw);
  draw(cellView->data);  // of a list that was filled before anybody saw it
}

void ScrollListProduct::SlideIn() {
  const auto* list = node->GetAbove<RecyclingList>();
  const int place = cellView->dataIndex - (list ? list->StartDataIndex() : 0);
  const auto move = [this](float x) { node->SetAnchoredPosition({x, node->AnchoredPosition().y}); };
  const float aside = node->Size().x / 2;
  slide.Cancel();
  move(aside);
  slide = App::Get().tweens.Value(*this, aside, 0, 0.2, move);
  // Place 2 waits 0.12; a row before the first in sight counts as place 0.
  slide.With(Ease::OutBack).After(0.1 + 0.01 * std::max(0, place));
}

}  // namespace Zeph
