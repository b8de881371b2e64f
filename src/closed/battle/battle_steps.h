#pragma once

#include "engine/base/signal.h"
#include "ui/partners/base_character_action.h"

namespace engine {
class Layer;
}

namespace Zeph::Battle {

/// One step of a battle, in which every enabled figure has its part. Whoever leads it calls SetUp, then Play once a
/// frame until it IsFinished, and TearDown; then it can begin anew. Calls out of turn are ignored.
class StepAction {
 public:
  enum class Step { SET_UP, PLAY, TEAR_DOWN };

  explicit StepAction(Act kind) : act(kind) {}

  /// Tells each call that wasn't ignored.
  Signal<Step> ObservableAct;

  bool IsRun() const { return state == State::Run; }
  /// No figure is still busy with the step.
  bool IsFinished() const { return state == State::Finished; }
  void SetUp();
  void Play();
  void TearDown();

 private:
  enum class State { Idle, SettingUp, Run, Finished };

  const Act act;
  State state = State::Idle;
};

/// Draws a figure's shadow below all figures that stand about as near as he does.
class BattleCharacterShadow : public Component {
 public:
  Ref<Layer> Renderer, CharaShadow;

  void Wire(Wires& w) override;

 protected:
  void LateUpdate() override;
};

}  // namespace Zeph::Battle
