/*
 * Quits the game on a click or on the back key, which Update polls; a Button must already be below
 * the node when Awake looks for it.
 */
#include "startup/closing_notice.h"

#include "engine/app.h"
#include "engine/scene/input.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/widgets/button.h"

namespace Zeph {
namespace {

const Kind<ClosingNotice> kind("ClosingNotice");

}  // namespace

void ClosingNotice::Awake() {
  node->GetFirstBelow<Button>(true)->clicked.Subscribe(*this, [] { App::Get().Quit(); });
}

void ClosingNotice::Update() {
  if (App::Get().input.IsBackKeyDown()) App::Get().Quit();
}

}  // namespace Zeph
