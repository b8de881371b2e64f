/*
 * Measures the row's layout when a size is first asked for, then gives each row that width or
 * height, by the list's direction.
 */
#include "ui/lists/scroll_list_controller_ex.h"

#include "engine/scene/template.h"

namespace Zeph {
namespace {

const Kind<ScrollListControllerEx> kind("ScrollListControllerEx");

}  // namespace

float ScrollListControllerEx::GetCellViewSize(RecyclingList& list, int) {
  if (childSize == Vec2{}) childSize = list.MeasureCellView<CellViewEx>(cell);
  return list.isHorizontal ? childSize.x : childSize.y;
}

}  // namespace Zeph
