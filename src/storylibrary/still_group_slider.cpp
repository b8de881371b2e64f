#include "storylibrary/still_group_slider.h"

#include <algorithm>
#include <cmath>

#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "engine/widgets/pager.h"
#include "ui/input/ui_click_extension.h"
#include "ui/lists/row_picture.h"

namespace Zeph::Partner {
namespace {

const Kind<StillGroupSliderComponent> kind("StillGroupSliderComponent");

constexpr int columns = 3, rows = StillGroupSliderComponent::GRID_VIEW_NUM / columns;
constexpr Vec2 first{24, 0}, cell{188, 0}, gap{14, 16};
/// On tall screens the pictures grow until they are seen whole, and the rest of the height stays free below.
constexpr float above = 222, below = 122, tallShare = 70.f / 286;

}  // namespace

void StillGroupSliderComponent::Wire(Wires& w) {
  w(snap, "snap")(txtPage, "txtPage")(btnNextPage, "btnNextPage")(btnPrevPage, "btnPrevPage");
  w.Optional(btnFirstPage, "btnFirstPage").Optional(btnLastPage, "btnLastPage");
}

void StillGroupSliderComponent::Awake() {
  snap->node->SetPlacement({{0, tallShare}, {1, 1}, {0.5f, 0.5f}, {}, {}});
  snap->node->SetOffsets({0, below - tallShare * 1136}, {0, -above});
  snap->moved.Subscribe(*this, [this] { ShowInSight(); });
  snap->turned.Subscribe(*this, [this](int page) { SetPager(page); });
  OnEveryTap(*btnNextPage, *this, [this] { snap->GoToNextPage(); });
  OnEveryTap(*btnPrevPage, *this, [this] { snap->GoToPreviousPage(); });
  if (btnFirstPage) OnTap(*btnFirstPage, *this, [this] { snap->GoToPage(0); });
  if (btnLastPage) OnTap(*btnLastPage, *this, [this] { snap->GoToPage(MaxPage() - 1); });
}

int StillGroupSliderComponent::MaxPage() const {
  return (static_cast<int>(stills.size()) + GRID_VIEW_NUM - 1) / GRID_VIEW_NUM;
}

int StillGroupSliderComponent::CurrentPage() const { return snap->CurrentPage(); }

void StillGroupSliderComponent::Initialize(std::vector<StillData> next, int page) {
  filling.Stop();
  Node& content = *snap->Content();
  while (!content.Children().empty()) content.Children().back()->Destroy();
  stills = std::move(next);
  for (int i = 0; i < MaxPage(); ++i) content.AddChild("Page").SetActive(false);
  const Vec2 view = snap->node->Size();
  content.SetSize({view.x * static_cast<float>(MaxPage()), view.y});
  snap->Stop();
  snap->SetOffset({view.x * static_cast<float>(page), 0});
  ShowInSight();
  SetPager(CurrentPage());
}

void StillGroupSliderComponent::ShowInSight() {
  const float place = snap->Offset().x / std::max(1.f, snap->node->Size().x);
  for (int i = 0; i < MaxPage(); ++i) {
    const bool isInSight = std::abs(static_cast<float>(i) - place) < 0.999f;
    if (isInSight) Fill(i);
    snap->Content()->Children()[static_cast<size_t>(i)]->SetActive(isInSight);
  }
}

void StillGroupSliderComponent::SetPager(int page) {
  txtPage->SetText(MaxPage() > 0 ? std::to_string(page + 1) + " / " + std::to_string(MaxPage()) : "");
  btnPrevPage->node->SetActive(page > 0);
  btnNextPage->node->SetActive(page + 1 < MaxPage());
  StartRoutine(filling, FillNeighbours(page));
}

/// Their pictures are there before they are.
Routine StillGroupSliderComponent::FillNeighbours(int page) {
  for (const int next : {page + 1, page - 1}) {
    co_await Seconds(0.4);
    if (next >= 0 && next < MaxPage()) Fill(next);
  }
}

void StillGroupSliderComponent::Fill(int page) {
  Node& sheet = *snap->Content()->Children()[static_cast<size_t>(page)];
  if (!sheet.Children().empty()) return;
  const size_t begin = static_cast<size_t>(page) * GRID_VIEW_NUM;
  for (size_t i = begin; i < std::min(stills.size(), begin + GRID_VIEW_NUM); ++i) AddStill(sheet, i);
}

void StillGroupSliderComponent::AddStill(Node& page, size_t index) {
  Node& view = *Ref(App::Get().templates.Instantiate("gallery/Still", &page));
  const int place = static_cast<int>(index) % GRID_VIEW_NUM;
  const auto column = static_cast<float>(place % columns), row = static_cast<float>(place / columns);
  view.SetPlacement({{0, 1 - (row + 1) / rows}, {0, 1 - row / rows}, {0, 0.5f}, {}, {}});
  const float left = first.x + column * (cell.x + gap.x);
  view.SetOffsets({left, gap.y}, {left + cell.x, 0});

  const StillData& still = stills[index];
  view.FindBelow("found")->SetActive(still.isRelease);
  view.FindBelow("closed")->SetActive(!still.isRelease);
  if (still.isRelease) {
    view.FindBelow("img")->Get<RowPicture>()->Show("image/still/" + std::to_string(still.mStill->still_id) +
                                                   "/thumbnail.jpg");
  }
  OnTap(*view.Get<Button>(), *this, [this, index] { tapped.Emit(stills.at(index)); });
}

}  // namespace Zeph::Partner
