#pragma once

#include <map>
#include <string>
#include <utility>
#include <vector>

#include "engine/scene/node.h"
#include "engine/widgets/scroll_view.h"

namespace engine {

class RecyclingList;

/// Shows one row of a list. When that row leaves the view, it serves another one.
class CellView : public Component {
 public:
  /// Of the row that it shows, or showed last.
  int dataIndex = -1;

 private:
  std::string layout;
  Vec2 ownSize;  // as the layout has it
  friend class RecyclingList;
};

/// Who fills a list.
struct ListDelegate {
  virtual ~ListDelegate() = default;
  virtual int GetNumberOfCells(RecyclingList& list) = 0;
  /// Along the list.
  virtual float GetCellViewSize(RecyclingList& list, int dataIndex) = 0;
  /// Takes a view from the list and gives it the row. None leaves the row's place empty.
  virtual CellView* GetCellView(RecyclingList& list, int dataIndex) = 0;
};

/// A list of any length: only rows that can be seen have a view.
///
///   <list style="paper" spacing="4" padding="24 26 24 24"/>
class RecyclingList : public ScrollView {
 public:
  float spacing = 0;
  Box padding;
  /// Always comes to rest with a row exactly at the list's start.
  bool isSnapping = false;
  /// Tells the row at which the list has come to rest.
  Signal<int> snapped;

  /// The list fills at its next step.
  void SetDelegate(ListDelegate& next);
  /// Asks for everything anew. The factor says where the list stands then: 0 is its start, 1 its end.
  void ReloadData(float factor = 0);
  /// The same, and it stays where it stands.
  void ReloadInPlace();
  /// A row that there isn't leaves it where it stands.
  void JumpToDataIndex(int dataIndex, double seconds = 0);

  /// The first and the last row in sight; 0 and -1 in an empty list.
  int StartDataIndex() const { return RowsInSight(0).first; }
  int EndDataIndex() const { return RowsInSight(0).second; }
  /// The row that stands nearest to the list's start: the one on which a snapping list rests.
  int NearestDataIndex() const { return RowNear(Offset()); }

  /// The rows slide in from the right.
  void SlideIn();
  void SlideOut();

  void Build(ElementBuild& build);

  // ---- for the delegate

  /// A view for this row: a new one, or one that is no longer needed. That one still shows its former row.
  template <class T>
  T& GetCellView(const std::string& layout, int dataIndex) {
    return dynamic_cast<T&>(Take(layout, dataIndex, AddView<T>));
  }
  /// How large the layout makes a view.
  template <class T>
  Vec2 MeasureCellView(const std::string& layout) {
    return FindResting(layout, -1, AddView<T>).ownSize;
  }

 protected:
  void Awake() override;
  void LateUpdate() override;
  std::optional<Vec2> RestNear(Vec2 end) const override;
  void OnArrived() override;

 private:
  using Adder = CellView& (*)(Node&);
  template <class T>
  static CellView& AddView(Node& node) {
    return node.GetOrAdd<T>();
  }
  CellView& FindResting(const std::string& layout, int dataIndex, Adder add);
  CellView& Take(const std::string& layout, int dataIndex, Adder add);
  void Rest(CellView& view);

  float Along(Vec2 v) const { return isHorizontal ? v.x : v.y; }
  int Count() const { return static_cast<int>(starts.size()) - 1; }
  /// The rows in sight, and those up to so many units before and behind them.
  std::pair<int, int> RowsInSight(float more) const;
  int RowNear(Vec2 offset) const;
  Vec2 OffsetOf(int dataIndex) const;

  void Furnish();
  void Reload();
  void Measure();
  void Place(const CellView& view) const;
  void ShowRows();
  void Slide(float from, float to, double seconds, Ease ease);

  Ref<ListDelegate> delegate;
  bool isReloadDue = false;
  std::vector<float> starts{0};  // of each row, from the first one's; then of one that would follow the last
  Ref<Node> rows;
  std::map<int, Ref<CellView>> shown;
  std::vector<Ref<CellView>> resting;
  Vec2 shownOffset, shownSize;
  Tween slide;
};

}  // namespace engine
