#pragma once

#include <string>

#include "core/config/sd_chara.h"
#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class Animator;
}

namespace Zeph {

struct m_Member;

/// A small animated figure: a partner by his card, or a person whom a layout names. He stands on his node's place.
/// A node's scale of 100 shows him in the size of his drawings.
///
///   <node is="SmallFigure" who="postman" at="top 0 512" size="0 0" scale="100"/>
class SmallFigure : public Component {
 public:
  /// The person's layout in layouts/partners/small.
  std::string who;

  /// Whether somebody has drawn this partner in small.
  static bool Knows(const m_Member& card);

  /// Shows the partner, who idles. Shows nothing when he isn't drawn in small.
  void Show(const m_Member& card);
  void Hide();
  bool IsSomebody() const { return !!clips; }
  /// Plays a clip to its end, or a loop for one round; then he idles again.
  void PlayOnce(GameConfig::SDChara::AnimIndex clip);
  /// Plays his clips by name, for code that directs him step by step. None when nobody is shown.
  const Ref<Animator>& Clips() const { return clips; }

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  void Come();

  Ref<Animator> clips;
};

}  // namespace Zeph
