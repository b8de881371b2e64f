#include "scenario/page/flashing_text.h"

#include "engine/app.h"
#include "engine/scene/graphic.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/tween.h"
#include "engine/scene/wires.h"

namespace Zeph {
namespace {

const Kind<FlashingText> kind("FlashingText");
constexpr double fadeTime = 1;

}  // namespace

void FlashingText::Wire(Wires& w) { w.Set(playOnStart, "playOnStart"); }

void FlashingText::Start() {
  if (playOnStart) OnFlashStart();
}

bool FlashingText::Resolve() {
  if (flashingUi) return true;
  flashingUi = node->Get<Graphic>();
  if (flashingUi) originColor = flashingUi->GetColor();
  return flashingUi != nullptr;
}

void FlashingText::OnFlashStart() {
  App::Get().tweens.Cancel(*this);
  if (!Resolve()) return;
  App::Get()
      .tweens
      .Value(*this, 1, 0, fadeTime, [this](float alpha) { flashingUi->SetColor(originColor.WithAlpha(alpha)); })
      .BackAndForth();
}

void FlashingText::StopFlash() {
  App::Get().tweens.Cancel(*this);
  if (Resolve()) flashingUi->SetColor(originColor);
}

}  // namespace Zeph
