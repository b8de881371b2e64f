#pragma once

#include <memory>

#include "engine/pictures/sprite.h"
#include "engine/scene/graphic.h"

namespace engine {

class Texture;

/// A picture in its node's rectangle. Until the picture comes, the rectangle is filled with the image's colour.
class PictureGraphic : public Graphic {
 public:
  /// Shows nothing while there is no picture.
  void SetStaysClear(bool next) { Change(staysClear, next); }
  /// Makes the node as large as the picture.
  void SetNativeSize();

  void Draw(Brush& brush) final;

 protected:
  virtual bool HasPicture() const = 0;
  virtual Vec2 NativeSize() const = 0;
  virtual void DrawPicture(Brush& brush) const = 0;

 private:
  bool staysClear = false;
};

/// Shows a sprite: its body fills the rectangle, its bleed lies outside. A sprite with slices keeps its edges and
/// stretches between them; any other is scaled.
class Image : public PictureGraphic {
 public:
  const SpriteRef& GetSprite() const { return sprite; }
  void SetSprite(SpriteRef next) { Change(sprite, std::move(next)); }
  /// The share of its width that is shown, from the left. For bars that fill up.
  float FillAmount() const { return fillAmount; }
  void SetFillAmount(float share);
  /// Fills a rectangle of another shape without distortion: what is too wide or too tall is cut off on both sides.
  void SetCovering(bool next) { Change(isCovering, next); }

 private:
  bool HasPicture() const override { return sprite != nullptr; }
  Vec2 NativeSize() const override { return sprite->body; }
  void DrawPicture(Brush& brush) const override;

  SpriteRef sprite;
  float fillAmount = 1;
  bool isCovering = false;
};

/// Shows a whole texture, stretched over the rectangle.
class RawImage : public PictureGraphic {
 public:
  const std::shared_ptr<Texture>& GetTexture() const { return texture; }
  void SetTexture(std::shared_ptr<Texture> next) { Change(texture, std::move(next)); }

 private:
  bool HasPicture() const override { return texture != nullptr; }
  Vec2 NativeSize() const override;
  void DrawPicture(Brush& brush) const override;

  std::shared_ptr<Texture> texture;
};

}  // namespace engine
