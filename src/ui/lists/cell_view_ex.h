#pragma once

#include <memory>

#include "core/engine.h"
#include "engine/base/signal.h"
#include "engine/widgets/button.h"
#include "engine/widgets/recycling_list.h"
#include "ui/input/ui_click_extension.h"
#include "ui/lists/cell_data.h"

namespace Zeph {

/// Shows a row of a ScrollListControllerEx.
class CellViewEx : public CellView {
 public:
  std::shared_ptr<CellDataEx> data;

  virtual void SetData(std::shared_ptr<CellDataEx> next) { data = std::move(next); }
};

/// Shows rows of one class, and draws only when it gets another one.
template <class T>
class TypedCellView : public CellViewEx {
 public:
  Property<std::shared_ptr<T>> cellProperty;

  void SetData(std::shared_ptr<CellDataEx> next) override {
    CellViewEx::SetData(std::move(next));
    cellProperty.Set(std::dynamic_pointer_cast<T>(data));
  }

 protected:
  /// None before the first row, and for a row of another class.
  virtual void UpdateUI(T* row) = 0;

  void Awake() override {
    cellProperty.Subscribe(*this, [this](const std::shared_ptr<T>& row) { UpdateUI(row.get()); });
  }
};

/// A row that one can tap.
template <class T>
class BaseNovelListProduct : public TypedCellView<T> {
 protected:
  virtual void OnClick(T& row) = 0;

  void Awake() override {
    if (auto* button = this->node->template Get<Button>()) {
      UIClickExtension::OnBindClickAsObservable(*button).Subscribe(*this, [this] {
        if (const auto row = this->cellProperty.Get()) OnClick(*row);
      });
    }
    TypedCellView<T>::Awake();
  }
};

/// One that may come in with a movement of its own, whenever it gets a row.
template <class T>
class BaseQuestListProduct : public BaseNovelListProduct<T> {
 public:
  void SetData(std::shared_ptr<CellDataEx> next) override {
    BaseNovelListProduct<T>::SetData(std::move(next));
    SlideIn();
  }

 protected:
  virtual void SlideIn() {}
};

}  // namespace Zeph
