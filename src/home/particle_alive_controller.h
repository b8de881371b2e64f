#pragma once

#include "core/engine.h"
#include "engine/base/signal.h"
#include "engine/scene/component.h"

namespace engine {
class ParticleSystem;
}

namespace Zeph {

/// Shows a particle effect for a while, then hides or destroys its node.
class ParticleAliveController : public Component {
 public:
  Ref<ParticleSystem> particle;
  /// Seconds; 0: as long as the particle system makes new particles.
  float durationTime = 0;
  /// Destroys instead of hiding.
  bool isDestroy = false;
  /// From PlayParticle to StopParticle.
  bool isActive = false;
  Signal<> playCallback;
  Signal<> stopCallback;

  /// Does nothing while it plays already.
  void PlayParticle();
  void StopParticle();

  void Wire(Wires& w) override;

 protected:
  void Start() override;

 private:
  void StartTimer();

  Subscription timer;
};

}  // namespace Zeph
