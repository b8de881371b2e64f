#include "partner/unit_icon_list.h"

#include <utility>

#include "engine/scene/template.h"

namespace Zeph {
namespace {

const Kind<UnitIconList> kind("UnitIconList");

}  // namespace

void UnitIconList::SetDataList(std::vector<UnitIconData> all, UnitIcon::Event onClick, UnitIcon::Event onHold,
                               float scrollPosition) {
  places = std::move(all);
  places.resize((places.size() + COLUMN_COUNT - 1) / COLUMN_COUNT * COLUMN_COUNT);
  click = std::move(onClick);
  hold = std::move(onHold);
  UpdateList(false);
  scroller->SetOffset({0, scrollPosition});
}

void UnitIconList::SetData(size_t index, UnitIconData place) {
  places.at(index) = std::move(place);
  UpdateList(true);
}

void UnitIconList::UpdateList(bool stays) {
  std::vector<std::vector<UnitIconData>> rows;
  for (const UnitIconData& place : places) {
    if (rows.empty() || rows.back().size() == COLUMN_COUNT) rows.emplace_back();
    rows.back().push_back(place);
  }
  const auto draw = [this](ListRow& view, const std::vector<UnitIconData>& five) {
    const auto icons = view.node->GetBelow<UnitIcon>(true);
    for (size_t i = 0; i < five.size(); ++i) {
      icons.at(i)->SetEvents(click, hold);
      icons[i]->UpdateData(five[i]);
    }
  };
  stays ? ReplaceDataList(std::move(rows), draw) : ScrollListController::SetDataList(std::move(rows), draw);
}

}  // namespace Zeph
