#pragma once

#include <vector>

#include "engine/pictures/material.h"
#include "engine/scene/graphic.h"

namespace engine {

/// What a camera does to its picture as a whole, with the shader of that name. Costs nothing while it is off or has
/// no strength.
class CameraEffect {
 public:
  /// What the shader reads to colour a pixel: that pixel alone, any pixel, or a blurred picture.
  enum class Reach { Place, Picture, Glow };
  CameraEffect(const char* shader, float atFirst, Reach itsReach) : reach(itsReach), material(shader) {
    SetAmount(atFirst);
  }

  bool IsOn() const { return isOn; }
  void SetOn(bool next);
  float Amount() const { return material.Get<float>("_Amount"); }
  void SetAmount(float next) { material.Set("_Amount", next); }

  const Reach reach;
  const Material& GetMaterial() const { return material; }

 private:
  bool isOn = false;
  Material material;
};

/// Who looks at a part of the picture. Layers that it draws lie above those of cameras with a lower depth. Within
/// its part the farther things lie below the nearer ones, and what stands behind it isn't seen. Its node gives its
/// place and its rotation.
class Camera : public Visual {
 public:
  /// Half the height of what it sees on a screen of 640 x 1136, in hundreds of units. This much is unit for unit; a
  /// taller screen sees more, not larger things.
  static constexpr float wholeView = 5.68f;

  float depth = -1;
  float Size() const { return size; }
  void SetSize(float next) { Change(size, next); }

  /// Degrees by which the middle is turned; 360 is a full turn.
  CameraEffect vortex{"vortex", 0, CameraEffect::Reach::Picture};
  /// Colours part towards the corners, which are darker.
  CameraEffect aberration{"aberration", 1, CameraEffect::Reach::Picture};
  /// How much what is bright shines over what is beside it.
  CameraEffect bloom{"bloom", 0, CameraEffect::Reach::Glow};
  CameraEffect grayscale{"grayscale", 1, CameraEffect::Reach::Place};
  CameraEffect sepia{"sepia", 1, CameraEffect::Reach::Place};
  /// The effects that change the picture now, in their order.
  std::vector<const CameraEffect*> Effects() const;

  /// From the world to the view.
  Affine Sight() const;
  /// The bounds of what it makes of a rectangle.
  Box ToView(const Box& inWorld) const;
  Vec2 ToWorld(Vec2 inView) const { return Sight().Inverse().Apply(inView); }

  void Wire(Wires& w) override;

 private:
  float size = wholeView;
};

}  // namespace engine
