#include "unplayed/frame/screen_navigator.h"

#include <utility>

#include "engine/app.h"
#include "engine/base/timers.h"
#include "engine/scene/template.h"
#include "engine/scene/tween.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "ui/input/ui_click_extension.h"
#include "ui/input/ui_constants.h"

namespace Zeph {
namespace {

const Kind<ScreenNavigator> kind("ScreenNavigator");

constexpr float shownHeight = -192;
constexpr double endSceneDelay = 0.2;

}  // namespace

void ScreenNavigator::Wire(Wires& w) { w(Title, "Title")(Prev, "Prev")(Next, "Next"); }

void ScreenNavigator::Awake() {
  const Node* text = Title ? Title->Find("Text") : nullptr;
  if (auto* label = text ? text->Get<Label>() : nullptr) {
    TitleProperty.Subscribe(*label, [label](const std::string& title) { label->SetText(title); });
  }
  SetButtons();
}

/// Both share one interval: back and on at once would leave the player in neither place.
void ScreenNavigator::SetButtons() {
  for (const auto& [place, event] : {std::pair(Prev, BtnEvent::PREV), std::pair(Next, BtnEvent::NEXT)}) {
    auto* button = place ? place->Get<Button>() : nullptr;
    if (!button) continue;
    OnTap(*button, *this, [this, event = event] { taps.Emit(event); });
  }
  Stream<BtnEvent>(taps).ThrottleFirst(UIConstants::TAP_INTERVAL / 1000.0).Subscribe(*this, [this](BtnEvent event) {
    OnClick(event);
  });
}

void ScreenNavigator::OnClick(BtnEvent event) { Run(event == BtnEvent::NEXT ? OnNext : OnPrev); }

void ScreenNavigator::SetProperty(const std::string& title, Action prev, Action next) {
  TitleProperty.Set(title);
  if (Prev) Prev->SetActive(prev != nullptr);
  if (Next) Next->SetActive(next != nullptr);
  OnPrev = std::move(prev);
  OnNext = std::move(next);
}

void ScreenNavigator::Show() {
  App::Get().tweens.MoveY(*node, shownHeight, TWEEN_TIME).After(0.1).With(Ease::OutCirc);
}

void ScreenNavigator::Close() {
  App::Get().tweens.MoveY(*node, 0, TWEEN_TIME).With(Ease::OutCirc);
  if (OnEndScene) App::Get().timers.After(*this, endSceneDelay, [this] { PlayEndSceneEvent(); });
}

void ScreenNavigator::PlayEndSceneEvent() { Run(std::exchange(OnEndScene, nullptr)); }

}  // namespace Zeph
