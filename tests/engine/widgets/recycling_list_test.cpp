/*
 * Scrolls a list of 500 rows and checks that a handful of views serves them, each at its right
 * place. The list asks its delegate for the number of rows, their heights and, for those near the
 * view, a filled CellView. Rows of two heights make a place depend on the rows before it. The
 * tests move the list by offset, jump, reload or finger, and then read the active views back as a
 * string of row numbers.
 */
#include "engine/widgets/recycling_list.h"

#include <filesystem>
#include <fstream>
#include <stdexcept>

#include "tests/engine/widgets/touched_app.h"
#include "tests/support/temporary_folder.h"

using namespace engine;

namespace {

/// Rows that are as high as their number says; 13 can't be drawn.
struct Filler : Component, ListDelegate {
  int GetNumberOfCells(RecyclingList&) override { return count; }
  float GetCellViewSize(RecyclingList&, int dataIndex) override { return dataIndex % 2 ? 60 : 100; }
  CellView* GetCellView(RecyclingList& list, int dataIndex) override {
    auto& view = list.GetCellView<CellView>("row", dataIndex);
    // Thrown after the list has handed out a view, so the list has to cope with one that never
    // came back filled.
    if (dataIndex == 13) throw std::runtime_error("unlucky");
    view.node->name = std::to_string(dataIndex);
    return &view;
  }
  int count = 500;
};

// Writes the layout the list builds its "row" views from.
struct RowLayout {
  RowLayout() {
    std::filesystem::create_directory(folder.path / "layouts");
    std::ofstream(folder.path / "layouts/row.xml") << "<node size=\"500 50\"/>";
  }
  TemporaryFolder folder;
};

/// A view of 400 on rows of 100 and 60 in turn, 10 apart: two of them every 180.
class RecyclingListTest : protected RowLayout, public TouchedApp {
 protected:
  RecyclingListTest() : TouchedApp(folder.path) {
    list.spacing = 10;
    list.SetDelegate(filler);
    app.Frame(frame);
  }

  const Node& Rows() const { return *list.Content()->Children().front(); }
  /// "0 1 2": the rows that have a view, each of which must stand at its own place.
  std::string Shown() const {
    std::string shown;
    for (const auto& row : Rows().Children()) {
      if (!row->IsActive()) continue;
      const int index = row->Get<CellView>()->dataIndex;
      shown += (shown.empty() ? "" : " ") + row->name;
      // A pair takes 100 + 10 + 60 + 10 = 180, and its second row begins 110 in: row 3 starts at
      // 180 + 110 = 290.
      const float start = 180.f * static_cast<float>(index / 2) + (index % 2 ? 110 : 0);
      const Box place = row->WorldBounds(), view = node.WorldBounds();
      EXPECT_FLOAT_EQ(view.top - place.top, start - list.Offset().y) << row->name;
      EXPECT_FLOAT_EQ(place.Height(), index % 2 ? 60 : 100);
    }
    return shown;
  }

  Node& node = Put({0, 0}, {600, 400});
  RecyclingList& list = node.Add<RecyclingList>();
  Filler& filler = node.Add<Filler>();
};

TEST_F(RecyclingListTest, OnlyWhatCanBeSeenHasAView) {
  const struct {
    float offset;
    const char* shown;  // a row has a shadow and marks: it comes 32 earlier and goes 32 later
    int first, last;
  } cases[] = {
      {0, "0 1 2 3 4", 0, 4},
      {100, "0 1 2 3 4 5", 0, 5},
      {145, "1 2 3 4 5 6", 1, 6},
      {3600, "39 40 41 42 43 44", 40, 44},
      {100000, "494 495 496 497 498 499", 495, 499},
      {50, "0 1 2 3 4 5", 0, 4},
  };
  for (const auto& each : cases) {
    list.SetOffset({0, each.offset});
    app.Frame(frame);
    EXPECT_EQ(Shown(), each.shown) << each.offset;
    EXPECT_EQ(list.StartDataIndex(), each.first) << each.offset;
    EXPECT_EQ(list.EndDataIndex(), each.last) << each.offset;
  }
  // Views are used again, even after jumps across the whole list.
  EXPECT_LE(Rows().Children().size(), 8u);
}

TEST_F(RecyclingListTest, ReloadsAtAnyPlace) {
  const Node* third = Rows().Find("2");
  list.ReloadData();
  EXPECT_EQ(third->name, "2") << "the view that has a row already keeps it";
  filler.count = 9;
  // The number is a part of the way, 1 being the end. Nine rows are 820 high, so the offset is 420
  // and row 3, which ends at 350, has no view.
  list.ReloadData(1);
  EXPECT_EQ(Shown(), "4 5 6 7 8");
  filler.count = 1;
  list.ReloadData(1);
  EXPECT_EQ(Shown(), "0");
  filler.count = 0;
  list.ReloadData();
  EXPECT_EQ(Shown(), "");
  EXPECT_EQ(list.EndDataIndex(), -1);
}

TEST_F(RecyclingListTest, ARowThatCantBeDrawnLeavesTheOthersAlone) {
  list.JumpToDataIndex(12);
  // Row 13 lies in this view and throws, which is logged once. The jumps after it must find the
  // list still working.
  EXPECT_EQ(TakeLog().size(), 1u);
  list.JumpToDataIndex(14);
  list.JumpToDataIndex(40);
  EXPECT_EQ(Shown(), "39 40 41 42 43 44");
}

TEST_F(RecyclingListTest, SnapsToARowAndTellsWhich) {
  std::vector<int> rests;
  list.isSnapping = true;
  list.snapped.Subscribe(list, [&](int row) { rests.push_back(row); });
  Down({0, -100});
  MoveTo({0, -80});
  MoveTo({0, 20}, 8);
  // Holding still takes the speed out of the drag, so the list isn't thrown and goes to the
  // nearest row, number 1 at 110.
  Frames(5);
  Up();
  Run(1);
  EXPECT_FLOAT_EQ(list.Offset().y, 110);
  // Rows that don't exist are passed over: the list neither moves nor tells of a rest.
  for (const int missing : {-1, 500}) list.JumpToDataIndex(missing, 1);
  list.JumpToDataIndex(4, 1);
  Run(0.5);
  // Halfway in time from 110 to row 4 at 360 is 235.
  EXPECT_NEAR(list.Offset().y, 235, 10);
  Run(1);
  EXPECT_EQ(rests, (std::vector{1, 4}));
}

TEST_F(RecyclingListTest, ComesFromTheRight) {
  list.SetOffset({0, 500});
  list.SlideIn();
  EXPECT_FLOAT_EQ(list.Offset().y, 0);
  // The view is 600 wide around 0, so its left edge is at -300 and the rows start one whole width
  // to the right. They also start from the top, whatever the offset was.
  EXPECT_FLOAT_EQ(Rows().WorldBounds().left, 300);
  Run(0.3);
  EXPECT_FLOAT_EQ(Rows().WorldBounds().left, -300);
}

}  // namespace
