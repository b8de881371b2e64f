#pragma once

#include <deque>
#include <string>

#include "core/config/quest.h"
#include "core/engine.h"
#include "engine/base/geometry.h"
#include "engine/scene/component.h"

namespace engine {
class Animator;
}

/// What partners in small can do in a battle. This edition has none: only developers see its steps.
namespace Zeph::Battle {

/// The kinds of steps.
enum class Act {
  Init,
  Idle,
  Jump,
  HeroEntry,
  HeroPositioning,
  VillainEntry,
  Skill,
  HeroAtk,
  HeroDead,
  VillainAtk,
  VillainDead,
  NextBattle,
  HeroHeal,
  BattleFinish,
  VillainSkill,
};

/// The colour of the number that tells what somebody loses: that of who strikes.
Color GetAttrFont(GameConfig::Enemy::Attribute attribute);

/// A figure that plays clips. While it is enabled, each step asks it for its part.
class BaseCharacterAction : public Component {
 public:
  /// What moves the figure. Nobody is there before it is set.
  Ref<Animator> SkeletonRoot;

  /// Once or again and again, whatever the clip does by itself, and so many times as fast. A callback waits for the
  /// end of what plays once: each clip that ends runs the oldest one.
  void PlayAnimation(const std::string& animName, bool isLoop, float timeScale = 1, Action callback = {});

  // ---- a step

  virtual void SetUp(Act) {}
  /// Asked once a frame: whether the figure is still at it.
  virtual bool Play(Act) { return false; }
  virtual void TearDown(Act) {}

 protected:
  /// It begins to play "pain".
  virtual void ShowDamage() {}

 private:
  void OnAnimationComplete();

  std::deque<Action> AnimCallback;
  Subscription completion;
};

}  // namespace Zeph::Battle
