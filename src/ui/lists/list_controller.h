#pragma once

#include <memory>
#include <string>
#include <vector>

#include "core/engine.h"
#include "engine/base/log.h"
#include "engine/scene/wires.h"
#include "engine/widgets/recycling_list.h"

namespace Zeph {

/// Gives the rows of a screen to the list on its node, or below it. Each row is drawn by a View made from one
/// layout.
template <class Row, class View>
class ListController : public Component, public ListDelegate {
 public:
  using Rows = std::vector<std::shared_ptr<Row>>;

  Ref<RecyclingList> scroller;
  /// The layout of a row.
  std::string cell;
  Rows dataList;

  void ResizeScroll(float scrollFactor, const std::vector<float>& cellSizeList) {
    scroller->ResizeRows(cellSizeList, scrollFactor);
  }

  int GetNumberOfCells(RecyclingList&) override { return static_cast<int>(dataList.size()); }
  CellView* GetCellView(RecyclingList& list, int dataIndex) override {
    View& view = list.GetCellView<View>(cell, dataIndex);
    view.SetData(dataList[static_cast<size_t>(dataIndex)]);
    return &view;
  }

  void Wire(Wires& w) override {
    w.Set(cell, "cell");
    scroller = node->GetFirstBelow<RecyclingList>(true);
    if (!scroller) LogError(TypeName(*this) + " needs a <list>");
  }

 protected:
  void Reload(float scrollFactor) {
    scroller->SetDelegate(*this);
    scroller->ReloadData(scrollFactor);
  }
};

}  // namespace Zeph
