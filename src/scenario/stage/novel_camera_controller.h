#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"
#include "engine/scene/tween.h"
#include "scenario/reading.h"

namespace engine {
class Camera;
}

namespace Zeph::Novel {

class NovelApp;

/// Leads the camera of the stage: where it stands, how near it looks, and what it does to the picture. The camera
/// has a node of its own below this one, so that it can shake wherever it goes.
class NovelCameraController : public Component, public Performer {
 public:
  Ref<Camera> myCamera;

  void Wire(Wires& w) override;
  void Initialize(NovelApp& novelApp) override;
  void Perform(const Delivery& tag) override;

 private:
  using Deed = void (NovelCameraController::*)(const Delivery&);

  void Place(const Delivery& tag);
  void Zoom(const Delivery& tag);
  void Shake(const Delivery& tag);
  void ShakeAsTold(const Delivery& tag);
  void Switch(const Delivery& tag);
  void Distortion(const Delivery& tag);
  void Suck(const Delivery& tag);
  void Flash(const Delivery& tag);

  void GoTo(const Tag& tag, float seconds);
  /// Turns the middle of the picture, in degrees, and ends what turned it before.
  Tween& Swirl(float from, float to, float seconds, Ease ease);

  Ref<NovelApp> app;
  Tween walking, zooming, shaking, swirling;
};

}  // namespace Zeph::Novel
