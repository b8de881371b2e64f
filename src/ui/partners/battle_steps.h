#pragma once

#include <array>
#include <string_view>
#include <vector>

#include "core/engine.h"
#include "engine/base/geometry.h"
#include "engine/base/routine.h"
#include "engine/scene/component.h"

namespace engine {
class Animator;
class Button;
class Label;
}  // namespace engine

namespace Zeph {

class SmallFigure;

/// What partners in small can do in a battle. This edition has none: it is shown to developers only.
namespace Battle {

enum class Act { HeroEntry, Jump, HeroAtk, Skill, VillainAtk, HeroHeal, BattleFinish, HeroDead };

/// Somebody who fights: a figure, and above it the number of what it loses or gains.
class BaseCharacterAction : public Component {
 public:
  Ref<SmallFigure> figure;
  Ref<Label> number;

  /// Begins his part of a step.
  void SetUp(Act act);
  /// Whether he is still at it.
  bool IsAnimPlaying() const;
  /// In the colour of who strikes (GameConfig::Member::Attribute); 0 has a colour, too.
  void ShowDamage(int amount, size_t attribute) { ShowNumber(amount, damage.at(attribute)); }
  void ShowHeal(int amount) { ShowNumber(amount, heal); }

  void Wire(Wires& w) override;
  bool OnEvent(std::string_view event) override;

 protected:
  void Awake() override;

 private:
  void ShowNumber(int amount, Color color);

  Ref<Animator> place;
  std::array<Color, 6> damage;
  Color heal;
};

/// At each tap those below it play the next step. It ends when nobody is at it any more; until then taps are lost.
///
///   <use template="partners/BattleSteps" at="top 0 0"/>
class StepAction : public Component {
 public:
  Ref<Button> next;
  std::vector<Ref<BaseCharacterAction>> fighters;

  bool IsRun() const { return playing.IsRunning(); }

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  Routine Play();
  void SetUp(BaseCharacterAction& fighter);
  void ShowName();

  Routine playing;
  size_t step = 0;
  size_t attribute = 0;
};

}  // namespace Battle
}  // namespace Zeph
