/*
 * Feeds a recycling list from records that Take has wrapped in functions of an index, so nothing
 * here knows their type. The list asks back for sizes and views, and each view is bound to its
 * buttons before it is drawn. A tap goes from the button through Bind to PassOn, and from there to
 * the listeners of that name. Listeners belong to one set of records: subscribe after each new
 * set.
 */
#include "ui/lists/scroll_list_controller.h"

#include <algorithm>

#include "core/util_string.h"
#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph {
namespace {

const Kind<ScrollListController> kind("ScrollListController");

/// Of a row that doesn't say it: without a size all rows of the list would be in sight at once.
constexpr float usualSize = 84;

}  // namespace

void ListRow::SlideIn() {
  const auto* list = node->GetAbove<RecyclingList>();
  // The place among the rows in sight: with the list starting at 10, row 12 has place 2 and waits
  // 0.12.
  const int place = dataIndex - (list ? list->StartDataIndex() : 0);
  const auto move = [this](float x) { node->SetAnchoredPosition({x, node->AnchoredPosition().y}); };
  const float aside = node->Size().x / 2;
  // A row used again may still be sliding for its former record.
  slide.Cancel();
  // Puts it aside at once, or it would stand in its final place until the delay is over.
  move(aside);
  slide = App::Get().tweens.Value(*this, aside, 0, 0.2, move);
  slide.With(Ease::OutBack).After(0.1 + 0.01 * std::max(0, place));
}

void ScrollListController::Wire(Wires& w) {
  w.Set(row, "row");
  scroller = node->GetFirstBelow<RecyclingList>(true);
  if (!scroller) LogError("A ScrollListController needs a <list>");
}

// ---------------------------------------------------------------- rows

void ScrollListController::Take(int length, std::function<void(ListRow&, int)> drawing, bool stays) {
  count = length;
  drawRow = std::move(drawing);
  // The old actions hold the old records, and an index into the new ones would mean something else
  // there.
  listeners.clear();
  scroller->SetDelegate(*this);
  stays ? scroller->ReloadInPlace() : scroller->ReloadData();
}

float ScrollListController::GetCellViewSize(RecyclingList& list, int index) {
  if (sizeOf) return sizeOf(index);
  // Measured once and kept for later sets of records, too.
  if (rowSize > 0) return rowSize;
  const Vec2 size = list.MeasureCellView<ListRow>(row);
  rowSize = list.isHorizontal ? size.x : size.y;
  if (rowSize > 0) return rowSize;
  LogError("The row \"" + row + "\" has no " + (list.isHorizontal ? "width" : "height"));
  // Stored as well, so the error is logged once and not for each row.
  return rowSize = usualSize;
}

CellView* ScrollListController::GetCellView(RecyclingList& list, int index) {
  auto& view = list.GetCellView<ListRow>(row, index);
  for (const Listener& listener : listeners) Bind(view, listener.button);
  // One of many alike is called by its place.
  if (list.isSnapping) view.node->name = UtilString::Format("Cell{0:D5}", index);
  drawRow(view, index);
  return &view;
}

// ---------------------------------------------------------------- taps

void ScrollListController::Hear(Listener listener) {
  // Rows that are there already are bound here; those that come later, in GetCellView.
  for (auto* view : node->GetBelow<ListRow>(true)) Bind(*view, listener.button);
  listeners.push_back(std::move(listener));
}

/// Once for all the records that the row will show.
void ScrollListController::Bind(ListRow& view, const std::string& button) {
  // A view serves many records and several listeners may name one button, but a second binding
  // would pass each tap on twice. The index is read at the tap, so it is that of the record shown
  // then.
  if (!view.bound.insert(button).second) return;
  Zeph::OnTap(view.Part<Button>(button), view,
              [list = Ref(this), &view, button] { list->PassOn(button, view.dataIndex); });
}

void ScrollListController::PassOn(const std::string& button, int index) const {
  const auto all = listeners;  // the page may show other records at once
  for (const Listener& listener : all) {
    if (listener.button != button || !listener.owner) continue;
    Attempt(*listener.owner, "tapped row", [&] { listener.action(index); });
  }
}

}  // namespace Zeph
