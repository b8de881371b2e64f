#pragma once

#include <memory>

#include "core/engine.h"
#include "engine/scene/graphic.h"

namespace engine {
class Texture;
}

namespace Zeph {

/// A cover that can be partly closed.
struct IFade {
  virtual ~IFade() = default;
  /// 0 is open, 1 is covered.
  virtual float Range() const = 0;
  virtual void SetRange(float range) = 0;
};

/// A flat colour over its node, which comes and goes in the pattern of a mask: bright parts first.
class FadeImage : public Graphic, public IFade {
 public:
  std::shared_ptr<Texture> maskTexture;

  FadeImage();
  float Range() const override { return cutoutRange; }
  void SetRange(float range) override;
  void UpdateMaskCutout(float range);
  /// Also takes over the present colour.
  void UpdateMaskTexture(std::shared_ptr<Texture> texture);

  void Draw(Brush& brush) override;

 protected:
  void Start() override;

 private:
  float cutoutRange = 0;
};

}  // namespace Zeph
