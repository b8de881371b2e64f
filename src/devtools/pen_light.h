#pragma once

#include <array>
#include <string>

#include "core/engine.h"
#include "engine/base/geometry.h"
#include "engine/render/sprite.h"
#include "engine/scene/component.h"

namespace engine {
class Image;
class Label;
class ParticleSystem;
}  // namespace engine

namespace Zeph {

/// The word of a skill, written with light.
class PenLight : public Component {
 public:
  enum class FAR_TYPE { YELLOW, PINK, BLUE };

  /// What the pen leaves behind it, in the effect's colour.
  Ref<ParticleSystem> trail;
  /// What shines behind the word, by FAR_TYPE.
  std::array<Ref<Node>, 3> far;
  Ref<Label> text;
  Ref<Image> textImage;
  /// The letters' edges: blue light tells a leader's skill, pink light a friend's. Yellow light leaves them bare.
  Color wordColorAtLeaderSkill, wordColorAtFriendSkill;
  float edgeWidth = 3;

  void SetActive(Color effectColor, const std::string& word, FAR_TYPE farType);
  /// The word as a picture.
  void SetActive(Color effectColor, SpriteRef word, FAR_TYPE farType);
  /// The letters' edges flash up, and are gone.
  void FadeOutTextOutline();

  void Wire(Wires& w) override;

 private:
  void Shine(Color effectColor, FAR_TYPE farType);

  float wornEdge = 0;
};

}  // namespace Zeph
