#pragma once

#include <functional>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "core/engine.h"
#include "engine/scene/tween.h"
#include "engine/widgets/recycling_list.h"

namespace Zeph {

/// A row of a RecordList, while it is drawn. It has shown other records before: set every part each time.
class ListRow : public CellView {
 public:
  /// A part by its name in the row's layout, or of the row itself.
  template <class T>
  T& Part(std::string_view name = {}) const {
    Node* holder = name.empty() ? node : node->FindBelow(name);
    if constexpr (std::is_same_v<T, Node>) {
      return *Ref<Node>(holder);
    } else {
      return *Ref<T>(holder ? holder->Get<T>() : nullptr);
    }
  }

  /// From half its width aside; one row after the other.
  void SlideIn();

 private:
  Tween slide;
  std::set<std::string, std::less<>> bound;  // the buttons that the list hears
  friend class RecordList;
};

/// The list of a page. The page hands it records, the layout names the layout of a row, and a function draws one:
///
///   <list name="letters" style="paper" spacing="4" is="RecordList" row="letters/Row"/>
///
///   letters->Show(AllLetters(), [](ListRow& row, const Letter& letter) {
///     row.Part<Button>().SetText(letter.title);
///   }).OnTap(*this, [this](const Letter& letter) { StartNextScene("Letter", letter.id); });
class RecordList : public Component, public ListDelegate {
 public:
  /// For who wants to know or say where it stands.
  Ref<RecyclingList> scroller;
  /// The layout of a row. Rows are as large as it says.
  std::string row;

  /// What is shown, for who wants to hear of it.
  template <class T>
  class Shown {
   public:
    using Action = std::function<void(const T&)>;

    /// Tells whose row is tapped, in the click group of all buttons.
    const Shown& OnTap(const Object& owner, Action action) const { return OnTap("", owner, std::move(action)); }
    /// The same for a button within the row, by its name.
    const Shown& OnTap(std::string button, const Object& owner, Action action) const {
      list.Hear({std::move(button), owner, [all = records, action = std::move(action)](int index) {
                   action(all->at(static_cast<size_t>(index)));
                 }});
      return *this;
    }

   private:
    Shown(RecordList& of, std::shared_ptr<const std::vector<T>> shown) : list(of), records(std::move(shown)) {}
    RecordList& list;
    std::shared_ptr<const std::vector<T>> records;
    friend class RecordList;
  };

  /// These records and no others, from the first one on.
  template <class T, class Draw>
  Shown<T> Show(std::vector<T> records, Draw draw) {
    return Take(std::move(records), std::move(draw), false);
  }
  /// The same, but the list stays where it stands: after something on it has changed.
  template <class T, class Draw>
  Shown<T> Refresh(std::vector<T> records, Draw draw) {
    return Take(std::move(records), std::move(draw), true);
  }

  /// From the right, and back to it.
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
  Shown<T> Take(std::vector<T> records, Draw draw, bool stays) {
    const auto shown = std::make_shared<const std::vector<T>>(std::move(records));
    Take(
        static_cast<int>(shown->size()),
        [shown, draw = std::move(draw)](ListRow& view, int index) {
          draw(view, (*shown)[static_cast<size_t>(index)]);
        },
        stays);
    return {*this, shown};
  }
  void Take(int length, std::function<void(ListRow&, int)> drawing, bool stays);
  void Hear(Listener listener);
  void Bind(ListRow& view, const std::string& button);
  void Tell(const std::string& button, int index) const;

  int count = 0;
  std::function<void(ListRow&, int)> drawRow;
  std::vector<Listener> listeners;
  float rowSize = 0;
};

}  // namespace Zeph
