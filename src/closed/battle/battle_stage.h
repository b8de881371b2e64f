#pragma once

#include <string_view>
#include <vector>

#include "closed/battle/battle_steps.h"
#include "data/partners/member.h"
#include "ui/partners/char_detail_character.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Zeph::Battle {

/// A partner in a battle, who has a part in each step.
class Fighter : public Partner::CharDetailCharacter {
 public:
  bool isVillain = false;
  /// How many times faster than the others he acts.
  float pace = 1;
  /// The attribute of whoever strikes him.
  GameConfig::Enemy::Attribute opponent = GameConfig::Enemy::Attribute::None;

  void SetUp(Act act) override;
  bool Play(Act act) override;

  void Wire(Wires& w) override;
  bool OnEvent(std::string_view event) override;

 protected:
  void Awake() override;
  void ShowDamage() override;

 private:
  void PlayFrom(const std::vector<GameConfig::SDChara::AnimIndex>& clips, size_t next);
  void ShowNumber(Color color);

  Ref<Animator> place;
  Ref<Label> number;
  Color heal;
};

/// A little battle on a pier. One button leads everybody through a step, two others choose which.
class BattleStage : public Component {
 public:
  std::vector<Ref<Fighter>> fighters;
  Ref<Button> btnPlay, btnPrev, btnNext;
  Ref<Label> told;

  /// Takes the first partners of a deck. The last of them fights against the others.
  void Setup(const Model::Member::Cards& members);

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  void Choose(int next);
  Routine Lead();

  int chosen = 0;
  Routine leading;
};

}  // namespace Zeph::Battle
