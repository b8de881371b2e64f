/*
 * Turns a scroll view into a row of pages, each as wide as the view. The offset is the only state
 * that says which page is current; swipes, the wheel and GoToPage all end in a ride to a multiple
 * of the width. Each frame the pages are laid out first, then the scrolling runs, and then a
 * change of page is announced.
 */
#include "engine/widgets/pager.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/scene/node.h"
#include "engine/scene/template.h"

namespace engine {
namespace {

constexpr double turnTime = 0.3;

const ElementKind element("pager", [](ElementBuild& build) {
  auto& pager = build.node.Add<Pager>();
  pager.Build(build);
  build.inside = &build.node.AddChild("Pages");
  pager.SetContent(*build.inside);
});

}  // namespace

void Pager::Awake() {
  // This comes before ScrollView::Awake, which would otherwise take the first child as its
  // content.
  if (!Content()) SetContent(node->AddChild("Pages"));
  ScrollView::Awake();
  Arrange();
}

int Pager::PageCount() const { return Content() ? static_cast<int>(Content()->Children().size()) : 0; }

int Pager::PageAt(Vec2 offset) const {
  const float width = node->Size().x;
  const int nearest = width > 0 ? static_cast<int>(std::lround(offset.x / width)) : 0;
  // The inner max keeps the range valid without pages. With three pages 640 wide, offset 1000
  // gives 1.56 and so page 2.
  return std::clamp(nearest, 0, std::max(0, PageCount() - 1));
}

void Pager::GoToPage(int page) { ScrollTo({static_cast<float>(page) * node->Size().x, 0}, turnTime); }

void Pager::OnWheel(float notches) {
  // While a page still turns, notches are dropped, not saved up.
  if (Destination() != Offset()) return;
  wheeled += notches;
  if (std::abs(wheeled) < 1) return;
  // Parts of 0.4 turn a page at the third; the 0.2 left over is forgotten.
  std::exchange(wheeled, 0) > 0 ? GoToNextPage() : GoToPreviousPage();
}

/// One of the two pages that are in sight.
std::optional<Vec2> Pager::RestNear(Vec2 end) const {
  const float width = std::max(node->Size().x, 1.f), left = std::floor(Offset().x / width);
  // Only the pages on both sides of the present offset qualify. At width 640 and offset 700, a
  // swipe that would end at 3000 rounds to page 5 and is held to page 2, at 1280.
  return Vec2{std::clamp(std::round(end.x / width), left, left + 1) * width, 0};
}

void Pager::LateUpdate() {
  // The scrolling needs the content's new width for its reach, so the layout goes first.
  Arrange();
  ScrollView::LateUpdate();
  if (shown == CurrentPage()) return;
  shown = CurrentPage();
  turned.Emit(shown);
}

void Pager::Arrange() {
  const float width = node->Size().x;
  float left = 0;
  for (const auto& page : Content()->Children()) {
    page->SetPlacement({{0, 0}, {0, 1}, {0, 0.5f}, {left, 0}, {width, 0}});
    left += width;
  }
  Node::Placement place = Content()->GetPlacement();
  place.anchorMin = {0, 0};
  place.anchorMax = {0, 1};
  // Three pages of 640 make 1920, which leaves a reach of 1280: exactly the start of the last
  // page.
  place.size = {left, 0};
  Content()->SetPlacement(place);
}

}  // namespace engine
