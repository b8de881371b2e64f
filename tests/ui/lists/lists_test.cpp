/*
 * Checks the scrolling list that keeps only the rows near its window, and two helpers that go with
 * lists: the picture of a row and the dots for pages. A list gets its records together with a
 * function that writes one record into a row. Here that function makes the text the name of the
 * row's node, so that Shown can read off which records have rows at the moment. Since rows are
 * used again for other records, several tests ask whether something of the former record is left
 * behind.
 */
#include <cmath>
#include <filesystem>
#include <fstream>

#include "engine/scene/input.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/toggle.h"
#include "tests/support/running_app.h"
#include "tests/support/shipped_package.h"
#include "tests/support/temporary_folder.h"
#include "ui/lists/page_indicator.h"
#include "ui/lists/row_picture.h"
#include "ui/lists/scroll_list_controller.h"

using namespace Zeph;

namespace {

struct Word {
  std::string text;
  int number = 0;
};

std::vector<Word> Words(int count) {
  std::vector<Word> words;
  for (int i = 0; i < count; ++i) words.push_back({std::to_string(i), i});
  return words;
}

void Write(ListRow& row, const Word& word) { row.node->name = word.text; }

/// The game's package, with rows of two kinds.
struct PackageWithRows {
  // The layouts are written into the folder before the app starts on it. "Word" is 80 high and has
  // a second button inside, "Flat" has no size at all.
  PackageWithRows() {
    LinkShippedPackage(folder.path);
    std::ofstream(folder.path / "layouts/Word.xml")
        << "<button size=\"500 80\"><button name=\"buy\" at=\"right 0 0\" size=\"100 80\"/></button>";
    std::ofstream(folder.path / "layouts/Flat.xml") << "<node at=\"top 0 0\"/>";
  }
  TemporaryFolder folder;
};

// The order of the bases matters: the folder must be ready before RunningApp gets its path, and it
// outlives the app because bases are destroyed in reverse.
class ListsTest : protected PackageWithRows, public RunningApp {
 protected:
  ListsTest() : RunningApp(folder.path) {}

  /// Over the upper half of the screen.
  ScrollListController& MakeList(const std::string& row = "Word") {
    Node& node = root.AddChild("List");
    // With the pivot at its lower edge the list begins at the middle of the screen and reaches 500
    // upwards.
    node.SetPlacement({{0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 0}, {}, {640, 500}});
    auto& scroller = node.Add<RecyclingList>();
    auto& list = node.Add<ScrollListController>();
    list.scroller = scroller;
    list.row = row;
    return list;
  }
  static std::string Shown(const Component& list) {
    std::string shown;
    for (const CellView* view : list.node->GetBelow<CellView>()) shown += view->node->name;
    return shown;
  }
  void Tap(const Node& node) {
    const Vec2 middle = node.WorldBounds().Middle();
    app.input.PointerDown(0, middle);
    app.input.PointerUp(0, middle);
    Run(0.5);
  }

  Node& root = app.scenes.Active().Root();
};

TEST_F(ListsTest, ItShowsTheRecordsThatItWasGivenLast) {
  auto& list = MakeList();
  list.SetDataList(std::vector<Word>{{"い"}, {"ろ"}}, Write);
  list.SetDataList(std::vector<Word>{{"は"}}, Write);
  EXPECT_EQ(Shown(list), "は");
  list.SetDataList(std::vector<Word>{}, Write);
  EXPECT_EQ(Shown(list), "");
}

TEST_F(ListsTest, OtherRecordsBeginAtTheTopAndARefreshedListStaysWhereItStands) {
  auto& list = MakeList();
  list.SetDataList(Words(50), Write);
  // Twenty rows of 80 down, so that a jump back to the top would be seen.
  list.scroller->SetOffset({0, 1600});
  app.Frame(0.1);
  const std::string before = Shown(list);
  list.ReplaceDataList(Words(49), Write);
  EXPECT_EQ(Shown(list), before);
  // Three rows don't fill the window, so there is nothing to scroll and the old offset can't be
  // kept.
  list.ReplaceDataList(Words(3), Write);
  EXPECT_EQ(Shown(list), "012");
  list.ReplaceDataList(Words(50), Write);
  list.scroller->SetOffset({0, 1600});
  list.SetDataList(Words(50), Write);
  // The same number of records as before, yet SetDataList goes back to the top where
  // ReplaceDataList would have stayed.
  EXPECT_EQ(list.scroller->Offset().y, 0);
}

TEST_F(ListsTest, ATapTellsTheRecordThatIsShown) {
  auto& list = MakeList();
  std::string told;
  const auto show = [&](const std::string& text) {
    list.SetDataList(std::vector<Word>{{text}}, Write)
        .OnTap(list, [&](const Word& word) { told += word.text; })
        .OnTap("buy", list, [&](const Word& word) { told += "buy " + word.text; });
  };
  show("い");
  show("ろ");  // on the same row
  const Node& row = *list.node->GetBelow<ListRow>()[0]->node;
  Tap(row);
  // Only the new record, and only once: handlers of the first filling must not stay on the row
  // that is used again. The exchange empties told for the next check.
  EXPECT_EQ(std::exchange(told, {}), "ろ");
  Tap(*row.FindBelow("buy"));
  // The inner button tells its own handler and not the row's as well.
  EXPECT_EQ(std::exchange(told, {}), "buy ろ");

  // A tap may fill the list anew.
  list.SetDataList(std::vector<Word>{{"は"}}, Write).OnTap(list, [&](const Word& word) {
    // The row is given up in the middle of its own tap, and word is read after that. The list has
    // to keep the record alive until the handler returns.
    list.SetDataList(std::vector<Word>{}, Write);
    told = word.text;
  });
  Tap(row);
  EXPECT_EQ(told, "は");
  EXPECT_EQ(Shown(list), "");
}

TEST_F(ListsTest, AListFilledUnseenIsThereWhenItIsShown) {
  Node& tab = root.AddChild("Tab");
  auto& list = MakeList();
  // The list moves under the tab before that is switched off, so it gets its records while it is
  // inactive and must make up for it on waking.
  list.node->SetParent(&tab);
  tab.SetActive(false);
  std::string told;
  list.SetDataList(std::vector<Word>{{"い"}, {"ろ"}}, Write).OnTap(list, [&](const Word& word) {
    told = word.text;
  });
  tab.SetActive(true);
  EXPECT_EQ(Shown(list), "いろ");
  Tap(*list.node->GetBelow<ListRow>()[1]->node);
  EXPECT_EQ(told, "ろ");
}

TEST_F(ListsTest, ARecordMaySayHowHighItIs) {
  auto& list = MakeList();
  const auto heights = [&] {
    std::string all;
    for (const CellView* view : list.node->GetBelow<CellView>()) {
      all += std::to_string(std::lround(view->node->Size().y)) + " ";
    }
    return all;
  };
  const auto height = [](const Word& word) { return word.number % 2 ? 50.f : 200.f; };
  list.SetDataList(Words(50), Write, height);
  // The first four rows fill the 500 exactly; the fifth is kept although only its shadow reaches
  // into the window.
  EXPECT_EQ(heights(), "200 50 200 50 200 ") << "the next one's shadow";
  list.scroller->SetOffset({0, 200});
  app.Frame(0.1);
  list.ReplaceDataList(Words(4), Write, height);
  EXPECT_EQ(heights(), "200 50 200 50 ");
  // Four records are together just as high as the window, so the offset of 200 has to go back to
  // 0.
  EXPECT_EQ(list.scroller->Offset().y, 0);
  // Without the function for heights the rows take the 80 of their layout again.
  list.SetDataList(Words(2), Write);
  EXPECT_EQ(heights(), "80 80 ");
}

TEST_F(ListsTest, AListThatSnapsKnowsOnWhomItRests) {
  auto& list = MakeList();
  list.scroller->isSnapping = true;
  EXPECT_FALSE(list.AtRest<Word>());
  // The writer leaves the rows alone, so they keep the names that the list gives them, which is
  // how Cell00042 can be found below.
  list.SetDataList(Words(50), [](ListRow&, const Word&) {});
  EXPECT_EQ(list.AtRest<Word>()->number, 0);
  std::string rested;
  list.scroller->snapped.Subscribe(list, [&](int) { rested += list.AtRest<Word>()->text; });
  list.scroller->JumpToDataIndex(42, 1);
  Run(2);
  // Told once, at the end of the way; the records that the list passes aren't reported.
  EXPECT_EQ(rested, "42");
  EXPECT_TRUE(list.node->FindBelow("Cell00042"));
  list.SetDataList(std::vector<Word>{}, Write);
  EXPECT_FALSE(list.AtRest<Word>());
}

TEST_F(ListsTest, ARowWithoutAHeightSaysSo) {
  auto& list = MakeList("Flat");
  list.SetDataList(Words(500), Write);
  // Rows without a height would all fit into the window at once. The list must not make 500 of
  // them, and it complains once and not for each row.
  EXPECT_LT(list.node->GetBelow<ListRow>().size(), 20u);
  EXPECT_EQ(TakeLog(), std::vector<std::string>{"The row \"Flat\" has no height"});
}

TEST_F(ListsTest, ALatePictureForAFormerRowIsDropped) {
  std::map<std::string, bool> hasCome;
  const auto fetch = [&](const std::string& name) {
    struct Road {
      // A coroutine copies its parameters into its own frame, while the captures of a lambda would
      // be gone with the lambda. The flag may be a reference, since the entries of a std::map stay
      // in place when others are added.
      static Routine Go(bool& isHere, std::string name, std::function<void(SpriteRef)> show) {
        co_await Until([&isHere] { return isHere; });
        show(App::Get().sprites.Find(name));
      }
    };
    return [&hasCome, name](auto show) { return Road::Go(hasCome[name], name, std::move(show)); };
  };
  auto& picture = root.AddChild().Add<RowPicture>();
  const auto shown = [&] {
    const SpriteRef& sprite = picture.node->Get<Image>()->GetSprite();
    return sprite ? sprite->name : "";
  };
  picture.ShowWhenFetched(fetch("check-on"));
  hasCome["check-on"] = true;
  app.Frame(0.1);
  EXPECT_EQ(shown(), "check-on");
  picture.ShowWhenFetched(fetch("seal"));
  EXPECT_EQ(shown(), "") << "nothing of the former row";
  picture.ShowWhenFetched(fetch("rule"));
  // The picture that was asked for first comes after another has been asked for, and must not be
  // shown in its place.
  hasCome["seal"] = true;
  app.Frame(0.1);
  EXPECT_EQ(shown(), "");

  // A row that rests while its picture comes has it when it is back: it won't ask again.
  picture.node->SetActive(false);
  hasCome["rule"] = true;
  app.Frame(0.1);
  picture.node->SetActive(true);
  EXPECT_EQ(shown(), "rule");
}

TEST_F(ListsTest, OfTheDotsOneIsOn) {
  auto& dots = root.AddChild().Add<PageIndicator>();
  dots.indicatorParent = dots.node;
  const auto shown = [&] {
    std::string on;
    for (const auto& dot : dots.toggles) on += dot->IsOn() ? '*' : '.';
    return on;
  };
  // An index beyond the last dot switches none on.
  dots.Initialize(3, 5);
  EXPECT_EQ(shown(), "...");
  dots.SetIndex(0);
  dots.SetIndex(2);
  // An index below zero is passed over, so the third dot stays on.
  dots.SetIndex(-1);
  EXPECT_EQ(shown(), "..*");
  dots.Initialize(2, 1);
  EXPECT_EQ(shown(), ".*");
  // Two and not five: the dots of the first call don't remain beside the new ones.
  EXPECT_EQ(dots.node->GetBelow<Toggle>().size(), 2u);
}

}  // namespace
