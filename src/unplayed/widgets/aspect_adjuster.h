#pragma once

#include "core/engine.h"
#include "engine/base/geometry.h"
#include "engine/scene/component.h"

namespace engine {
class LayoutElement;
}

namespace Zeph {

/// How a screen of 1:2 or narrower differs from the one that everything is laid out for. Each derived class adjusts
/// one thing to that, once, when it is created.
class AspectAdjuster : public Component {
 public:
  /// Leaves room for the band that a phone keeps for itself.
  bool isConsiderationSafeArea = false;

  float aspectRatio = 0;
  /// How much narrower the screen is, and the reverse.
  float subAspectRatio = 1;
  float scaleRatio = 1;
  /// How much higher it is.
  float subVLength = 0;
  bool isInitComplete = false;

  /// For whoever needs the ratios before the creation.
  void ForceInit();

  void Wire(Wires& w) override;

 protected:
  void Awake() override { ForceInit(); }
  virtual void Adjust() {}

 private:
  void WorkOutRatios();
};

/// Makes its node higher.
class AspectAdjusterRectTransform : public AspectAdjuster {
 public:
  Ref<Node> rectTransform;
  void Wire(Wires& w) override;

 protected:
  void Adjust() override;
};

/// Gives a list more room in its column.
class AspectAdjusterScrollRect : public AspectAdjuster {
 public:
  Ref<LayoutElement> element;
  void Wire(Wires& w) override;

 protected:
  void Adjust() override;
};

/// The base of the next two, which bring an object nearer to the middle to keep its proportions, or do the reverse.
class AspectAdjusterOfObject : public AspectAdjuster {
 public:
  Ref<Node> adjustObject;
  bool isKeepBaseAspect = true;
  void Wire(Wires& w) override;

 protected:
  float Factor() const { return isKeepBaseAspect ? scaleRatio : subAspectRatio; }
};

class AspectAdjusterPosition : public AspectAdjusterOfObject {
 public:
  /// The way back from the object's new place to its old one.
  Vec3 diffPosition;

 protected:
  void Adjust() override;
};

class AspectAdjusterScale : public AspectAdjusterOfObject {
 protected:
  void Adjust() override;
};

}  // namespace Zeph
