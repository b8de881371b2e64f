#pragma once

#include <vector>

#include "ui/lists/scroll_list_controller.h"
#include "ui/partners/unit_icon.h"

namespace Zeph {

/// Cards side by side, five to a row:
///
///   <list name="unitIconList" style="cards" spacing="14" is="UnitIconList" row="partner/UnitRow"/>
class UnitIconList : public ScrollListController {
 public:
  static constexpr size_t COLUMN_COUNT = 5;

  /// The last row is filled up with places where nothing can lie. The list stands at its start, or so far from it.
  void SetDataList(std::vector<UnitIconData> all, UnitIcon::Event onClick, UnitIcon::Event onHold,
                   float scrollPosition = 0);
  // The places where nothing can lie count, too.
  const UnitIconData& GetData(size_t index) const { return places.at(index); }
  /// Something else lies there from now on, and the list stays where it stands.
  void SetData(size_t index, UnitIconData place);
  /// How far it stands from its start.
  float ScrollPosition() const { return scroller->Offset().y; }

 private:
  void UpdateList(bool stays);

  std::vector<UnitIconData> places;
  UnitIcon::Event click, hold;
};

}  // namespace Zeph
