#include "partner/unit_icon_list.h"

#include "engine/scene/template.h"

namespace Zeph {
namespace {

const Kind<UnitIconList> kind("UnitIconList");

}  // namespace

void UnitIconList::SetDataList(std::vector<UnitIconData> places, const UnitIcon::Event& onClick,
                               const UnitIcon::Event& onHold, float scrollPosition) {
  std::vector<std::vector<UnitIconData>> rows;
  for (auto& place : places) {
    if (rows.empty() || rows.back().size() == COLUMN_COUNT) rows.emplace_back();
    rows.back().push_back(std::move(place));
  }
  if (!rows.empty()) rows.back().resize(COLUMN_COUNT);
  Show(std::move(rows), [onClick, onHold](ListRow& view, const std::vector<UnitIconData>& five) {
    const auto icons = view.node->GetBelow<UnitIcon>(true);
    for (size_t i = 0; i < five.size(); ++i) {
      icons.at(i)->SetEvents(onClick, onHold);
      icons[i]->UpdateData(five[i]);
    }
  });
  scroller->SetOffset({0, scrollPosition});
}

}  // namespace Zeph
