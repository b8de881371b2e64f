#include "ui/system/page_fade.h"

#include "core/config/game_config.h"
#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/scene/graphic.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/image.h"

namespace Zeph::System {
namespace {

const Kind<PageFade> kind("SceneFade");

}  // namespace

void PageFade::Wire(Wires& w) {
  w(objImg, "objImg")(group, "group")(mascotLoadingAnimation, "mascotLoadingAnimation");
}

void PageFade::Awake() { Show(group->Alpha()); }

float PageFade::FadeAlpha() const { return group->Alpha(); }

/// The title board and the header lie on "Chrome 0", the tabs on "Chrome 2".
void PageFade::SetReach(Reach reach) {
  auto& layer = node->GetOrAdd<Layer>();
  if (reach == Reach::Screen) return layer.Set("Cover", 0);
  layer.Set("Chrome", reach == Reach::BelowTabs ? 1 : -1);
}

void PageFade::SceneFade(Action cb) { StartRoutine(Move(++newest, 1, std::move(cb))); }

void PageFade::SceneFadeIn(Action cb) {
  // A boat that hasn't come by now would only flash over the page.
  const auto* boat = mascotLoadingAnimation->GetFirstBelow<Image>();
  if (boat && !boat->GetSprite()) mascotLoadingAnimation->SetActive(false);
  StartRoutine(Move(++newest, 0, std::move(cb)));
}

void PageFade::SetFadeInTiming() {
  ++newest;
  Show(1);
}

void PageFade::Open() {
  ++newest;
  Show(0);
}

Routine PageFade::Move(int number, float target, Action cb) {
  const float from = FadeAlpha();
  if (target > 0) mascotLoadingAnimation->SetActive(true);
  // Where nothing changes nobody waits for it.
  const double length = from == target ? 0 : GameConfig::SCENE_FADE_TIME;
  if (from == target) co_await NextFrame();
  for (double t = DeltaTime(); t < length; t += DeltaTime()) {
    if (number == newest) Show(Lerp(from, target, static_cast<float>(t / GameConfig::SCENE_FADE_TIME)));
    co_await NextFrame();
  }
  if (number == newest) Show(target);
  Attempt(*this, "completion of a fade", [&] { Run(cb); });
}

void PageFade::Show(float alpha) {
  group->SetAlpha(alpha);
  objImg->SetActive(alpha > 0);
  if (alpha <= 0) mascotLoadingAnimation->SetActive(false);
}

}  // namespace Zeph::System
