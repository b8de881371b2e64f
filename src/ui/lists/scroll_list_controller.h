#pragma once

#include <any>
#include <functional>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "core/engine.h"
#include "engine/scene/part_of.h"
#include "engine/scene/tween.h"
#include "engine/widgets/recycling_list.h"

namespace Zeph {

/// A row of a ScrollListController, while it is drawn. It has shown other records before: set every part each time.
class ListRow : public CellView {
 public:
  /// A part by its name in the row's layout, or of the row itself.
  template <class T>
  T& Part(std::string_view name = {}) const {
    return PartOf<T>(*node, name);
  }

  /// The row slides in from half its width aside; each one a little later than the one above.
  void SlideIn();

 private:
  Tween slide;
  std::set<std::string, std::less<>> bound;  // the buttons that the list hears
  friend class ScrollListController;
};

/// The list of a page. The page hands it records, the layout names the layout of a row, and a function draws one:
///
///   <list name="letters" style="paper" spacing="4" is="ScrollListController" row="letters/Row"/>
///
///   letters->SetDataList(AllLetters(), [](ListRow& row, const Letter& letter) {
///     row.Part<Button>().SetText(letter.title);
///   }).OnTap(*this, [this](const Letter& letter) { StartNextScene("Letter", letter.id); });
///
/// Records come in a vector: of a table they are `Master().m_still.Copy()`.
///
/// Rows are as large as their layout says. Where each has a size of its own, a third function tells it:
///
///   letters->SetDataList(AllLetters(), DrawLetter, [](const Letter& letter) { return letter.isLong ? 168 : 84; });
class ScrollListController : public Component, public ListDelegate {
 public:
  template <class T>
  using SizeOf = std::function<float(const std::type_identity_t<T>&)>;

  /// The list itself, to read or set how far it is scrolled.
  Ref<RecyclingList> scroller;
  /// The layout of a row.
  std::string row;

  /// The shown records, to subscribe to taps on them.
  template <class T>
  class Shown {
   public:
    using Action = std::function<void(const T&)>;

    /// Tells whose row is tapped, in the click group of all buttons.
    const Shown& OnTap(const Object& owner, Action action) const { return OnTap("", owner, std::move(action)); }
    /// The same for a button within the row, by its name.
    const Shown& OnTap(std::string button, const Object& owner, Action action) const {
      list.Hear({std::move(button), owner,
                 [all = records, action = std::move(action)](int index) { action(all->at(index)); }});
      return *this;
    }

   private:
    Shown(ScrollListController& of, std::shared_ptr<const std::vector<T>> shown)
        : list(of), records(std::move(shown)) {}
    ScrollListController& list;
    std::shared_ptr<const std::vector<T>> records;
    friend class ScrollListController;
  };

  /// Shows these records instead of the former ones, and begins at the list's start.
  template <class T, class Draw>
  Shown<T> SetDataList(std::vector<T> all, Draw draw, SizeOf<T> size = {}) {
    return Take(std::move(all), std::move(draw), std::move(size), false);
  }
  /// The same, but the list stays where it stands: after something on it has changed.
  template <class T, class Draw>
  Shown<T> ReplaceDataList(std::vector<T> all, Draw draw, SizeOf<T> size = {}) {
    return Take(std::move(all), std::move(draw), std::move(size), true);
  }
  /// The record on which a list that snaps has come to rest. None in an empty list.
  template <class T>
  const T* AtRest() const {
    const auto* all = std::any_cast<std::shared_ptr<const std::vector<T>>>(&records);
    return all && count > 0 ? &(*all)->at(scroller->NearestDataIndex()) : nullptr;
  }

  /// The rows slide in from the right.
  void SlideIn() { scroller->SlideIn(); }
  void SlideOut() { scroller->SlideOut(); }

  int GetNumberOfCells(RecyclingList&) override { return count; }
  float GetCellViewSize(RecyclingList& list, int index) override;
  CellView* GetCellView(RecyclingList& list, int index) override;
  void Wire(Wires& w) override;

 private:
  struct Listener {
    std::string button;
    Ref<const Object> owner;
    std::function<void(int)> action;
  };

  template <class T, class Draw>
  Shown<T> Take(std::vector<T> all, Draw draw, SizeOf<T> size, bool stays) {
    const auto shown = std::make_shared<const std::vector<T>>(std::move(all));
    records = shown;
    sizeOf = {};
    if (size) sizeOf = [shown, size](int index) { return size((*shown)[index]); };
    Take(
        static_cast<int>(shown->size()),
        [shown, draw = std::move(draw)](ListRow& view, int index) { draw(view, (*shown)[index]); }, stays);
    return {*this, shown};
  }
  void Take(int length, std::function<void(ListRow&, int)> drawing, bool stays);
  void Hear(Listener listener);
  void Bind(ListRow& view, const std::string& button);
  void PassOn(const std::string& button, int index) const;

  std::any records;  // a shared list of them
  int count = 0;
  std::function<void(ListRow&, int)> drawRow;
  std::vector<Listener> listeners;
  std::function<float(int)> sizeOf;  // none: all are of the layout's
  float rowSize = 0;
};

}  // namespace Zeph
