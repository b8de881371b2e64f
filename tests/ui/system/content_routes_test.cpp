/*
 * Drives the navigation between pages and checks where it ends: the way back, the loaded scenes,
 * the arguments and the cover. Most of it is a table of short scripts that Do carries out step by
 * step, with waits between them, so that requests also arrive in the middle of a fade or a load.
 * The rest looks at special ways: no page behind, a scene without a page, unknown names, and a
 * page that moves on at once. The scripts rely on page names of one letter, as the way back is
 * written as a plain string of them.
 */
#include "ui/system/content_routes.h"

#include <cstring>
#include <functional>
#include <map>

#include "engine/scene/input.h"
#include "game/game_manager.h"
#include "tests/support/running_game.h"
#include "ui/system/chrome_adapter.h"
#include "ui/system/page_fade.h"

using namespace Zeph;

namespace {

class RoutesTest : public RunningGame {
 protected:
  // Taken from whichever page is found first and looked up anew for each call, since pages come
  // and go during a script.
  System::ContentRoutes& Routes() { return *app.scenes.FindFirst<BaseContentPage>()->routes; }
  /// The way back, the present page first.
  std::string Chain() {
    std::string names;
    for (const auto& name : Routes().WayBack()) names += name;
    return names;
  }
  float Cover() { return app.scenes.FindFirst<System::PageFade>(true)->FadeAlpha(); }

  void Do(const std::string& step) {
    // The present page is the first letter of the way back; a step is asked of it, as a button on
    // that page would do.
    BaseContentPage* page = Page(Chain().substr(0, 1));
    const std::string to = step.substr(1);
    switch (step[0]) {
      case '>':
        return page->StartNextScene(to, "from " + page->pageName);
      case '<':
        // The plain way back and the one to a named page both say who sent them, so the arguments
        // show which step was the last to take effect.
        return to.empty() ? page->StartPrevScene("from " + page->pageName)
                          : page->StartPrevSceneBySelect(to, "from " + page->pageName);
      case '=':
        return Routes().ReplacePage(to, std::string("tab"));
      case '+':
        return page->AddSubPage(to);
      case '-':
        return page->RemoveSubPage(to);
      case '~':
        return Routes().ResetSceneChain();
      case '!':
        return GameManager::Instance()->ChangeScene(to);
      default:
        FAIL() << step;
    }
  }
};

struct Sequence {
  const char* steps;  // "," waits for the end, " " doesn't, "." waits a frame
  // Sub pages don't appear here, but they do in the loaded names: "+E,+F,-F" gives "A" and "AE".
  const char* chain;
  const char* loaded;
  const char* args;
};

/// > next, < back, <X back to X, =X replace, +X and -X sub page, ~ nothing behind it any more, !X special load.
TEST_F(RoutesTest, SequencesEndOnOnePageWithTheRightWayBack) {
  // In the third row the way grows to DCACBA, and going back to C drops just what lies before the
  // nearest C, leaving CACBA. In ">B >C" the second request comes while the first is under way and
  // is dropped. The special load behaves otherwise: it wins even then, and leaves nothing behind
  // it.
  const Sequence sequences[] = {
      {">B", "BA", "B", "from A"},
      {">B,<", "A", "A", "from B"},
      {">B,>C,>A,>C,>D,<C", "CACBA", "C", "from D"},
      {">B >C", "BA", "B", "from A"},
      {">B....>C", "BA", "B", "from A"},
      {">B,<E", "E", "E", "from B"},     // not on the way: a new way
      {">B,>B,<", "BA", "B", "from B"},  // two visits of one page
      {">B,=C", "C", "C", "tab"},
      {"+E,+E,>B", "BA", "EB", "from A"},  // a sub page stays when one goes on
      {"+E,+F,-F", "A", "AE", ""},
      {"+E -E +E", "A", "AE", ""},  // while it loads
      {"+E -E", "A", "A", ""},
      {"+E,-E", "A", "A", ""},
      {"+E,>B,<", "A", "EA", "from B"},
      {">B,~,>C", "CB", "C", "from B"},
      {"+E,>B,=C", "C", "C", "tab"},
      {">B !C", "C", "C", ""},        // during the fade
      {">B.......!C", "C", "C", ""},  // during the load
      {"!B !C", "C", "C", ""},
      {"!B.!C,>D", "DC", "D", "from C"},
  };
  for (const Sequence& sequence : sequences) {
    SCOPED_TRACE(sequence.steps);
    // Begins again from A, so no row depends on the one before.
    Open("A");
    std::string step;
    for (const char* at = sequence.steps;; ++at) {
      if (*at && !strchr(" ,.", *at)) {
        step += *at;
        continue;
      }
      // Any separator, and the end of the string, carries out the step collected so far. The
      // exchange empties it, so two separators in a row don't repeat it.
      if (!step.empty()) Do(std::exchange(step, {}));
      if (*at == '.') Frames(1);
      if (*at == ',') Run(1);
      if (!*at) break;
    }
    Run(1);
    EXPECT_EQ(Chain(), sequence.chain);
    EXPECT_EQ(Loaded(), sequence.loaded);
    EXPECT_EQ(Page(Chain().substr(0, 1))->GetArgs<std::string>(), sequence.args);
    EXPECT_EQ(Cover(), 0);
    EXPECT_FALSE(Page(Chain().substr(0, 1))->IsFade());
    const auto* present = DialogManager::Instance()->CurrentContentPage();
    ASSERT_TRUE(present);
    // The dialogs have to belong to a page that is still loaded, be it the main page or a sub
    // page.
    EXPECT_NE(Loaded().find(present->pageName), std::string::npos);
  }
}

TEST_F(RoutesTest, OfTwoPagesBesideOneTheOtherStaysPresent) {
  // Tries both orders, so it doesn't matter whether the page added first or last is the one to
  // leave.
  for (const auto& [leaving, present] : {std::pair("-E", "F"), {"-F", "E"}}) {
    Open("A");
    for (const char* step : {"+E", "+F", leaving}) {
      Do(step);
      Run(1);
    }
    EXPECT_EQ(Page("A")->GetSubPageName(), std::vector<std::string>{present});
    EXPECT_EQ(DialogManager::Instance()->CurrentContentPage()->pageName, present);
  }
}

TEST_F(RoutesTest, WithNothingBehindItAPageLeadsHome) {
  Open("A");
  // The first round goes from A to Home. The second goes back from Home itself, which must end
  // there again.
  for (int step = 0; step < 2; ++step) {
    Page(Loaded())->StartPrevScene();
    Run(1);
    EXPECT_EQ(Chain(), "Home");
    EXPECT_EQ(Loaded(), "Home");
  }
}

TEST_F(RoutesTest, ASceneWithoutAPageLeadsBackAllTheSame) {
  // The maker gives a bare node with no page on it, so nothing in that scene could lift the cover
  // or answer the key.
  app.scenes.AddMaker({[](const std::string& name) { return name == "Bare"; },
                       [](const std::string& name) { return std::make_unique<engine::Node>(name); }});
  Open("A");
  Page("A")->StartNextScene("Bare");
  Run(1);
  EXPECT_EQ(TakeLog().size(), 1u);
  EXPECT_EQ(Cover(), 0);
  app.input.BackKey();
  Run(1);
  EXPECT_EQ(Loaded(), "A");
}

TEST_F(RoutesTest, AnUnknownPageLeadsToTheTitle) {
  // Three ways to an unknown name. Each has to end at the title with a single line in the log.
  const std::map<std::string, std::function<void()>> ways = {
      {"on", [this] { Page("A")->StartNextScene("Nowhere"); }},
      {"back", [this] { Page("A")->StartPrevSceneBySelect("Nowhere"); }},
      {"from outside", [] { GameManager::Instance()->ChangeScene("Nowhere"); }}};
  for (const auto& [name, go] : ways) {
    SCOPED_TRACE(name);
    Open("A");
    go();
    Run(2);
    EXPECT_EQ(Loaded(), "Title");
    EXPECT_EQ(TakeLog().size(), 1u);
  }
}

TEST_F(RoutesTest, APageThatMovesOnAsItStartsStaysCovered) {
  Open("A");
  TestPage::onStart["B"] = [](TestPage& page) { page.StartNextScene("C"); };
  // The cover first has to close over A; from there until C exists, each frame is checked.
  Page("A")->StartNextScene("B");
  while (Cover() < 1) Frames(1);
  while (!Page("C")) {
    Frames(1);
    EXPECT_EQ(Cover(), 1);
  }
  Run(1);
  EXPECT_EQ(Cover(), 0);
  // B was never seen but still counts as visited, so the way back leads through it.
  EXPECT_EQ(Chain(), "CBA");
}

TEST_F(RoutesTest, TheCoverTakesTwoTenthsFromWhereverItStands) {
  Open("A");
  auto* fade = app.scenes.FindFirst<System::PageFade>(true);
  std::string ended;
  // Small steps of a hundredth, because the values in the middle of a fade are checked.
  Frames(1, 0.01);
  fade->SceneFade([&] { ended += "out "; });
  Run(0.1, 0.01);
  // Half of the two tenths have passed, so the cover is at about a half.
  EXPECT_NEAR(Cover(), 0.5, 0.06);
  fade->SceneFadeIn([&] { ended += "in "; });
  Run(0.05, 0.01);
  // The way in starts at 0.5 and takes the full two tenths to reach 0. After a quarter of that
  // time it has lost a quarter of the half: 0.5 - 0.125 = 0.375.
  EXPECT_NEAR(Cover(), 0.375, 0.06);
  Run(0.08, 0.01);
  // That is 0.23 seconds after the first fade began and 0.13 after the second, so just the first
  // has reached its 0.2.
  EXPECT_EQ(ended, "out ");  // taken over, and still reported at its own time
  Run(0.1, 0.01);
  EXPECT_EQ(ended, "out in ");
  EXPECT_EQ(Cover(), 0);
}

TEST_F(RoutesTest, TheOldPageIsOverBeforeTheNewOneIsMade) {
  struct Witness : Component {
    explicit Witness(bool& seen) : wasAlone(seen) {}
    // Asks, at the moment the old page goes, whether the new scene can already be found. The
    // result goes into a local of the test, as the component is gone when it is checked.
    void OnDestroy() override { wasAlone = !App::Get().scenes.Find("B"); }
    bool& wasAlone;
  };
  // Begins as false, so the test also fails if OnDestroy isn't called at all.
  bool wasAlone = false;
  Open("A");
  Page("A")->node->Add<Witness>(wasAlone);
  Page("A")->option.isUseFastFps = true;
  Page("A")->StartNextScene("B");
  Run(1);
  EXPECT_TRUE(wasAlone);
  // A asked for the fast rate, and B, which didn't, has to be back at 30.
  EXPECT_EQ(app.frameRate, 30);
}

}  // namespace
