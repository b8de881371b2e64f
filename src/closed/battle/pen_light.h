#pragma once

#include <array>
#include <string>

#include "core/engine.h"
#include "engine/base/geometry.h"
#include "engine/pictures/sprite.h"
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

  /// The trail behind the pen, in the effect's colour.
  Ref<ParticleSystem> trail;
  /// What shines behind the word; its own light has a colour for each FAR_TYPE.
  Ref<Image> farObj;
  std::array<Color, 3> farColors;
  Ref<Label> text;
  Ref<Image> textImage;
  /// The letters' edges: blue light tells a leader's skill, pink light a friend's. Yellow light leaves them bare.
  Color wordColorAtLeaderSkill, wordColorAtFriendSkill;
  float edgeWidth = 3;

  /// Behind the word shines one of the lights, or any other picture, which leaves the edges as they are.
  template <class Far>
  void SetActive(Color effectColor, const std::string& word, const Far& far) {
    SetParticleGradation(effectColor);
    SetTextAndFar(word, far);
  }
  /// A word that is a picture leaves what shines behind it.
  void SetActive(Color effectColor, const SpriteRef& word);
  /// The trail begins anew, in this colour.
  void SetParticleGradation(Color color);
  void SetTextAndFar(const std::string& word, FAR_TYPE type);
  void SetTextAndFar(const std::string& word, const SpriteRef& far);
  /// Sets the colour of the letters' edges and keeps their strength, or the other way round: as a share of the
  /// usual one.
  void SetWordOutlineColor(Color color);
  void SetWordOutlineColor(float alphaRatio);
  /// The letters' edges flash up and vanish.
  void FadeOutTextOutline();

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  SpriteRef light;
  float wornEdge = 0;
  float usualAlpha = 1;  // of the edges, as their colours have it
};

}  // namespace Zeph
