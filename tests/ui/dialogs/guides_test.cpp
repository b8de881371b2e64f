/*
 * Runs guides, explanations and tutorial steps on a real page: a test fills the master tables,
 * creates the controller, lets time pass and taps whatever lies on top at a point. The end of a
 * controller is counted in one shared counter and the taps that reach the page's own buttons in
 * another, so a touch can be traced to the one who took it. The raising of nodes above the dark is
 * tested on the layer manager alone first, and then together with a guide. Waits are chosen around
 * the opening, the writing of the text and the closing, and shortening one changes what a tap
 * means.
 */
#include "closed/storylibrary/explain_modal_controller.h"
#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "engine/pictures/material.h"
#include "engine/platform/view.h"
#include "engine/scene/animator.h"
#include "engine/scene/graphic.h"
#include "engine/scene/input.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "game/game_manager.h"
#include "tests/support/running_game.h"
#include "ui/dialogs/base_dialog_content.h"
#include "ui/dialogs/emphasis_layer_manager.h"
#include "ui/dialogs/navigation_modal_controller.h"
#include "ui/dialogs/navigation_tutorial_component.h"
#include "ui/dialogs/user_play_modal_controller.h"

using namespace Zeph;

namespace {

class GuidesTest : public GameAtPage {
 protected:
  // The page fills its parent so that its size follows the window, which several tests change.
  GuidesTest() { Page("A")->node->FillParent(); }

  struct Sentence {
    std::string words;
    // Counts messages from 1. With 0 the page has no skip button.
    int skipTo = 0;
  };
  void Guide(const std::vector<Sentence>& sentences, std::vector<std::string> pointers = {}) {
    // A row of another group stands first, so a reader that doesn't filter by group would show the
    // wrong words.
    std::vector<m_Asset_Navigation_Message> rows{{.navigation_message_group_id = 2, .message = "somebody else's"}};
    for (const auto& [words, skipTo] : sentences) {
      rows.push_back({.navigation_message_group_id = 1,
                      .message = words,
                      .image_file_name = "postman.png",
                      .next_message_id = skipTo});
    }
    GameManager::Instance()->master->m_asset_navigation_message = std::move(rows);
    told = 0;
    // Pointers go with sentences by index: {"", "x"} gives the first page none and the second one
    // x.
    NavigationModalController::CreateModalController(
        GameConfig::Navigation::Group::STEP1, Page("A")->node, [this](bool) { ++told; }, std::move(pointers));
  }
  void Explain(int pages, bool connectIgnore = true) {
    // As in Guide, a foreign group comes first; it must not count as a page.
    std::vector<m_Asset_Subtutorial> rows{{.sub_tutorial_seq_id = 1, .sub_tutorial_group_id = 107002}};
    for (int i = 1; i <= pages; ++i) {
      rows.push_back({static_cast<uint64_t>(i), 107001, "reading_" + std::to_string(i) + ".png"});
    }
    GameManager::Instance()->master->m_asset_subtutorial = std::move(rows);
    told = 0;
    // With connectIgnore false the end also sends a request to save that the explanation was seen.
    ExplainModalController::CreateModalController(107001, Page("A")->node, [this](bool) { ++told; }, connectIgnore);
  }

  // Works only while a dialog is current and has such a part, as both results are dereferenced
  // unchecked.
  static Node& In(const char* part) { return *DialogManager::Instance()->Current()->node->FindBelow(part); }
  void Tap(const Node& node) {
    // The finger goes to a point, not to the node: if something else lies above that middle, it
    // gets the touch. Tests rely on this to find out who hears.
    const Vec2 middle = node.WorldBounds().Middle();
    app.input.PointerDown(0, middle);
    app.input.PointerUp(0, middle);
    Frames(1);
  }
  /// A button of the page, which counts its taps.
  Node& AddButton(const char* name, Vec2 at) {
    Node& made = Page("A")->node->AddChild(name);
    made.SetSize({100, 100});
    made.SetPosition({at.x, at.y, 0});
    made.Add<Image>().catchesTouch = true;
    made.Add<Button>().clicked.Subscribe(*Page("A"), [this] { ++taps; });
    return made;
  }
  bool IsFree() {
    // Both are asked, since a dialog could be destroyed while the manager still counts it as
    // shown.
    return app.scenes.FindAll<BaseDialogContent>(true).empty() && !DialogManager::Instance()->IsShow();
  }

  int told = 0, taps = 0;
};

// ---------------------------------------------------------------- who speaks

/// "n" taps on to the next page and "s" skips, each in its own time; "!" taps twice at once, and "." reads to the
/// end.
TEST_F(GuidesTest, AGuideIsReadAsTheTablesSay) {
  // The length matters: a quarter of a second after a turn the text must still be unfinished, yet
  // 2.5 seconds must be enough for it.
  const std::string a = "a: long enough to be written still", b = "b" + a, c = "c" + a;
  const struct {
    std::vector<Sentence> sentences;
    const char* taps;
    const char* seen;  // the page's first sign, "~" while it is being written; or the end
  } cases[] = {
      {{{a}}, "", "a~"},
      {{{a}}, "n", "a"},
      {{{a}}, ".n", "end"},
      {{{a}, {b}}, ".n", "b~"},
      {{{a}, {b}}, ".nnn", "end"},
      {{{a}, {b}}, ".!", "b~"},
      {{{a, 3}, {b}, {c}}, "s", "a"},
      {{{a, 3}, {b}, {c}}, ".s", "c~"},
      {{{a, 4}, {b}, {c}}, ".s", "end"},  // there is no such page
      {{{a}, {b, 1}}, ".n.s", "end"},     // from the last one
      {{{""}, {b}}, "n", "b~"},           // nothing to read
      {{}, "", "end"},
  };
  // For two pages ".nnn" reads a to its end, turns to b, completes b's writing and closes. In ".!"
  // the second tap follows one frame after the turn and is ignored, so b is still being written.
  for (const auto& [sentences, deeds, seen] : cases) {
    SCOPED_TRACE(std::to_string(sentences.size()) + " pages, " + deeds);
    Guide(sentences);
    Run(0.5);
    for (const char deed : std::string(deeds)) {
      if (deed == '.') {
        Run(2.5);
        continue;
      }
      Tap(In(deed == 's' ? "BtnSkip" : "BtnPage"));
      if (deed == '!') Tap(In("BtnPage"));
      Run(0.25);
    }
    std::string now = told == 1 ? "end" : "";
    if (now.empty()) {
      // The cursor appears once the writing is done, so its absence marks the page as unfinished.
      now = In("textComponent").Get<Label>()->Text().substr(0, 1) + (In("cursor").IsActive() ? "" : "~");
      EXPECT_EQ(told, 0);
    }
    EXPECT_EQ(now, seen);
    // Cases that stop halfway leave their guide open. Destroying it behind the manager's back also
    // checks that the manager lets go of it.
    if (auto* guide = DialogManager::Instance()->Current()) guide->node->Destroy();
    Run(0.6);
    EXPECT_TRUE(IsFree());
  }
}

TEST_F(GuidesTest, APlayersNameIsNoMarkup) {
  GameManager::Instance()->user->user_status = {{.s_name = "<b>灯</b>"}};
  Guide({{"$username$、<b>$username$</b>", 2}, {"さようなら"}});
  Run(0.5);
  // The message's own tag is taken as markup and drops out of the text, while the tags in the name
  // stay as letters; so both halves read the same.
  EXPECT_EQ(In("textComponent").Get<Label>()->Text(), "<b>灯</b>、<b>灯</b>");
  EXPECT_TRUE(In("BtnSkip").IsActive());
  // The writing has to end first, or the tap would complete the text instead of turning the page.
  Run(2);
  Tap(In("BtnPage"));
  EXPECT_FALSE(In("BtnSkip").IsActive());
}

/// At all seven places the way out can be read, and so can he.
TEST_F(GuidesTest, TheWayOutLiesBesideHim) {
  for (const int height : {1136, 1422}) {
    app.view.SetWindow(640, height);
    std::vector<m_Asset_Navigation_Message> rows;
    for (int place = 0; place < 7; ++place) {
      // Without words a single tap turns the page, and the skip target keeps the button shown at
      // each place.
      rows.push_back({.navigation_message_group_id = 1,
                      .chara_pos_id = place,
                      .image_file_name = "postman.png",
                      .next_message_id = 7});
    }
    GameManager::Instance()->master->m_asset_navigation_message = std::move(rows);
    NavigationModalController::CreateModalController(GameConfig::Navigation::Group::STEP1, Page("A")->node, {});
    Run(0.5);
    for (int place = 0; place < 7; ++place) {
      const Box skip = In("BtnSkip").WorldBounds(), guide = In("displayImage").WorldBounds();
      EXPECT_TRUE(Box::Common(skip, guide).IsEmpty()) << place;
      // Only on the low screen, at places 1 and 2, does the button's left edge lie at a negative
      // x.
      EXPECT_EQ(skip.left < 0, height == 1136 && (place == 1 || place == 2)) << place;
      // A box equals its common part with the view only if it lies wholly inside.
      EXPECT_EQ(Box::Common(skip, app.view.Bounds()), skip) << place;
      Tap(In("BtnPage"));
      Run(0.25);
    }
    // The last tap closed the guide; it has to be gone before the next height starts another.
    Run(0.6);
  }
}

/// Before its pictures have come, while it appears, and while it is read.
TEST_F(GuidesTest, GuidesAndExplanationsEndWithTheirPage) {
  for (const double after : {0.0, 0.2, 1.0}) {
    for (const bool isGuide : {true, false}) {
      SCOPED_TRACE(after);
      isGuide ? Guide({{"あ"}, {"い"}}) : Explain(3);
      Run(after);
      Page("A")->StartNextScene("B");
      Run(2);
      // Leaving the page ends the dialog without calling back, as nobody is left to go on from
      // there.
      EXPECT_EQ(told, 0);
      EXPECT_TRUE(IsFree());
      Page("B")->StartNextScene("A");
      Run(1);
    }
  }
}

// ---------------------------------------------------------------- what he points out

TEST_F(GuidesTest, TheDarkOpensAroundAThingWhereverItLies) {
  Node& row = AddButton("かさねて三枚", {});
  // Held to the bottom left corner at 20, 134 with a size of 216 by 128, so the expected numbers
  // are the same for each height.
  row.SetPlacement({{0, 0}, {0, 0}, {0, 0}, {20, 134}, {216, 128}});
  for (const int height : {1136, 1300, 1422}) {
    app.view.SetWindow(640, height);
    Guide({{"ここです"}}, {"devtools/GuideHole"});
    Run(1);
    const auto& hole = *app.scenes.FindFirst<DialogManager>()->node->FindBelow("naviModalBgImage")->Get<Image>();
    const Vec2 screen = app.view.Size();
    const auto low = hole.GetMaterial()->Get<Vec4>("_BottomLeftUV"),
               high = hole.GetMaterial()->Get<Vec4>("_TopRightUV");
    // The material holds fractions of the screen, so they are multiplied back. The hole is the
    // button with 10 added on each side: 20 - 10 = 10, 134 - 10 = 124, 20 + 216 + 10 = 246 and 134
    // + 128 + 10 = 272.
    EXPECT_NEAR(low.x * screen.x, 10, 0.1) << height;
    EXPECT_NEAR(low.y * screen.y, 124, 0.1) << height;
    EXPECT_NEAR(high.x * screen.x, 246, 0.1) << height;
    EXPECT_NEAR(high.y * screen.y, 272, 0.1) << height;

    // Switches from the rectangle to the round hole; the frame after it lets the material take the
    // new values.
    app.scenes.FindFirst<NavigationTutorialComponent>()->useBgRect = false;
    Frames(1);
    const auto part = [&](const char* name) { return hole.GetMaterial()->Get<float>(name); };
    EXPECT_NEAR(part("_CenterUVx") * screen.x, 128, 0.1) << height;
    EXPECT_NEAR(part("_CenterUVy") * screen.y, 198, 0.1) << height;
    // Half the height plus the margin is 64 + 10 = 74. Times the root of two, the ellipse passes
    // through the corners of the widened rectangle instead of cutting them off.
    EXPECT_NEAR(part("_VerticalRadius") * screen.y, 74 * 1.4142, 0.1) << height;
    Tap(In("BtnPage"));
    Run(1);
  }
}

/// One sees first who comes, and then what he means.
TEST_F(GuidesTest, TheDarkOpensSoftlyOnceHeIsThere) {
  AddButton("かさねて三枚", {});
  Guide({{"ここです"}}, {"devtools/GuideHole"});
  const Material& hole =
      *app.scenes.FindFirst<DialogManager>()->node->FindBelow("naviModalBgImage")->Get<Image>()->GetMaterial();
  float width = 0;
  int steps = 0;
  for (int i = 0; i < 60; ++i) {
    Frames(1);
    // exchange stores the new width and hands back the last one, so a step is counted only when
    // the hole has grown.
    const float before = std::exchange(width, hole.Get<Vec4>("_TopRightUV").x - hole.Get<Vec4>("_BottomLeftUV").x);
    if (width > before) ++steps;
    const auto* guide = DialogManager::Instance()->Current();
    // The hole may have a width only while the guide can be tapped.
    EXPECT_TRUE(width == 0 || (guide && guide->CanTap)) << i;
  }
  // A hole that jumped to its full width would give a single step.
  EXPECT_GT(steps, 3);
}

TEST_F(GuidesTest, WhatIsRaisedComesBackToWhereItStood) {
  auto& emphasis = *EmphasisLayerManager::Instance();
  for (const bool hasOwn : {false, true}) {
    // Raising twice must not take the raised place for the original one, or the revert would leave
    // the node on top.
    for (const int times : {1, 2}) {
      // All three lie on the same spot, where the one added last gets the touch.
      Node &raised = AddButton("raised", {}), &gone = AddButton("gone", {}), &above = AddButton("above", {});
      if (hasOwn) raised.Add<Layer>().Set("Background", -1);
      const auto top = [&] { return app.input.Hit({})->node->name; };
      EXPECT_EQ(top(), "above");
      for (int i = 0; i < times; ++i) emphasis.SetEmphasisLayer(raised, i);
      emphasis.SetEmphasisLayer(gone, 7);
      // A raised node may be destroyed before the revert, which then has to pass over it.
      gone.Destroy();
      EXPECT_EQ(top(), "raised");
      emphasis.RevertLayer();
      EXPECT_EQ(top(), "above");
      above.SetActive(false);
      Node& below = AddButton("below", {});
      below.SetSiblingIndex(0);
      // Shows which place was restored: with its own layer at -1 the node is behind its new
      // sibling again, without one the order of siblings puts it in front.
      EXPECT_EQ(top(), hasOwn ? "below" : "raised");
      // A second revert has nothing left to undo and must change nothing.
      emphasis.RevertLayer();
      EXPECT_EQ(top(), hasOwn ? "below" : "raised");
      for (Node* each : {&raised, &above, &below}) each->Destroy();
    }
  }
}

TEST_F(GuidesTest, PicturesThatAreRaisedTogetherKeepTheirOrder) {
  Node &front = AddButton("front", {}), &behind = AddButton("behind", {}), &above = AddButton("above", {});
  // The layers contradict the order of siblings, by which "behind" would win, so the order checked
  // below can only come from the layers.
  front.Add<Layer>().Set("Contents", 2);
  behind.Add<Layer>().Set("Contents", 1);
  EmphasisImageList pictures;
  pictures.EmphasisImages = {front, behind};
  above.Add<Layer>().Set("Contents", 3);
  const auto top = [&] { return app.input.Hit({})->node->name; };
  EXPECT_EQ(top(), "above");
  EmphasisLayerManager::Instance()->SetEmphasisLayer(pictures);
  EXPECT_EQ(top(), "front");
  // With the first hidden, the second must still be above the button at 3: both were raised, not
  // just the front one.
  front.SetActive(false);
  EXPECT_EQ(top(), "behind");
  EmphasisLayerManager::Instance()->RevertLayer();
  EXPECT_EQ(top(), "above");
}

/// It is seen above the dark, and hears a finger only where the page below hears it, too.
TEST_F(GuidesTest, ARaisedThingHearsTouchesWhereItsPageLetsThem) {
  Node &raised = AddButton("お知らせだけ", {0, 400}), &other = AddButton("other", {200, 400});
  Guide({{"はじめに"}, {"さわれます"}, {"おわり"}}, {"", "devtools/GuideRaised"});
  const auto hears = [&](const Node& touched) {
    // Starts from zero, so the result speaks of this one tap alone.
    taps = 0;
    Tap(touched);
    return taps == 1;
  };
  EXPECT_TRUE(hears(raised)) << "nobody is there yet";
  Run(1);
  EXPECT_FALSE(hears(raised));  // it turns the page
  Run(1);
  // The second sentence has the pointer, and while it is read the page's buttons hear again, even
  // the one that isn't raised.
  EXPECT_TRUE(hears(raised));
  EXPECT_TRUE(hears(other));
  // The buttons no longer turn this page, so the tap goes to the message itself.
  Tap(In("naviCharaMsg"));
  Run(1);
  // This tap lands on the guide again and closes its last page, hence the count below.
  EXPECT_FALSE(hears(other));
  EXPECT_EQ(told, 1);
  Run(0.3);
  EXPECT_FALSE(hears(other)) << "the dark hasn't gone yet";
  Run(1);
  EXPECT_TRUE(hears(raised));

  // What the player tries is raised, too, but it is the step that hears him.
  raised.name = "btnStory";
  UserPlayModalController::CreateModalController("Tutorial/Home/Tutorial_Home_100", Page("A")->node,
                                                 [this](bool) { ++told; });
  EXPECT_FALSE(hears(raised)) << "it isn't there yet";
  Run(1);
  EXPECT_EQ(In("animator").Get<Animator>()->Current(), "Show");
  EXPECT_FALSE(hears(raised));
  // The tap was taken by the step: told went from 1 to 2 while the button's own handler stayed
  // silent.
  EXPECT_EQ(told, 2);
}

// ---------------------------------------------------------------- explanations

TEST_F(GuidesTest, AnExplanationShowsTheButtonsOfItsPage) {
  // Gives the active buttons with their x in one string, such as "BtnPrev-140 BtnNext140 ", so a
  // missing or misplaced one shows in the same comparison.
  const auto buttons = [] {
    std::string shown;
    for (const char* name : {"BtnPrev", "BtnNext", "BtnOk"}) {
      if (In(name).IsActive()) shown += name + std::to_string(static_cast<int>(In(name).Position().x)) + " ";
    }
    return shown;
  };
  Explain(1);
  Run(1);
  EXPECT_EQ(buttons(), "BtnOk0 ");
  Tap(In("BtnOk"));
  EXPECT_EQ(told, 1);
  Run(1);

  Explain(3);
  Run(1);
  const char* const middle = "BtnPrev-140 BtnNext140 ";
  // Buttons are compared right after the tap, before the wait. The second tap comes 0.5 seconds
  // after the first and is dropped; 0.6 seconds later the third one turns from page 2 to page 3.
  const struct {
    const char* tap;
    double wait;
    const char* shown;
  } turns[] = {{"BtnNext", 0.5, middle},
               {"BtnNext", 0.6, middle},  // too soon
               {"BtnNext", 1, "BtnPrev-140 BtnOk140 "},
               {"BtnPrev", 1, middle},
               {"BtnPrev", 1, "BtnNext0 "}};
  EXPECT_EQ(buttons(), "BtnNext0 ");
  for (const auto& [tap, wait, shown] : turns) {
    Tap(In(tap));
    EXPECT_EQ(buttons(), shown);
    Run(wait);
  }
  app.input.BackKey();
  Run(1);
  // Explain set the count back, so this is the back key's doing: it ends the explanation from its
  // first page and still tells the caller.
  EXPECT_EQ(told, 1);
  EXPECT_TRUE(IsFree());
}

/// A picture that can't be read is none, and its page comes all the same.
TEST_F(GuidesTest, AnExplanationsPagesHaveAnOrder) {
  GameManager::Instance()->master->m_asset_subtutorial = {
      {3, 107001, "c"}, {1, 107001, "a"}, {4, 107001, "a"}, {2, 107001, "b"}};
  ExplainModalController::CreateModalController(107001, Page("A")->node, {});
  Run(1);
  std::string missing;
  for (const std::string& line : TakeLog()) missing += line.substr(0, line.find(' ')) + " ";
  // The rows are given as 3, 1, 4, 2 but loaded by their sequence id. The fourth page uses "a"
  // again, which is reported just once, and group 107001 becomes the folders 107/001.
  EXPECT_EQ(missing, "image/sub_tutorial/107/001/a image/sub_tutorial/107/001/b image/sub_tutorial/107/001/c ");
  EXPECT_TRUE(In("BtnNext").IsActive());
}

TEST_F(GuidesTest, AnExplanationEndsThoughNobodyHearsThatItWasSeen) {
  Explain(0, false);
  // Without pages the caller is told at once, and no request to save goes out.
  EXPECT_EQ(told, 1);
  EXPECT_TRUE(TakeLog().empty());
  Explain(1, false);
  Run(1);
  Tap(In("BtnOk"));
  Run(1);
  // The unanswered request doesn't hold back the callback.
  EXPECT_EQ(told, 1);
  EXPECT_EQ(TakeLog(), (std::vector<std::string>{"Nobody answers subtutorial/save"}));

  // A group the player has already seen opens no dialog.
  GameManager::Instance()->user->user_subtutorial = {{.sub_tutorial_group_id = 107001}};
  Explain(1);
  Run(1);
  EXPECT_TRUE(IsFree());
}

}  // namespace
