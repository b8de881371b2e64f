/*
 * Keeps the rows of a snapping list and the index on which it last came to rest, and tells
 * subscribers of both. Reload fills the list through the base class. A snap of the scroller
 * reaches OnSnapped, which stores the index before it emits.
 */
#pragma once

#include <cstdio>
#include <string>

#include "ui/lists/cell_view_ex.h"
#include "ui/lists/list_controller.h"

namespace Zeph {

// Gives its record as a bare pointer, while cellProperty keeps sharing the ownership; null before
// the first row.
template <class T>
class ScrollListSnapView : public TypedCellView<T> {
 public:
  T* CellData() const { return this->cellProperty.Get().get(); }
};

/// A list that always rests on one of its rows, and tells which. Its <list> has snap="true".
template <class T>
class ScrollListSnapController : public ListController<T, CellViewEx> {
  using Base = ListController<T, CellViewEx>;

 public:
  /// Of every row.
  float viewSize = 256;
  // Set by a snap; Reload and Jump don't touch it. After a shorter set of rows it can lie past the
  // end, and CurrentData then gives null.
  int currentIndex = 0;

  /// None: the same rows anew.
  void Reload(const typename Base::Rows* rows = nullptr) {
    if (rows) this->dataList = *rows;
    Base::Reload(0);
  }
  void Jump(int index) {
    if (Has(index)) this->scroller->JumpToDataIndex(index, 1);
  }
  T* CurrentData() const {
    return Has(currentIndex) ? this->dataList[static_cast<size_t>(currentIndex)].get() : nullptr;
  }
  int StartIndex() const { return this->scroller->StartDataIndex(); }
  int EndIndex() const { return this->scroller->EndDataIndex(); }

  Stream<std::shared_ptr<T>> OnChangeDataAsObservable() const { return dataSubject; }
  Stream<int> OnChangeIndexAsObservable() const { return idxSubject; }

  float GetCellViewSize(RecyclingList&, int) override { return viewSize; }
  CellView* GetCellView(RecyclingList& list, int dataIndex) override {
    CellView* view = Base::GetCellView(list, dataIndex);
    char name[32];
    // Pads to five digits: row 7 becomes Cell00007.
    std::snprintf(name, sizeof name, "Cell%05d", dataIndex);
    view->node->name = name;
    return view;
  }

 protected:
  void OnEnable() override {
    snaps = this->scroller->snapped.Subscribe(*this, [this](int dataIndex) { OnSnapped(dataIndex); });
  }
  // Without this, each new OnEnable would add to a subscription still running.
  void OnDisable() override { snaps.End(); }

 private:
  bool Has(int index) const { return index >= 0 && index < static_cast<int>(this->dataList.size()); }
  void OnSnapped(int dataIndex) {
    currentIndex = dataIndex;
    // The index goes out first, and CurrentData already gives the new row to those who hear it.
    idxSubject.Emit(dataIndex);
    dataSubject.Emit(this->dataList[static_cast<size_t>(dataIndex)]);
  }

  Signal<std::shared_ptr<T>> dataSubject;
  Signal<int> idxSubject;
  Subscription snaps;
};

}  // namespace Zeph
