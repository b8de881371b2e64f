#pragma once

#include <memory>

namespace Zeph {

/// What one row of a list shows. The screen that made it keeps it, too.
struct CellData {
  virtual ~CellData() = default;

  /// None when it is something else.
  template <class T>
  T* ConvertTo() {
    return dynamic_cast<T*>(this);
  }
};

namespace ViewDrivenCellSizes {

/// A row that says itself how much room it takes.
struct Data : CellData {
  float cellSize = 0;
};

}  // namespace ViewDrivenCellSizes

/// The same for lists of typed views.
struct CellDataEx : CellData {};

}  // namespace Zeph
