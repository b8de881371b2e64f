/*
 * Plays a particle effect and ends it by a timer. PlayParticle, or Start for a system that plays
 * by itself, sets the timer, which then calls StopParticle.
 */
#include "home/particle_alive_controller.h"

#include "engine/app.h"
#include "engine/base/timers.h"
#include "engine/scene/animator.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/particles.h"

namespace Zeph {
namespace {

const Kind<ParticleAliveController> kind("ParticleAliveController");

}  // namespace

void ParticleAliveController::Wire(Wires& w) {
  w(particle, "particle").Set(durationTime, "durationTime").Set(isDestroy, "isDestroy");
}

void ParticleAliveController::Start() {
  if (particle->playsByItself) StartTimer();
}

void ParticleAliveController::PlayParticle() {
  auto* animator = node->Get<Animator>();
  if (animator && !animator->states.empty()) animator->Play(animator->states.begin()->first);
  isActive = true;
  node->SetActive(true);
  playCallback.Emit();
  particle->Play();
  StartTimer();
}

void ParticleAliveController::StartTimer() {
  // A running timer keeps its end: playing again meanwhile emits playCallback once more, but
  // doesn't prolong the effect.
  if (timer.IsLive()) return;
  const float seconds = durationTime > 0 ? durationTime : particle->duration;
  timer = App::Get().timers.After(*this, seconds, [this] { StopParticle(); });
}

void ParticleAliveController::StopParticle() {
  timer.End();
  // A destroyed node takes this path out early, so stopCallback is emitted only when the node is
  // hidden.
  if (isDestroy) return node->Destroy();
  isActive = false;
  node->SetActive(false);
  stopCallback.Emit();
  particle->Stop();
}

}  // namespace Zeph
