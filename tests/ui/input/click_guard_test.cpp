/*
 * Checks the guard that UIClickExtension puts on buttons and toggles. A tap that gets through
 * locks the whole group for a moment, longer than 0.3 seconds and over by 0.5, so that quick
 * second taps don't reach the page. Refused taps still sound, which is why the tests keep two
 * lists: reached for what the page was told and heard for the cues that began. Controls share one
 * group unless they are bound with a group's name.
 */
#include <pugixml.hpp>

#include "core/config/sound.h"
#include "engine/scene/graphic.h"
#include "engine/scene/wires.h"
#include "engine/sound/sound.h"
#include "engine/widgets/button.h"
#include "engine/widgets/toggle.h"
#include "startup/game_start.h"
#include "tests/engine/widgets/touched_app.h"
#include "tests/support/shipped_package.h"
#include "ui/input/ui_click_extension.h"
#include "ui/input/ui_click_snatcher.h"

using namespace Zeph;

namespace {

/// Three buttons of a page, bound as pages bind them; what reaches the page is written down.
class ClickGuardTest : public TouchedApp {
 protected:
  // The game is started for its sounds, and the test's own nodes then go on a layer above its
  // page, so that the taps meet them.
  ClickGuardTest() : TouchedApp(ShippedPackage()) {
    StartGame(app, "Home");  // with its sounds
    Run(3);
    above = &TouchedApp::Put({0, 0}, {640, 1136});
    above->Add<Layer>().Set("Guides", 1);
    app.sound.began.Subscribe(ears, [this](const std::string& cue) {
      if (cue != GameConfig::Sound::COMMON_DISPLAY_TAP) heard.push_back(cue);  // that is the screen's own
    });
    for (int i = 0; i < 3; ++i) {
      buttons[i] = &Put(Middle(i), {120, 80}).Add<Button>();
      UIClickExtension::OnBindClickAsObservable(*buttons[i]).Subscribe(*buttons[i], [this, i] {
        reached.push_back(i);
      });
    }
    app.Frame(frame);
  }

  // The middles are at -150, 0 and 150; buttons 120 wide leave gaps of 30, so a tap meets just
  // one.
  static Vec2 Middle(int index) { return {-150 + 150.f * static_cast<float>(index), 0}; }
  Node& Put(Vec2 middle, Vec2 size, std::string name = {}, Node* parent = nullptr) {
    return TouchedApp::Put(middle, size, std::move(name), parent ? parent : above);
  }
  void TapButton(int index) { Tap(Middle(index)); }
  // Stops at the frame nearest to the time. Without the half frame of slack, a rounding error
  // could cost one frame more.
  void RunTo(double time) {
    while (app.GameTime() + frame / 2 < time) app.Frame(frame);
  }

  Node* above;  // everything that the game shows
  Object ears;
  std::vector<std::string> heard;
  Button* buttons[3];
  std::vector<int> reached;
};

TEST_F(ClickGuardTest, OneTapLocksAllForAMoment) {
  struct Touch {
    double at;
    int button;
  };
  // In the last case the tap at 0.3 is refused. Had it begun the lock anew, that would last beyond
  // 0.6 and the tap at 0.5 would be lost too.
  const struct {
    const char* name;
    std::vector<Touch> taps;
    std::vector<int> reached;
  } cases[] = {
      {"another button too early", {{0, 0}, {0.3, 1}}, {0}},
      {"the same button too early", {{0, 0}, {0.2, 0}}, {0}},
      {"late enough", {{0, 0}, {0.5, 1}}, {0, 1}},
      {"a refused tap doesn't make the lock longer", {{0, 0}, {0.3, 1}, {0.5, 2}}, {0, 2}},
  };
  for (const auto& each : cases) {
    reached.clear();
    heard.clear();
    const double start = app.GameTime();
    for (const Touch& touch : each.taps) {
      RunTo(start + touch.at);
      TapButton(touch.button);
    }
    EXPECT_EQ(reached, each.reached) << each.name;
    EXPECT_EQ(heard.size(), each.taps.size()) << each.name << ": every tap is heard";
    // A second of rest ends the lock, so that no case begins inside the one before it.
    RunTo(app.GameTime() + 1);
  }
}

TEST_F(ClickGuardTest, WhatAPageSwitchesOffStaysOffAfterTheLock) {
  TapButton(0);
  // The lock is kept apart from the control's state and from what the page sets with
  // SetInteractable. The end of the lock therefore must not switch a button on that the page has
  // switched off meanwhile.
  EXPECT_TRUE(buttons[1]->IsLocked());
  EXPECT_EQ(buttons[1]->GetState(), Control::State::Normal) << "a lock has no look";
  buttons[1]->SetInteractable(false);
  Run(0.5);
  TapButton(1);
  EXPECT_EQ(reached, std::vector{0});
  // Such a tap is heard, but it counts for nobody, and so the next one does.
  TapButton(2);
  EXPECT_EQ(reached, (std::vector{0, 2}));
  EXPECT_EQ(heard.size(), 3u);
}

TEST_F(ClickGuardTest, ASlowGameLocksNoLonger) {
  // The lock doesn't follow the game's pace. If it did, this half second would count as only 0.05
  // for it and the second tap would be refused.
  app.pace = 0.1;
  TapButton(0);
  Run(0.5);
  TapButton(1);
  EXPECT_EQ(reached, (std::vector{0, 1}));
}

TEST_F(ClickGuardTest, APageMayCloseItsButtonInTheTapItself) {
  // Switching itself off in the middle of its own click neither swallows that click nor keeps the
  // others from being locked.
  buttons[0]->clicked.Subscribe(*buttons[0], [this] { buttons[0]->SetInteractable(false); });
  TapButton(0);
  TapButton(1);
  EXPECT_EQ(reached, std::vector{0});
}

TEST_F(ClickGuardTest, WhoComesDuringTheLockWaitsForItsEnd) {
  TapButton(0);
  // Bound while the group is already locked, the toggle has to take over the lock: the first tap
  // leaves it off, the one after half a second changes it.
  auto& late = Put({0, 300}, {120, 80}).Add<Toggle>();
  int changes = 0;
  UIClickExtension::OnBindValueChangedAsObservable(late).Subscribe(late, [&](bool) { ++changes; });
  Tap({0, 300});
  EXPECT_FALSE(late.IsOn());
  Run(0.5);
  Tap({0, 300});
  EXPECT_EQ(changes, 1);
}

TEST_F(ClickGuardTest, AGroupOfItsOwnIsLockedAlone) {
  auto& other = Put({0, 300}, {120, 80}).Add<Button>();
  int taps = 0;
  UIClickExtension::OnBindClickAsObservable(other, "other").Subscribe(other, [&] { ++taps; });
  TapButton(0);
  Tap({0, 300});
  EXPECT_EQ(taps, 1);
  // Bound again it keeps its group.
  UIClickExtension::BindTo(other);
  Run(0.5);
  TapButton(0);
  // The tap just before has locked the common group. Had BindTo without a name moved this button
  // there, taps would stay at 1.
  Tap({0, 300});
  EXPECT_EQ(taps, 2);
}

TEST_F(ClickGuardTest, AGroupThatIsClearedLetsItsButtonsGo) {
  auto& other = Put({0, 300}, {120, 80}).Add<Button>();
  int taps = 0;
  UIClickExtension::OnBindClickAsObservable(other, "other").Subscribe(other, [&] { ++taps; });
  // Taps both groups twice without a pause and gives how many taps got through in each. A working
  // lock lets 1 of 2 through, a cleared group 2. The rest at the end lets the locks run out before
  // the next call.
  const auto tapAllTwice = [&] {
    reached.clear();
    taps = 0;
    for (int i = 0; i < 2; ++i) {
      Tap({0, 300});
      TapButton(i);
    }
    Run(0.5);
    return std::pair(taps, reached.size());
  };
  // A name that no group has changes nothing.
  UIClickExtension::ClearCommand("nobody's");
  EXPECT_EQ(tapAllTwice(), std::pair(1, size_t{1}));
  UIClickExtension::ClearCommand("other");
  EXPECT_EQ(tapAllTwice(), std::pair(2, size_t{1}));
  UIClickExtension::ClearCommandAll();
  EXPECT_EQ(tapAllTwice(), std::pair(2, size_t{2}));
}

TEST_F(ClickGuardTest, TheSoundFollowsTheName) {
  // The parent's name goes before the button's own, that before the cue that was set, and the
  // usual sound comes last. In the fourth case all three are given and BackButton wins.
  const struct {
    const char* parent;
    const char* own;
    const char* cue;  // none given: empty
    const char* expected;
  } cases[] = {
      {"", "", "", "se_system_tap_decide"},
      {"", "", "se_page_turn", "se_page_turn"},
      {"", "TapStartButton", "se_page_turn", "se_system_tap_to_start"},
      {"BackButton", "TapStartButton", "se_page_turn", "se_system_tap_cansel"},
  };
  for (const auto& [parent, own, cue, expected] : cases) {
    Node& outer = Put({0, 300}, {120, 80}, parent);
    auto& button = Put({0, 0}, {120, 80}, own, &outer).Add<Button>();
    auto& guard = UIClickExtension::BindTo(button);
    // An empty cue isn't passed on, because setting one means silence and not the usual sound.
    if (*cue) guard.SetCueName(cue);
    Tap({0, 300});
    EXPECT_EQ(heard.back(), expected);
    outer.Destroy();
  }
  heard.clear();
  buttons[0]->node->Get<UIClickSnatcher>()->isPlaySe = false;
  buttons[1]->node->Get<UIClickSnatcher>()->SetCueName("");
  {  // as a layout says it
    pugi::xml_document layout;
    layout.load_string("<button cueName=''/>");
    const pugi::xml_node element = layout.first_child();
    const std::string place;
    const Attributes attributes(element, place, nullptr);
    auto& guard = *buttons[2]->node->Get<UIClickSnatcher>();
    Wires wires(guard, attributes);
    guard.Wire(wires);
  }
  // Each button is silenced in another way: by the flag, by an empty cue and by an empty
  // attribute. The lock refuses the last two taps, but refused taps would be heard as well, so no
  // pause is needed.
  for (const int silent : {0, 1, 2}) TapButton(silent);
  EXPECT_TRUE(heard.empty());
}

}  // namespace
