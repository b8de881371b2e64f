/*
 * Shows records as pages of cells that are swiped or turned with buttons. Initialize makes one
 * empty page node for each page and stores the drawing and tapping callbacks; cells are made
 * later, by Fill. Movement of the pager leads to ShowInSight, which fills and activates the pages
 * in view, while a turned page leads to SetPager, which updates text and buttons and starts
 * filling the neighbours. Both count on one child node per page, in page order, so count and the
 * children must change together.
 */
#include "storylibrary/still_group_slider.h"

#include <algorithm>
#include <cmath>

#include "core/util_string.h"
#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/part_of.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "engine/widgets/pager.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph::Partner {
namespace {

const Kind<StillGroupSliderComponent> kind("StillGroupSliderComponent");

}  // namespace

void StillGroupSliderComponent::Wire(Wires& w) {
  w(snap, "snap")(txtPage, "txtPage")(btnNextPage, "btnNextPage")(btnPrevPage, "btnPrevPage");
  w.Optional(btnFirstPage, "btnFirstPage").Optional(btnLastPage, "btnLastPage");
  w.Set(cell, "cell")
      .Set(pageCount, "pageCount")
      .Set(columns, "columns")
      .Set(rows, "rows")
      .Set(side, "side")
      .Set(gap, "gap");
}

void StillGroupSliderComponent::Awake() {
  snap->moved.Subscribe(*this, [this] { ShowInSight(); });
  snap->turned.Subscribe(*this, [this](int page) { SetPager(page); });
  OnEveryTap(*btnNextPage, *this, [this] { snap->GoToNextPage(); });
  OnEveryTap(*btnPrevPage, *this, [this] { snap->GoToPreviousPage(); });
  if (btnFirstPage) OnTap(*btnFirstPage, *this, [this] { snap->GoToPage(0); });
  // The last page is worked out at the tap, so it stays right after another Initialize.
  if (btnLastPage) OnTap(*btnLastPage, *this, [this] { snap->GoToPage(MaxPage() - 1); });
}

// Rounds up: 10 records on pages of 9 give (10 + 8) / 9 = 2, and no records give 0. Columns and
// rows must be at least 1, because their product is the divisor.
int StillGroupSliderComponent::MaxPage() const { return (static_cast<int>(count) + PageSize() - 1) / PageSize(); }

int StillGroupSliderComponent::CurrentPage() const { return snap->CurrentPage(); }

void StillGroupSliderComponent::Initialize(size_t size, std::function<void(Node&, size_t)> draw,
                                           std::function<void(size_t)> tapped, int page) {
  // Stopped before the pages go, or the routine could wake later and fill pages for a place in the
  // old list.
  filling.Stop();
  Node& content = *snap->Content();
  while (!content.Children().empty()) content.Children().back()->Destroy();
  count = size;
  drawCell = std::move(draw);
  onTapped = std::move(tapped);
  for (int i = 0; i < MaxPage(); ++i) content.AddChild("Page").SetActive(false);
  const Vec2 view = snap->node->Size();
  content.SetSize({view.x * static_cast<float>(MaxPage()), view.y});
  // A movement still under way must not carry the new pages away from the offset set next.
  snap->Stop();
  snap->SetOffset({view.x * static_cast<float>(page), 0});
  ShowInSight();
  SetPager(CurrentPage());
}

void StillGroupSliderComponent::ShowInSight() {
  const float place = snap->Offset().x / std::max(1.f, snap->node->Size().x);
  for (int i = 0; i < MaxPage(); ++i) {
    // At place 0.25 pages 0 and 1 are both in sight; at exactly 1 only page 1 is. The limit lies
    // just below 1 so that a rounding error at rest doesn't keep a neighbour active.
    const bool isInSight = std::abs(static_cast<float>(i) - place) < 0.999f;
    if (isInSight) Fill(i);
    snap->Content()->Children()[i]->SetActive(isInSight);
  }
}

void StillGroupSliderComponent::SetPager(int page) {
  // Pages count from 0 inside and from 1 in the text. Without pages the text is blank.
  txtPage->SetText(MaxPage() > 0 ? UtilString::Format(pageCount, page + 1, MaxPage()) : "");
  btnPrevPage->node->SetActive(page > 0);
  btnNextPage->node->SetActive(page + 1 < MaxPage());
  StartRoutine(filling, FillNeighbours(page));
}

/// Reads the pictures of the neighbouring pages before these come into sight.
Routine StillGroupSliderComponent::FillNeighbours(int page) {
  // The next page comes first, then the previous one, each after its own pause, which spreads the
  // work. From page 0 the second turn is -1 and is skipped.
  for (const int next : {page + 1, page - 1}) {
    co_await Seconds(0.4);
    if (next >= 0 && next < MaxPage()) Fill(next);
  }
}

void StillGroupSliderComponent::Fill(int page) {
  Node& sheet = *snap->Content()->Children()[page];
  // Having children is the only mark of a filled page, so filling twice costs nothing.
  if (!sheet.Children().empty()) return;
  const auto size = static_cast<size_t>(PageSize()), begin = static_cast<size_t>(page) * size;
  for (size_t i = begin; i < std::min(count, begin + size); ++i) AddCell(sheet, i);
}

void StillGroupSliderComponent::AddCell(Node& page, size_t index) {
  Node& view = *Ref(App::Get().templates.Instantiate(cell, &page));
  // With 3 columns and 3 rows, index 14 is place 5 on its page: column 2, row 1, both counted from
  // 0.
  const int onPage = static_cast<int>(index) % PageSize();
  const Vec2 grid{static_cast<float>(columns), static_cast<float>(rows)};
  const Vec2 place{static_cast<float>(onPage % columns), static_cast<float>(onPage / columns)};
  // A view 676 wide with side 24, gap 14 and 3 columns gives (676 - 48 - 28) / 3 = 200. Column 2
  // then begins at 24 + 2 * 214 = 452 and ends at 652, which leaves 24 again.
  const float width = (snap->node->Size().x - 2 * side - (grid.x - 1) * gap.x) / grid.x;
  const float left = side + place.x * (width + gap.x);
  // Heights are shares of the page measured from below, so row 0 gets the topmost share. The
  // vertical gap is taken from the bottom of each row.
  view.SetPlacement({{0, 1 - (place.y + 1) / grid.y}, {0, 1 - place.y / grid.y}, {0, 0.5f}, {}, {}});
  view.SetOffsets({left, gap.y}, {left + width, 0});
  drawCell(view, index);
  OnTap(PartOf<Button>(view), *this, [this, index] { onTapped(index); });
}

}  // namespace Zeph::Partner
