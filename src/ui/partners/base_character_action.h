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

/// What small figures of partners can do. Each card's page shows one; their battles only developers see.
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

/// The colour of the number that shows the damage. It is that of the attacker's attribute.
Color GetAttrFont(GameConfig::Enemy::Attribute attribute);

/// A figure that plays clips. While it is enabled, each step asks it for its part.
class BaseCharacterAction : public Component {
 public:
  /// Plays the figure's clips. Without it there is no figure.
  Ref<Animator> SkeletonRoot;

  /// Plays a clip once or in a loop, whatever the clip itself says. Callbacks are for clips that play once: each
  /// clip that ends runs the oldest callback.
  void PlayAnimation(const std::string& animName, bool isLoop, float timeScale = 1, Action callback = {});
  /// The same at the pace that the figure has already. No damage is shown.
  void PlayAnimation(const std::string& animName, bool isLoop, Action callback);
  /// Until the clip, or the first round of a loop, has ended.
  bool IsAnimPlaying() const { return isAnimPlaying; }

  // ---- a step

  virtual void SetUp(Act) {}
  /// Called once a frame; answers whether the figure is still busy.
  virtual bool Play(Act) { return false; }
  virtual void TearDown(Act) {}

 protected:
  /// Called when the figure begins to play "pain".
  virtual void ShowDamage() {}

 private:
  void OnAnimationComplete();

  bool isAnimPlaying = false;
  std::deque<Action> AnimCallback;
  Subscription completion;
};

}  // namespace Zeph::Battle
