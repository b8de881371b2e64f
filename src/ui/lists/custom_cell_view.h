#pragma once

#include <memory>

#include "core/engine.h"
#include "engine/base/signal.h"
#include "engine/widgets/recycling_list.h"
#include "ui/lists/cell_data.h"

namespace Zeph {

/// Hands each row that it gets to whoever draws it.
class CustomCellView : public CellView {
 public:
  std::shared_ptr<CellData> data;

  void SetData(std::shared_ptr<CellData> next) {
    data = std::move(next);
    DataSubject.Emit(data);
  }
  Stream<std::shared_ptr<CellData>> ObservableItemData() const { return DataSubject; }

 private:
  Signal<std::shared_ptr<CellData>> DataSubject;
};

}  // namespace Zeph
