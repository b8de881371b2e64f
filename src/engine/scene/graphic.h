#pragma once

#include <memory>
#include <optional>
#include <string>

#include "engine/base/geometry.h"
#include "engine/base/object.h"
#include "engine/scene/component.h"

namespace engine {

class Brush;
class Camera;
class Material;

/// The base of every component that influences the picture. A change causes a redraw only while the component can
/// be seen.
class Visual : public Component {
 protected:
  void OnEnable() override { MarkChanged(); }
  void OnDisable() override;
  void MarkChanged() const;

  template <class T>
  void Change(T& field, T next) {
    if (field == next) return;
    field = std::move(next);
    MarkChanged();
  }
};

/// Anything that draws itself: picture, text, figure.
class Graphic : public Visual {
 public:
  virtual Color GetColor() const { return color; }
  virtual void SetColor(Color next) { Change(color, next); }
  /// Whatever it draws is multiplied with this.
  Color Tint() const { return color; }
  /// Fades this graphic alone. Multiplied with its colour's alpha and that of its groups.
  float CrossFade() const { return crossFade; }
  void SetCrossFade(float next) { Change(crossFade, next); }
  const std::shared_ptr<Material>& GetMaterial() const { return material; }
  void SetMaterial(std::shared_ptr<Material> next) { Change(material, std::move(next)); }

  /// Whether touches end here instead of passing through to what lies below.
  bool catchesTouch = false;

  /// Draws itself in its node's own units.
  virtual void Draw(Brush& brush) = 0;
  virtual bool Contains(Vec2 localPoint) const;

 private:
  Color color = White;
  float crossFade = 1;
  std::shared_ptr<Material> material;
};

/// Fades and closes everything below its node.
class Group : public Visual {
 public:
  float Alpha() const { return alpha; }
  void SetAlpha(float next) { Change(alpha, next); }
  /// Fades everything below as one picture, so that covered parts don't shine through. This needs a texture while
  /// it fades, and keeps everything below together in the order of drawing.
  bool IsWhole() const { return isWhole; }
  void SetWhole(bool next) { Change(isWhole, next); }
  /// Controls below react.
  bool isInteractable = true;
  /// Graphics below catch touches at all.
  bool blocksTouch = true;

 private:
  float alpha = 1;
  bool isWhole = false;
};

/// Draws its node's tree in a sorting layer of its own instead of in the order of the tree. Lower ones are drawn
/// first; 100 units are one world unit.
class Layer : public Visual {
 public:
  std::string sortingLayer;
  int order = 0;
  /// Cameras of lower depth are drawn first; the interface's own camera has depth -1. None: the one of the layer
  /// above.
  std::optional<float> cameraDepth;

  void Set(std::string layer, int orderInLayer);
  void SetCameraDepth(std::optional<float> depth) { Change(cameraDepth, depth); }
  /// This camera looks at the tree, at its own depth.
  const Ref<Camera>& GetCamera() const { return camera; }
  void SetCamera(Camera& next);

 private:
  Ref<Camera> camera;
};

/// What lies below its node shows only inside its rectangle.
class Window : public Visual {};

}  // namespace engine
