#pragma once

#include "ui/lists/cell_view_ex.h"
#include "ui/lists/list_controller.h"

namespace Zeph {

/// A list of typed rows, each as large as its layout makes it.
///
///   <list name="scroller" style="paper" spacing="4" is="ScrollListControllerEx" cell="quest/StoryRow"/>
class ScrollListControllerEx : public ListController<CellDataEx, CellViewEx> {
 public:
  /// Behind the rows that there are; who means other rows replaces them.
  template <class T>
  void SetDataList(const std::vector<std::shared_ptr<T>>& rows, float scrollFactor = 0) {
    dataList.insert(dataList.end(), rows.begin(), rows.end());
    Reload(scrollFactor);
  }
  template <class T>
  void ReplaceDataList(const std::vector<std::shared_ptr<T>>& rows, float scrollFactor = 0) {
    dataList.assign(rows.begin(), rows.end());
    Reload(scrollFactor);
  }

  float GetCellViewSize(RecyclingList& list, int dataIndex) override;

 private:
  Vec2 childSize;
};

}  // namespace Zeph
