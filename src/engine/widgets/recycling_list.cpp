/*
 * Shows a long list with few views by handing those that leave the view to the rows that come into
 * it. Measure asks the delegate for all sizes once and keeps the rows' starts, from which places,
 * rows in sight and snapping are worked out. ShowRows then compares the rows in sight with those
 * shown, puts the leaving views to rest and asks the delegate for the new ones, which come back
 * through Take. A view is either shown or resting, and keeps its last row's index while it rests.
 */
#include "engine/widgets/recycling_list.h"

#include <algorithm>

#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/scene/template.h"

namespace engine {
namespace {

/// Shadows and marks reach this far out of a row.
constexpr float bleed = 32;

const ElementKind element("list", [](ElementBuild& build) { build.node.Add<RecyclingList>().Build(build); });

}  // namespace

void RecyclingList::Build(ElementBuild& build) {
  ScrollView::Build(build);
  spacing = build.Number("spacing");
  padding = build.Padding("padding");
  isSnapping = build.Flag("snap");
  Furnish();
}

void RecyclingList::Awake() {
  Furnish();
  ScrollView::Awake();
}

void RecyclingList::Furnish() {
  // Build, Awake, Measure and FindResting all come here; only the first call does the work. The
  // rows' margins are taken from padding at that moment, so padding has to be set before.
  if (rows) return;
  Node& whole = node->AddChild("Content").FillParent();
  SetContent(whole);
  rows = whole.AddChild("Rows").FillParent();
  rows->SetOffsets({padding.left, padding.bottom}, {-padding.right, -padding.top});
}

// ---------------------------------------------------------------- what there is

void RecyclingList::SetDelegate(ListDelegate& next) {
  delegate = next;
  isReloadDue = true;
}

void RecyclingList::ReloadData(float factor) {
  Reload();
  // The factor is a share of the reach, which is only known once the new rows are measured.
  SetFactor(factor);
  ShowRows();
}

void RecyclingList::ReloadInPlace() {
  const Vec2 before = Offset();
  Reload();
  SetOffset(before);
  ShowRows();
}

void RecyclingList::Reload() {
  isReloadDue = false;
  // The map is emptied before the views are put to rest, so none is listed as shown and resting at
  // once.
  for (const auto& [index, view] : std::exchange(shown, {})) {
    if (view) Rest(*view);
  }
  Measure();
}

void RecyclingList::Measure() {
  Furnish();
  const int count = delegate ? delegate->GetNumberOfCells(*this) : 0;
  starts.assign(1, 0);
  // Sizes 50 and 70 with spacing 10 give the starts 0, 60 and 140. The extra last entry lets Place
  // find the last row's size without asking the delegate.
  for (int i = 0; i < count; ++i) starts.push_back(starts.back() + delegate->GetCellViewSize(*this, i) + spacing);
  // No gap follows the last row: 140 - 10 = 130.
  const float length = count > 0 ? starts.back() - spacing : 0;
  Node::Placement place = Content()->GetPlacement();
  (isHorizontal ? place.size.x : place.size.y) =
      length + (isHorizontal ? padding.left + padding.right : padding.top + padding.bottom);
  Content()->SetPlacement(place);
}

void RecyclingList::Place(const CellView& view) const {
  const auto index = static_cast<size_t>(view.dataIndex);
  // For the first of those rows: 60 - 0 - 10 = 50. The index has to be one that was measured.
  const float start = starts[index], size = starts[index + 1] - start - spacing;
  Node::Placement place = view.node->GetPlacement();
  if (isHorizontal) {
    place.anchorMin.x = place.anchorMax.x = 0;
    place.position.x = start + size * place.pivot.x;
    place.size.x = size;
  } else {
    place.anchorMin.y = place.anchorMax.y = 1;
    // Rows hang from the upper edge, so y goes down: start 60, size 70 and a pivot in the middle
    // give -95.
    place.position.y = -start - size * (1 - place.pivot.y);
    place.size.y = size;
  }
  view.node->SetPlacement(place);
}

// ---------------------------------------------------------------- what can be seen

std::pair<int, int> RecyclingList::RowsInSight(float more) const {
  const float from = Along(Offset()) - (isHorizontal ? padding.left : padding.top);
  // The extra last entry is no row and stays out of the search.
  const auto begin = starts.begin(), end = starts.end() - 1;
  // With starts 0, 60, 120 and 180, a view of 100 and offset 70, the first start above 70 is row
  // 2, so row 1 is the first in sight. The first start not below 170 is row 3, so row 2 is the
  // last. A gap counts as part of the row before it. An empty list gives 0 and -1.
  const auto first = std::upper_bound(begin, end, from - more) - begin;
  const auto last = std::lower_bound(begin, end, from + Along(node->Size()) + more) - begin;
  return {std::max(0, static_cast<int>(first) - 1), static_cast<int>(last) - 1};
}

void RecyclingList::LateUpdate() {
  ScrollView::LateUpdate();
  if (isReloadDue) ReloadData();
  // The scrolling above has already moved the content, so rows come in the same frame. Nothing is
  // done while offset and size stay the same.
  if (shownOffset != Offset() || shownSize != node->Size()) ShowRows();
}

void RecyclingList::ShowRows() {
  shownOffset = Offset();
  shownSize = node->Size();
  const auto [first, last] = RowsInSight(bleed);
  // Those that leave serve those that come.
  std::erase_if(shown, [&, from = first, to = last](const auto& entry) {
    const bool stays = entry.first >= from && entry.first <= to;
    if (!stays && entry.second) Rest(*entry.second);
    return !stays;
  });
  for (int i = first; i <= last && i < Count(); ++i) {
    if (shown.contains(i)) continue;
    // The entry exists before the delegate is asked, so a row that gets no view isn't asked for
    // again each frame, only after it has left the view or the list was reloaded.
    shown[i] = nullptr;
    Attempt(*this, "row", [&] { shown[i] = delegate->GetCellView(*this, i); });
  }
  // A mark on a row's upper edge lies above the row before.
  int order = 0;
  // The map is sorted by index, so later rows get later places among the siblings.
  for (const auto& [index, view] : shown) {
    if (view && view->node->SiblingIndex() != order) view->node->SetSiblingIndex(order);
    ++order;
  }
}

// ---------------------------------------------------------------- views

/// The one that served this row before comes first: it may have it still.
CellView& RecyclingList::FindResting(const std::string& layout, int dataIndex, Adder add) {
  Furnish();
  CellView* found = nullptr;
  for (const auto& view : resting) {
    // Any resting view of this layout will do, but one with the same index replaces it, so the
    // search runs to the end.
    if (view && view->layout == layout && (!found || view->dataIndex == dataIndex)) found = view.Get();
  }
  if (found) return *found;
  auto made = App::Get().templates.Make(layout);
  if (!made) made = std::make_unique<Node>();
  // Stays inactive until Take has given it its place.
  made->SetActive(false);
  CellView& view = add(*made);
  view.layout = layout;
  rows->Adopt(std::move(made));
  // Read before Place overwrites the size along the list; MeasureCellView reports this one.
  view.ownSize = view.node->Size();
  // A new view starts out resting, so one made merely for measuring serves a row later.
  resting.emplace_back(view);
  return view;
}

CellView& RecyclingList::Take(const std::string& layout, int dataIndex, Adder add) {
  CellView& view = FindResting(layout, dataIndex, add);
  // Also drops references whose view no longer exists.
  std::erase_if(resting, [&](const auto& each) { return !each || each == &view; });
  view.dataIndex = dataIndex;
  shown[dataIndex] = view;  // here, too, so that one whose row can't be drawn isn't lost
  Place(view);
  view.node->SetActive(true);
  return view;
}

void RecyclingList::Rest(CellView& view) {
  view.node->SetActive(false);
  resting.emplace_back(view);
}

// ---------------------------------------------------------------- where it stands

Vec2 RecyclingList::OffsetOf(int dataIndex) const {
  // Padding isn't added: at this offset the row stands where the first one stands at offset 0,
  // with the padding still before it.
  const float start = starts[static_cast<size_t>(dataIndex)];
  return isHorizontal ? Vec2{start, 0} : Vec2{0, start};
}

int RecyclingList::RowNear(Vec2 offset) const {
  const float at = Along(offset);
  const auto next = std::lower_bound(starts.begin(), starts.end() - 1, at);
  const int row = static_cast<int>(next - starts.begin());
  // With starts 0, 60 and 120, place 70 finds 120 as the next start; 60 is nearer, so row 1 wins.
  // Halfway between two the later row wins. Past the last start there is only the row before, and
  // an empty list gives 0.
  const bool isBeforeNearer = row > 0 && (row == Count() || at - *(next - 1) < *next - at);
  return row - (isBeforeNearer ? 1 : 0);
}

void RecyclingList::JumpToDataIndex(int dataIndex, double seconds) {
  if (dataIndex < 0 || dataIndex >= Count()) return;
  if (seconds > 0) return ScrollTo(OffsetOf(dataIndex), seconds, Ease::Linear);
  SetOffset(OffsetOf(dataIndex));
  // Fills the view at once instead of at the next LateUpdate.
  ShowRows();
}

std::optional<Vec2> RecyclingList::RestNear(Vec2 end) const {
  // None lets the scroll view glide freely.
  if (!isSnapping || Count() == 0) return std::nullopt;
  return OffsetOf(RowNear(end));
}

void RecyclingList::OnArrived() {
  // Called when a ride ends; SetOffset starts no ride, so a jump without seconds sends no signal.
  if (isSnapping && Count() > 0) snapped.Emit(RowNear(Offset()));
}

// ---------------------------------------------------------------- coming and going

void RecyclingList::SlideIn() {
  SetOffset({});
  Slide(Content()->Size().x, 0, 0.2, Ease::InOutCirc);
}

void RecyclingList::SlideOut() { Slide(0, Content()->Size().x, 0.5, Ease::OutBack); }

void RecyclingList::Slide(float from, float to, double seconds, Ease ease) {
  // Where the middle of the rows' node stands when it fills the content less its padding: 24 on
  // the left and 10 on the right put it 7 to the right.
  const Vec2 home{(padding.left - padding.right) / 2, (padding.bottom - padding.top) / 2};
  // Only the rows' node moves, not the content, so the offset stays untouched.
  const auto move = [this, home](float aside) { rows->SetAnchoredPosition({home.x + aside, home.y}); };
  slide.Cancel();
  move(from);
  slide = App::Get().tweens.Value(*this, from, to, seconds, move);
  slide.With(ease);
}

}  // namespace engine
