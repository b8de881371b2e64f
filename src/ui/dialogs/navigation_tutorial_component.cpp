/*
 * Lays its node over a named thing on the page and opens the dark there. Activate starts a step;
 * Update then follows the thing each frame and lets the opening grow for 0.2 seconds. A tap on the
 * button, if there is one, hands control back through the end callback. Awake has to find the
 * dialog and the thing before that.
 */
#include "ui/dialogs/navigation_tutorial_component.h"

#include <algorithm>
#include <numbers>
#include <utility>

#include "engine/app.h"
#include "engine/platform/view.h"
#include "engine/scene/animator.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/tween.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "ui/dialogs/base_dialog_content.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/emphasis_layer_manager.h"
#include "ui/input/ui_click_extension.h"
#include "ui/system/base_content_page.h"

namespace Zeph {
namespace {

const Kind<NavigationTutorialComponent> kind("NavigationTutorialComponent");

constexpr double endTime = 0.2;
/// So much of what is around a thing is seen with it.
constexpr float air = 10;

}  // namespace

void NavigationTutorialComponent::Wire(Wires& w) {
  w.Optional(button, "button").Set(target, "target").Set(isRaised, "isRaised");
  w.Optional(animator, "animator").Set(animatorTrigger, "animatorTrigger");
  w.Set(bgAlphaEnable, "bgAlphaEnable").Set(useBgRect, "useBgRect").Set(useRaycast, "useRaycast");
}

void NavigationTutorialComponent::Awake() {
  dialog = node->GetAbove<BaseDialogContent>(true);
  if (!target.empty() && dialog->meantFor) thing = dialog->meantFor->node->FindBelow(target);
  if (!button) return;
  OnEveryTap(*button, *this, [this] {
    if (!endCallback || !dialog->CanTap) return;
    button->node->SetActive(false);
    // Emptied before it runs: a second tap finds nothing, and a callback that calls Activate again
    // keeps its new action.
    Run(std::exchange(endCallback, {}));
  });
}

// Without a target name there is nothing to wait for; a name that isn't found counts as not there,
// and Update then leaves the dark alone.
bool NavigationTutorialComponent::IsThere() const { return target.empty() || (thing && thing->IsActive()); }

void NavigationTutorialComponent::Activate(Action endCB) {
  endCallback = std::move(endCB);
  time = 0;
  DialogManager::Instance()->SetRaycastTarget(useRaycast);
  if (isRaised && thing) EmphasisLayerManager::Instance()->SetEmphasisLayer(*thing, 0);
  if (animator && !animatorTrigger.empty()) animator->Play(animatorTrigger);
  Follow();
}

/// While its dialog comes and goes the dark stays as it is.
void NavigationTutorialComponent::Update() {
  Follow();
  if (!bgAlphaEnable || !IsThere() || !dialog->CanTap) return;
  time += DeltaTime();
  // At 0.1 seconds the easing gets 0.5; from 0.2 on it gets 1.
  OpenDark(Eased(Ease::OutCubic, static_cast<float>(std::min(time / endTime, 1.0))));
}

void NavigationTutorialComponent::Follow() {
  if (!thing) return;
  const Box place = thing->WorldBounds();
  const Vec2 middle = node->Parent()->ToLocal(place.Middle());
  node->SetSize(place.Size());
  node->SetPosition({middle.x, middle.y, 0});
}

/// Behind a raised thing, too, but without air: so it stays bright when it has been put back and the dark still
/// goes.
void NavigationTutorialComponent::OpenDark(float share) const {
  DialogManager& dialogs = *DialogManager::Instance();
  const Box screen = App::Get().view.Bounds();
  const Box open = node->WorldBounds().Grown(isRaised ? 0 : air);
  // Counts from the screen's left edge and puts its top at baseHeight: a middle in the upper left
  // corner becomes 0, baseHeight.
  const Vec2 middle = open.Middle() - Vec2{screen.left, screen.top - View::baseHeight};
  const Vec2 reach = open.Size() * (share / 2);
  if (useBgRect) return dialogs.SetBgAlphaRect(0, middle - reach, middle + reach);
  // A half size of 100 by 50 gives radii of about 141 by 71.
  const Vec2 radius = reach * std::numbers::sqrt2_v<float>;  // around its corners
  dialogs.SetBgAlphaEllipse(0, middle, {radius.x / screen.Width(), radius.y / screen.Height()}, 0);
}

}  // namespace Zeph
