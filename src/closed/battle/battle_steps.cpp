/*
 * Carries a step to every active figure in the scenes and keeps it running while one of them is
 * busy. The state goes from Idle through SettingUp and Run to Finished and back; listeners are
 * told after the figures had their part. The shadow's component works apart from this.
 */
#include "closed/battle/battle_steps.h"

#include <functional>

#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/scene/graphic.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"

namespace Zeph::Battle {
namespace {

const Kind<BattleCharacterShadow> shadowKind("BattleCharacterShadow");

constexpr int shadowDepth = 10;

/// Each for himself: who fails doesn't keep the others.
void Ask(const std::function<void(BaseCharacterAction&)>& part) {
  for (auto* figure : App::Get().scenes.FindAll<BaseCharacterAction>()) {
    if (figure->IsActive()) Attempt(*figure, "part in a step", [&] { part(*figure); });
  }
}

}  // namespace

void StepAction::SetUp() {
  if (state != State::Idle) return;
  // Keeps out a SetUp or Play that a figure might call from within its own SetUp.
  state = State::SettingUp;
  Ask([this](BaseCharacterAction& figure) { figure.SetUp(act); });
  state = State::Run;
  ObservableAct.Emit(Step::SET_UP);
}

void StepAction::Play() {
  if (!IsRun()) return;
  bool isPlaying = false;
  // The operator |= has no short cut, so each figure gets its Play even when another is already
  // known to be busy.
  Ask([&](BaseCharacterAction& figure) { isPlaying |= figure.Play(act); });
  if (!isPlaying) state = State::Finished;
  ObservableAct.Emit(Step::PLAY);
}

void StepAction::TearDown() {
  if (!IsFinished()) return;
  state = State::Idle;
  Ask([this](BaseCharacterAction& figure) { figure.TearDown(act); });
  ObservableAct.Emit(Step::TEAR_DOWN);
}

void BattleCharacterShadow::Wire(Wires& w) { w(Renderer, "figure")(CharaShadow, "shadow"); }

void BattleCharacterShadow::LateUpdate() {
  // Repeated each frame because the figure's order may change: at 25 the shadow gets 15.
  CharaShadow->Set(Renderer->sortingLayer, Renderer->order - shadowDepth);
}

}  // namespace Zeph::Battle
