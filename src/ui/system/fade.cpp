/*
 * Drives the cover between scenes through the alpha of one group. Fades and the two instant
 * changes each take a new number from newest, and a running Move paints only while its number is
 * still the newest. An overtaken Move still runs to its end and calls its callback.
 */
#include "ui/system/fade.h"

#include "core/config/game_config.h"
#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/render/graphic.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/image.h"

namespace Zeph::System {
namespace {

const Kind<Fade> kind("SceneFade");

}  // namespace

void Fade::Wire(Wires& w) { w(objImg, "objImg")(group, "group")(mascotLoadingAnimation, "mascotLoadingAnimation"); }

void Fade::Awake() { Show(group->Alpha()); }

float Fade::FadeAlpha() const { return group->Alpha(); }

void Fade::SceneFade(Action cb) { StartRoutine(Move(++newest, 1, std::move(cb))); }

void Fade::SceneFadeIn(Action cb) {
  // A boat that hasn't come by now would only flash over the page.
  const auto* boat = mascotLoadingAnimation->GetFirstBelow<Image>();
  if (boat && !boat->GetSprite()) mascotLoadingAnimation->SetActive(false);
  StartRoutine(Move(++newest, 0, std::move(cb)));
}

void Fade::SetFadeInTiming() {
  ++newest;
  Show(1);
}

void Fade::Open() {
  ++newest;
  Show(0);
}

// Fading from 0 to 1, half of SCENE_FADE_TIME gives alpha 0.5. If from equals target the loop is
// skipped, and the callback comes a frame later.
Routine Fade::Move(int number, float target, Action cb) {
  const float from = FadeAlpha();
  if (target > 0) mascotLoadingAnimation->SetActive(true);
  // Where nothing changes nobody waits for it.
  const double length = from == target ? 0 : GameConfig::SCENE_FADE_TIME;
  if (from == target) co_await NextFrame();
  for (double t = DeltaTime(); t < length; t += DeltaTime()) {
    if (number == newest) Show(Lerp(from, target, static_cast<float>(t / GameConfig::SCENE_FADE_TIME)));
    co_await NextFrame();
  }
  // The loop stops short of the full time, so the exact target is set here; Show switches the
  // image off only when alpha is down to 0.
  if (number == newest) Show(target);
  Attempt(*this, "completion of a fade", [&] { Run(cb); });
}

void Fade::Show(float alpha) {
  group->SetAlpha(alpha);
  objImg->SetActive(alpha > 0);
  if (alpha <= 0) mascotLoadingAnimation->SetActive(false);
}

}  // namespace Zeph::System
