/*
 * Fades the dimming of a dialog layer in and out and takes dialogs into it. Touches are blocked as
 * soon as the layer rises, but freed only when the fade down has ended.
 */
#include "ui/dialogs/dialog_layer.h"

#include "engine/app.h"
#include "engine/scene/graphic.h"
#include "engine/scene/node.h"
#include "ui/dialogs/base_dialog_content.h"

namespace Zeph {
namespace {

constexpr double fadeTime = 0.3;

}  // namespace

void DialogLayer::Reset() {
  group->SetAlpha(0);
  group->blocksTouch = false;
}

void DialogLayer::Raise() {
  if (isUp) return;
  isUp = true;
  group->blocksTouch = true;  // at once: a second tap must not reach the page
  FadeTo(1);
}

void DialogLayer::Lower() {
  // A layer that is already down or on its way there has nothing to do, unless a page has set
  // blocksTouch; then the fade runs just to clear it at its end.
  if (!isUp && (!group->blocksTouch || fade.IsRunning())) return;
  isUp = false;
  FadeTo(0);
  fade.OnEnd([this] { group->blocksTouch = false; });
}

void DialogLayer::FadeTo(float alpha) {
  fade.Cancel();
  fade = App::Get().tweens.Alpha(*group, alpha, fadeTime);
}

void DialogLayer::Take(BaseDialogContent& dialog) const {
  Node& node = *dialog.node;
  node.SetParent(parent.Get());
  node.SetPosition({});
  node.SetSiblingIndex(static_cast<int>(parent->Children().size()) - 1);
}

bool DialogLayer::Holds(const BaseDialogContent& dialog) const { return dialog.node->Parent() == parent.Get(); }

}  // namespace Zeph
