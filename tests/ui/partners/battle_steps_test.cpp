/*
 * Plays the eight battle steps one after the other and records what the first fighter does in
 * each. Its clips come in through a subscription, with a bar before each step, and the number
 * beside it is read half a second after the tap. Both records are compared as a whole at the end,
 * so a step that leaks into the next one shows up on the wrong side of a bar.
 */
#include "ui/partners/battle_steps.h"

#include "engine/scene/animator.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "tests/support/running_game.h"
#include "ui/partners/small_figure.h"

using namespace Zeph;

namespace {

class BattleSteps : public GameAtPage {};

TEST_F(BattleSteps, EachEndsWhenNobodyIsAtItAnyMore) {
  auto& steps = *app.templates.Instantiate("partners/BattleSteps", Page("A")->node)->Get<Battle::StepAction>();
  ASSERT_EQ(steps.fighters.size(), 3u);
  const auto& fighter = steps.fighters.front();
  std::vector<std::string> clips;
  fighter->figure->Clips()->entered.Subscribe(steps, [&](const std::string& clip) { clips.push_back(clip); });
  std::string numbers;
  for (int i = 0; i < 8; ++i) {
    clips.push_back("|");
    steps.next->clicked.Emit();
    Run(0.5);
    // This tap comes while the step still runs. If it were taken, further clips would stand behind
    // the same bar and the comparison below would fail.
    steps.next->clicked.Emit();  // too early
    numbers += fighter->number->Text().empty() ? "-" : "x";
    // Emptied by hand, so that a number seen in the next round was written by that step.
    fighter->number->SetText("");
    // Long enough for the longest step, the one with three action clips before "stay".
    Run(8);
    EXPECT_FALSE(steps.IsRun()) << i;
  }
  const std::vector<std::string> expected{"|",           "move",
                                          "stay",        "|",
                                          "touch",       "stay",
                                          "|",           "before_action",
                                          "play_action", "after_action",
                                          "stay",        "|",
                                          "sp_touch1",   "stay",
                                          "|",           "pain",
                                          "stay",        "|",
                                          "stay",        "stay",
                                          "|",           "win",
                                          "stay",        "|",
                                          "lose",        "stay"};
  EXPECT_EQ(clips, expected);
  // The two x are rounds 4 and 5, counted from 0: the one with "pain" and the one that goes from
  // "stay" to "stay".
  EXPECT_EQ(numbers, "----xx--") << "who is hit and who is healed";
}

}  // namespace
