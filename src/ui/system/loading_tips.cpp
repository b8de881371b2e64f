#include "ui/system/loading_tips.h"

#include "core/util_random.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/scene/graphic.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "game/game_manager.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph::System {
namespace {

const Kind<LoadingTips> kind("LoadingTips");

}  // namespace

void LoadingTips::Wire(Wires& w) {
  w(canvasGroup, "canvasGroup")(objBgRenderer, "objBgRenderer")(imageTips, "imageTips")(text, "text");
  w(mascotLoadingAnimation, "mascotLoadingAnimation");
}

void LoadingTips::Awake() {
  OnTap(*imageTips, *this, [this] { ChangeText(); });
  SetAlpha(0);
}

void LoadingTips::ChangeText() {
  const auto& tips = Master().m_asset_download_tips;
  if (!tips.empty()) text->SetText(UtilRandom::OneOf(tips).tips);
}

void LoadingTips::SceneFade(Action cb) {
  if (isDisplaying) return Run(cb);
  isDisplaying = true;
  ChangeText();
  StartRoutine(Show(std::move(cb)));
}

Routine LoadingTips::Show(Action cb) {
  shouldWaitForDisplayMascot = true;
  double t = 0;
  while (t <= FADE_TIME) {
    t += DeltaTime();
    SetAlpha(static_cast<float>(std::min(1.0, t / FADE_TIME)));
    co_await NextFrame();
  }
  SetAlpha(1);
  Attempt(*this, "completion of a fade", [&] { Run(cb); });
  co_await Seconds(LEAST_TIME - t);
  shouldWaitForDisplayMascot = false;
}

void LoadingTips::SceneFadeIn(Action cb) { StartRoutine(TransSceneFadeIn(std::move(cb))); }

Routine LoadingTips::TransSceneFadeIn(Action cb) {
  co_await Until([this] { return !shouldWaitForDisplayMascot; });
  for (double t = 0; t <= FADE_TIME; t += DeltaTime()) {
    SetAlpha(1 - static_cast<float>(t / FADE_TIME));
    co_await NextFrame();
  }
  SetAlpha(0);
  GameManager::Instance()->SelectRegularLoad();
  isDisplaying = false;
  Attempt(*this, "completion of a fade", [&] { Run(cb); });
}

void LoadingTips::SetAlpha(float alpha) {
  canvasGroup->SetAlpha(alpha);
  canvasGroup->node->SetActive(alpha > 0);
}

}  // namespace Zeph::System
