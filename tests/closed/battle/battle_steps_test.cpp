/*
 * Checks how a battle step leads its figures, how their animations end, and how shadows are
 * ordered. Small figures on page A write each question they get into one shared string, which the
 * tests read and empty. The last test uses the real stage instead and presses its button through
 * all the actions.
 */
#include "closed/battle/battle_steps.h"

#include "closed/battle/battle_stage.h"
#include "data/tables/user.h"
#include "engine/scene/animator.h"
#include "engine/scene/graphic.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "tests/support/running_game.h"

using namespace Zeph;
using Battle::Act;
using Battle::StepAction;

namespace {

class BattleSteps : public GameAtPage {
 protected:
  /// Is at it for so many frames, and writes down what it is asked.
  struct Figure : Battle::BaseCharacterAction {
    // Holds a reference to the fixture's string, so the calls of several figures end up in one
    // text in their true order.
    Figure(std::string ownName, int length, std::string& all)
        : name(std::move(ownName)), frames(length), heard(all) {}
    void SetUp(Act act) override { Tell("+", act); }
    bool Play(Act act) override {
      Tell("?", act);
      // Counts down before comparing: with 0 frames the first answer is already no, with 1 it is
      // yes once and then no.
      return --frames >= 0;
    }
    void TearDown(Act act) override { Tell("-", act); }
    void ShowDamage() override { heard += "ouch "; }
    void Tell(const char* what, Act act) const {
      // Gives words like "a+7 ": who, which call, and the number of the act.
      heard += name + what + std::to_string(static_cast<int>(act)) + " ";
    }

    const std::string name;
    int frames;
    std::string& heard;
  };

  Figure& Add(const std::string& name, int frames) {
    return Page("A")->node->AddChild(name).Add<Figure>(name, frames, heard);
  }
  // Empties the record as well, so each check sees only what came after the one before.
  std::string Take() { return std::exchange(heard, {}); }

  std::string heard;
};

TEST_F(BattleSteps, LastUntilNobodyIsAtItAnyMore) {
  Figure &a = Add("a", 0), &b = Add("b", 1);
  StepAction step(Act::HeroAtk);
  // Each row is a call, what the figures hear of it, and the state after it. Calls out of turn are
  // heard by nobody: Play before SetUp, a second SetUp, or TearDown while it still runs. In the
  // first Play a is done but b isn't, so the step goes on and asks both again. After the second it
  // is finished, and only TearDown makes room for a new SetUp.
  const struct {
    void (StepAction::*call)();
    const char* asked;
    bool isRun, isFinished;
  } calls[] = {{&StepAction::Play, "", false, false},         {&StepAction::TearDown, "", false, false},
               {&StepAction::SetUp, "a+7 b+7 ", true, false}, {&StepAction::SetUp, "", true, false},
               {&StepAction::Play, "a?7 b?7 ", true, false},  {&StepAction::TearDown, "", true, false},
               {&StepAction::Play, "a?7 b?7 ", false, true},  {&StepAction::Play, "", false, true},
               {&StepAction::SetUp, "", false, true},         {&StepAction::TearDown, "a-7 b-7 ", false, false},
               {&StepAction::SetUp, "a+7 b+7 ", true, false}};
  int number = 0;
  for (const auto& [call, asked, isRun, isFinished] : calls) {
    SCOPED_TRACE(++number);
    (step.*call)();
    EXPECT_EQ(Take(), asked);
    EXPECT_EQ(step.IsRun(), isRun);
    EXPECT_EQ(step.IsFinished(), isFinished);
  }

  // The loop ended with a fresh SetUp, so the step is running here.
  a.SetEnabled(false);
  step.Play();
  EXPECT_EQ(Take(), "b?7 ") << "only who is enabled";
  a.SetEnabled(true);
  // A figure whose node is inactive is left out just like one that is disabled.
  b.node->SetActive(false);
  step.TearDown();
  EXPECT_EQ(Take(), "a-7 ") << "and only once";
}

TEST_F(BattleSteps, ClipsThatEndRunTheirCallbacksInOrder) {
  Figure& figure = Add("a", 0);
  figure.SkeletonRoot = figure.node->Add<Animator>();
  for (const char* name : {"stay", "Pain", "painting"}) {
    auto clip = std::make_shared<Clip>();
    clip->name = name;
    clip->seconds = 1;
    // Made a string first, since comparing two char pointers would compare addresses.
    clip->isLoop = name == std::string("stay");
    figure.SkeletonRoot->states[name] = clip;
  }
  const auto tell = [this](const char* what) { return [this, what] { heard += what; }; };
  // One second of clip at pace 2 lasts half a second, so a quarter of a second later it is only
  // halfway.
  figure.PlayAnimation("stay", false, 2, tell("1 "));
  Run(0.25);
  figure.PlayAnimation("Pain", false, 2, tell("2 "));
  EXPECT_EQ(Take(), "ouch ");
  EXPECT_TRUE(figure.IsAnimPlaying());
  // Pain ends after 0.5 seconds, and that end runs the oldest waiting callback, the one given with
  // "stay". Its own waits for the next end.
  Run(0.6);
  EXPECT_EQ(Take(), "1 ") << "the older one waited, since its clip was left";
  EXPECT_FALSE(figure.IsAnimPlaying());
  figure.PlayAnimation("Pain", false, tell("4 "));
  EXPECT_EQ(figure.SkeletonRoot->pace, 2) << "it keeps its pace";
  EXPECT_EQ(Take(), "") << "without damage";
  Run(0.6);
  EXPECT_EQ(Take(), "2 ");
  // Here the call asks for the loop, not the clip. The name resembles Pain but brings no damage.
  figure.PlayAnimation("painting", true, 1, tell("3 "));
  Run(0.8);
  EXPECT_EQ(Take(), "");
  // The first round is over after one second and runs the callback still waiting, "4 ". Later
  // rounds run nothing.
  Run(3);
  EXPECT_EQ(Take(), "4 ") << "that of a loop never runs";
  EXPECT_TRUE(figure.SkeletonRoot->IsPlaying());
}

TEST_F(BattleSteps, KeepShadowsBelowAllFigures) {
  Node& fighter = Page("A")->node->Adopt(
      app.templates.Make("devtools/Fighter", {{"side", "1"}, {"villain", "false"}, {"pace", "1"}}));
  auto& figure = *fighter.FindBelow("figure")->Get<Layer>();
  // The second order is lower than the first, so the shadow has to follow downwards too: 20, then
  // 2.
  for (const int order : {30, 12}) {
    figure.Set("Overlay", order);
    // The shadow takes over the figure's layer in the next frame, not at once.
    Frames(1);
    const auto& shadow = *fighter.FindBelow("shadow")->Get<Layer>();
    EXPECT_EQ(shadow.sortingLayer, "Overlay");
    EXPECT_EQ(shadow.order, order - 10);
  }
}

/// The page for developers leads real figures through all of them.
TEST_F(BattleSteps, AllComeToTheirEnd) {
  auto& stage = *app.templates.Instantiate("devtools/BattleStage", Page("A")->node)->Get<Battle::BattleStage>();
  const auto partner = [](int id) { return std::make_shared<User_Member>(User_Member{.member_id = id}); };
  stage.Setup({partner(10103000), partner(10105000), partner(10101000)});
  std::set<std::string> names;
  for (int i = 0; i < 15; ++i) {
    names.insert(stage.btnPlay->note->Text());
    stage.btnPlay->clicked.Emit();
    // Long enough for an action to end, so that all fighters are back at "stay" before the next
    // press.
    Run(9);
    for (const auto& fighter : stage.fighters) EXPECT_EQ(fighter->SkeletonRoot->Current(), "stay") << i;
  }
  EXPECT_EQ(names.size(), 15u);
  // The button's text names what comes next; after 15 presses it has to be one of those already
  // seen.
  EXPECT_TRUE(names.contains(stage.btnPlay->note->Text())) << "and then the first one again";
}

}  // namespace
