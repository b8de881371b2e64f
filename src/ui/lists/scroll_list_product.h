#pragma once

#include <memory>

#include "engine/scene/tween.h"
#include "ui/lists/custom_cell_view.h"

namespace Zeph {

/// Draws the rows of a ScrollListController. Stands on the top node of the row's layout.
class ScrollListProduct : public Component {
 public:
  Ref<CustomCellView> cellView;

  /// From half its width aside; one row after the other.
  void SlideIn();

 protected:
  virtual void SetData(CellData& row) = 0;

  void Awake() override;

 private:
  Tween slide;
};

}  // namespace Zeph
