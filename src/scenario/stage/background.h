#pragma once

#include "engine/pictures/sprite.h"
#include "engine/scene/graphic.h"
#include "scenario/stage/standee.h"

namespace Zeph::Novel {

/// A picture that continues mirrored beyond its edges, so that no edge shows when it shakes or the camera moves.
class Backdrop : public Graphic {
 public:
  const SpriteRef& GetSprite() const { return sprite; }
  /// Makes the node as large as the picture.
  void Show(SpriteRef next);
  void Draw(Brush& brush) override;

 private:
  SpriteRef sprite;
};

/// A place of a story, or a still. Its node has the name by which the tags call it.
class Background : public Standee {
 public:
  static constexpr float SHOW_POS_Z = 20;

  Background() : Standee(false) {}
  bool IsMeant(const Tag& tag) const override;
  std::shared_ptr<Texture> GetTexture() const override;

 protected:
  void Awake() override;
  void Act(const Delivery& tag) override;
  void FadeIn(const Delivery& tag) override;
  float Depth() const override { return SHOW_POS_Z; }
  /// Scaling keeps its middle where it is.
  float Growth() const override;

 private:
  void Load(const Delivery& tag);
  void Move(const Delivery& tag);

  Ref<Backdrop> backdrop;
  std::string path;  // the picture that was asked for last
};

}  // namespace Zeph::Novel
