#include "ui/lists/scroll_list_controller.h"

#include "engine/scene/template.h"

namespace Zeph {
namespace {

const Kind<ScrollListController> kind("ScrollListController");

}  // namespace

void ScrollListController::Wire(Wires& w) {
  ListController::Wire(w);
  w.Set(cellSize, "cellSize");
}

float ScrollListController::GetCellViewSize(RecyclingList&, int dataIndex) {
  const auto* sized = dataList[static_cast<size_t>(dataIndex)]->ConvertTo<ViewDrivenCellSizes::Data>();
  return sized ? sized->cellSize : cellSize;
}

}  // namespace Zeph
