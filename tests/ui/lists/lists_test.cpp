#include <filesystem>
#include <fstream>

#include "engine/scene/input.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/widgets/image.h"
#include "engine/widgets/toggle.h"
#include "tests/support/running_app.h"
#include "tests/support/shipped_package.h"
#include "tests/support/temporary_folder.h"
#include "ui/lists/page_indicator.h"
#include "ui/lists/row_picture.h"
#include "ui/lists/scroll_list_controller.h"
#include "ui/lists/scroll_list_controller_ex.h"
#include "ui/lists/scroll_list_product.h"
#include "ui/lists/scroll_list_snap_controller.h"

using namespace Zeph;

namespace {

struct Word : CellDataEx {
  explicit Word(std::string given) : text(std::move(given)) {}
  std::string text;
};
struct OtherRow : CellDataEx {};

/// Writes down what it draws, and what is tapped.
struct WordView : BaseQuestListProduct<Word> {
  void UpdateUI(Word* row) override {
    node->name = row ? row->text : "none";
    drawn += node->name + " ";
  }
  void OnClick(Word& row) override { tapped += row.text; }
  static inline std::string drawn, tapped;
};
const Kind<WordView> wordKind("WordView");

struct PlainWord : ScrollListProduct {
  void SetData(CellData& row) override { node->name = row.ConvertTo<Word>()->text; }
};
const Kind<PlainWord> plainKind("PlainWord");

std::vector<std::shared_ptr<Word>> Words(std::initializer_list<const char*> texts) {
  std::vector<std::shared_ptr<Word>> rows;
  for (const char* text : texts) rows.push_back(std::make_shared<Word>(text));
  return rows;
}

/// The game's package, with two more layouts.
struct PackageWithRows {
  PackageWithRows() {
    namespace fs = std::filesystem;
    for (const auto& entry : fs::directory_iterator(ShippedPackage())) {
      const fs::path copy = folder.path / entry.path().filename();
      if (copy.filename() != "layouts") fs::create_symlink(entry.path(), copy);
    }
    fs::create_directory(folder.path / "layouts");
    fs::copy(fs::path(ShippedPackage()) / "layouts/lists", folder.path / "layouts/lists");
    std::ofstream(folder.path / "layouts/WordView.xml") << "<button size=\"500 80\" is=\"WordView\"/>";
    std::ofstream(folder.path / "layouts/PlainWord.xml") << "<node size=\"500 80\" is=\"PlainWord\"/>";
  }
  App::Setup Setup() const {
    App::Setup setup;
    setup.package = folder.path;
    return setup;
  }
  TemporaryFolder folder;
};

class ListsTest : protected PackageWithRows, public RunningApp {
 protected:
  ListsTest() : RunningApp(PackageWithRows::Setup()) {
    WordView::drawn.clear();
    WordView::tapped.clear();
  }

  /// A list over the upper half of the screen, with a controller beside it.
  template <class Controller>
  Controller& MakeList(const std::string& cell) {
    Node& node = root.AddChild("List");
    node.SetPlacement({{0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 0}, {}, {640, 500}});
    auto& list = node.Add<RecyclingList>();
    node.SetActive(false);
    auto& controller = node.Add<Controller>();
    controller.scroller = list;
    controller.cell = cell;
    node.SetActive(true);
    return controller;
  }
  static std::string Shown(const Component& controller) {
    std::string shown;
    for (const CellView* view : controller.node->GetBelow<CellView>()) shown += view->node->name;
    return shown;
  }

  Node& root = app.scenes.Active().Root();
};

TEST_F(ListsTest, OneControllerReplacesAndTheOtherAppends) {
  auto& basic = MakeList<ScrollListController>("PlainWord");
  basic.cellSize = 80;
  basic.SetDataList(Words({"い", "ろ"}));
  basic.SetDataList(Words({"は"}));
  EXPECT_EQ(Shown(basic), "は");
  basic.SetDataList(Words({}));
  EXPECT_EQ(Shown(basic), "");

  auto& extended = MakeList<ScrollListControllerEx>("WordView");
  extended.SetDataList(Words({"い", "ろ"}));
  extended.SetDataList(Words({"は"}));
  EXPECT_EQ(Shown(extended), "いろは");
  extended.ReplaceDataList(Words({"に", "ほ"}));
  EXPECT_EQ(Shown(extended), "にほ");
}

TEST_F(ListsTest, TypedRowsAreDrawnWhenTheRowIsAnother) {
  auto& list = MakeList<ScrollListControllerEx>("WordView");
  auto rows = Words({"い", "ろ"});
  list.SetDataList(rows);
  WordView::drawn.clear();
  list.ReplaceDataList(rows);
  EXPECT_EQ(WordView::drawn, "");
  rows[1] = std::make_shared<Word>("ろ");
  list.ReplaceDataList(rows);
  EXPECT_EQ(WordView::drawn, "ろ ");
  list.ReplaceDataList(std::vector{std::make_shared<OtherRow>()});
  EXPECT_EQ(Shown(list), "none");
}

TEST_F(ListsTest, ATapMeansTheRowThatIsShown) {
  auto& list = MakeList<ScrollListControllerEx>("WordView");
  list.SetDataList(Words({"い"}));
  list.ReplaceDataList(Words({"ろ"}));
  const Vec2 row = list.node->GetBelow<CellView>()[0]->node->WorldBounds().Middle();
  app.input.PointerDown(0, row);
  app.input.PointerUp(0, row);
  app.Frame(0.1);
  EXPECT_EQ(WordView::tapped, "ろ");
}

TEST_F(ListsTest, AListFilledUnseenIsThereWhenItIsShown) {
  root.AddChild("Tab");
  auto& basic = MakeList<ScrollListController>("PlainWord");
  basic.node->SetParent(root.Find("Tab"));
  root.Find("Tab")->SetActive(false);
  basic.cellSize = 80;
  basic.SetDataList(Words({"い", "ろ"}));
  root.Find("Tab")->SetActive(true);
  EXPECT_EQ(Shown(basic), "いろ");
}

TEST_F(ListsTest, ALatePictureForAFormerRowIsDropped) {
  std::map<std::string, bool> hasCome;
  const auto fetch = [&](const std::string& name) {
    struct Road {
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

TEST_F(ListsTest, ASnappingListNamesItsRowsAndTellsTheChosenOne) {
  auto& list = MakeList<ScrollListSnapController<Word>>("WordView");
  list.scroller->isSnapping = true;
  std::vector<std::shared_ptr<Word>> rows;
  for (int i = 0; i < 50; ++i) rows.push_back(std::make_shared<Word>(std::to_string(i)));
  list.Reload(&rows);
  std::string told;
  list.OnChangeDataAsObservable().Subscribe(list, [&](const std::shared_ptr<Word>& row) { told += row->text; });
  list.Jump(-1);
  list.Jump(50);
  list.Jump(42);
  Run(1.5);
  EXPECT_EQ(told, "42");
  EXPECT_EQ(list.CurrentData(), rows[42].get());
  EXPECT_TRUE(list.scroller->Content()->FindBelow("Cell00042"));
}

TEST_F(ListsTest, OfTheDotsOneIsOn) {
  auto& dots = root.AddChild().Add<PageIndicator>();
  dots.indicatorParent = dots.node;
  const auto shown = [&] {
    std::string on;
    for (const auto& dot : dots.toggles) on += dot->IsOn() ? '*' : '.';
    return on;
  };
  dots.Initialize(3, 5);
  EXPECT_EQ(shown(), "...");
  dots.SetIndex(0);
  dots.SetIndex(2);
  dots.SetIndex(-1);
  EXPECT_EQ(shown(), "..*");
  dots.Initialize(2, 1);
  EXPECT_EQ(shown(), ".*");
  EXPECT_EQ(dots.node->GetBelow<Toggle>().size(), 2u);
}

}  // namespace
