#pragma once

#include "ui/lists/custom_cell_view.h"
#include "ui/lists/list_controller.h"

namespace Zeph {

/// A list of rows of one size, each drawn by the ScrollListProduct of the row's layout.
///
///   <list name="scrollController" style="paper" spacing="4" is="ScrollListController" cell="menu/Row"
///   cellSize="84"/>
class ScrollListController : public ListController<CellData, CustomCellView> {
 public:
  float cellSize = 0;

  /// In place of the rows that there were. The factor says where the list stands then: 0 is its start, 1 its end.
  template <class T>
  void SetDataList(const std::vector<std::shared_ptr<T>>& rows, float scrollFactor = 0) {
    dataList.assign(rows.begin(), rows.end());
    Reload(scrollFactor);
  }
  /// Counts from the next reload on.
  void SetCellSize(float size) { cellSize = size; }

  void SlideIn() { scroller->SlideIn(); }
  void SlideOut() { scroller->SlideOut(); }

  float GetCellViewSize(RecyclingList& list, int dataIndex) override;
  void Wire(Wires& w) override;
};

}  // namespace Zeph
