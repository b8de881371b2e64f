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

/// Somebody in small who moves: a partner by his card, or whom a layout names. He stands on his node's place; the
/// node's scale is his size, and 100 that of his drawings.
///
///   <node is="SmallFigure" who="postman" at="top 0 512" size="0 0" scale="100"/>
class SmallFigure : public Component {
 public:
  /// One of layouts/partners/small.
  std::string who;

  /// Whether somebody has drawn this partner in small.
  static bool Knows(const m_Member& card);

  /// He stands there and idles. Who isn't drawn is nobody.
  void Show(const m_Member& card);
  bool IsSomebody() const { return !!clips; }
  /// From its start to its end, or for one round; then he idles again.
  void PlayOnce(GameConfig::SDChara::AnimIndex clip);
  /// What he can do, by name: for who leads him step by step. None for nobody.
  const Ref<Animator>& Clips() const { return clips; }

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  void Come();

  Ref<Animator> clips;
};

}  // namespace Zeph
