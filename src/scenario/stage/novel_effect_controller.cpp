/*
 * Plays the particle effects and the bursting letters that the story's tags name. The controller
 * keeps each loaded effect as a child node and finds it again by its name, so loading has to come
 * before switching on or off. For a live tag of type "gun" it also calls the Effect on that node,
 * which flies the letter in and, when that tween ends, goes on to Burst. Afterwards the letter is
 * only moved out of sight, ready for another show.
 */
#include "scenario/stage/novel_effect_controller.h"

#include <array>
#include <random>

#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/tween.h"
#include "engine/widgets/image.h"
#include "engine/widgets/particles.h"

namespace Zeph::Novel {
namespace {

const Kind<NovelEffectController> kind("NovelEffectController");
const Kind<Effect> effectKind("Effect");

constexpr float unit = 100;  // of the scripts

}  // namespace

// ---------------------------------------------------------------- particles

void NovelEffectController::Perform(const Delivery& tag) {
  const std::string& name = tag->Name;
  if (name == "effect_load") {
    LoadEffect(tag.GetTag());
  } else if (name == "effect_on" || name == "effect_show") {
    On(tag);
  } else if (name == "effect_off" || name == "effect_hide") {
    Off(tag);
  } else if (name == "effect_remove") {
    if (Node* effect = node->Find(tag->Text("name"))) effect->Destroy();
  } else {
    // Tags of others leave here, before the ReadNext that all tags handled above share. Those
    // reach it even when no effect has the given name.
    return;
  }
  tag.ReadNext();
}

/// A loaded effect stays hidden until it is switched on. Another one of the same name replaces it.
void NovelEffectController::LoadEffect(const Tag& tag) {
  const std::string name = tag.Text("name", "ef1");
  if (Node* former = node->Find(name)) former->Destroy();
  Node* effect = App::Get().templates.Instantiate("Effect" + tag.Text("storage"), node);
  // Without such a layout the name stays empty, as the former effect is already gone.
  if (!effect) return;
  effect->name = name;
  for (ParticleSystem* particles : effect->GetBelow<ParticleSystem>(true)) {
    particles->playsByItself = false;
    particles->Stop();
    particles->Clear();
  }
}

/// An effect that a skip has passed is shown in full swing.
void NovelEffectController::On(const Delivery& tag) {
  Node* effect = node->Find(tag->Text("name"));
  if (!effect) return;
  effect->SetActive(true);
  const bool isPrewarmed = !tag.IsLive() || tag->Int("type") != 0;
  for (ParticleSystem* particles : effect->GetBelow<ParticleSystem>()) particles->Restart(isPrewarmed);
  auto* gun = effect->Get<Effect>();
  // The letter is a passing show, so a skip leaves it out.
  if (gun && tag.IsLive() && tag->Text("type") == "gun") gun->ShowGun(tag.GetTag());
}

void NovelEffectController::Off(const Delivery& tag) {
  const Node* effect = node->Find(tag->Text("name"));
  if (!effect) return;
  for (ParticleSystem* particles : effect->GetBelow<ParticleSystem>()) {
    particles->Stop();
    // Otherwise the particles that are already in the air live out their time.
    if (!tag.IsLive() || tag->Int("type") == 1) particles->Clear();
  }
}

// ---------------------------------------------------------------- a letter

namespace {

constexpr Vec3 hidden{0, 0, -20 * unit};  // behind the camera
constexpr float nearDepth = -5 * unit;
constexpr int bends = 10;

/// In narrower and narrower bends to its place.
std::array<Vec3, bends + 1> WayTo(Vec3 target) {
  std::uniform_real_distribution<float> aside(-0.02f * unit, 0.02f * unit);
  std::array<Vec3, bends + 1> way;
  for (int i = 0; i <= bends; ++i) {
    // The square of the steps left makes the bends shrink fast: 100 at the start allows 200 to
    // each side, 25 halfway allows 50, and 0 at the end hits the target exactly.
    const auto left = static_cast<float>((bends - i) * (bends - i));
    way[i] = target + Vec3{left * aside(App::Get().random), left * aside(App::Get().random), 0};
  }
  return way;
}

}  // namespace

void Effect::Awake() { node->SetPosition(hidden); }

void Effect::ShowGun(const Tag& tag) {
  Tweens& tweens = App::Get().tweens;
  // This comes before any new value is set, so that a former show does not write over the new
  // start.
  tweens.FinishBelow(*node);
  const float scale = tag.Float("scale", 1.5f);
  const auto way = WayTo({tag.Float("x") * unit, tag.Float("y") * unit, nearDepth});
  Image& letter = *Ref(node->Get<Image>());
  // The parts stay unseen until Burst gives them their alpha.
  for (Image* image : node->GetBelow<Image>()) image->SetColor(White.WithAlpha(0));
  node->SetPosition(way.front());
  node->SetScale({scale, scale, 1});
  tweens.Alpha(letter, 1, 1.5);
  // The way is copied into the step, which runs long after this method has returned.
  tweens.Along(*node, [way](float share) { return Through(way, share); }, 3).With(Ease::OutQuad);
  const Tween turning = tweens.Rotate(*node, {0, 0, 180}, 1.5).With(Ease::InOutElastic).BackAndForth();
  // The scale ends after 3 seconds, together with the flight. The turning is finished first, so
  // that the letter bursts without turning on.
  tweens.Scale(*node, {1, 1, 1}, 3).With(Ease::InOutElastic).OnEnd([this, turning, scale] {
    turning.Finish();
    Burst(scale);
  });
}

void Effect::Burst(float scale) {
  constexpr double pause = 0.5, shrinking = 0.3, flying = 0.5;
  Tweens& tweens = App::Get().tweens;
  tweens.Alpha(*Ref(node->Get<Image>()), 0, shrinking).After(pause);
  tweens.Scale(*node, {scale, scale, 1}, shrinking).With(Ease::InBack).After(pause);
  for (const auto& part : node->Children()) {
    // With a scale of 1.5, "parts_a" grows to 4.5 and the other parts to 3.
    const float growth = scale * (part->name == "parts_a" ? 3.f : 2.f);
    part->SetScale({1, 1, 1});
    tweens.Scale(*part, {growth, growth, 1}, flying).With(Ease::OutExpo).After(pause);
    if (auto* scrap = part->Get<Image>()) {
      const auto fade = [scrap](float alpha) { scrap->SetColor(White.WithAlpha(alpha)); };
      tweens.Value(*scrap, 1, 0, flying, fade).After(pause);
    }
  }
  // One second in all, just when the parts have faded; the letter itself is gone after 0.8.
  tweens.Wait(*this, pause + flying).OnEnd([this] { node->SetPosition(hidden); });
}

}  // namespace Zeph::Novel
