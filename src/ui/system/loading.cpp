/*
 * Calls set what is wanted of the overlay at once; Update then moves the darkness toward it frame
 * by frame and derives from both the touch block, the boat and the pages' back key block.
 */
#include "ui/system/loading.h"

#include <algorithm>
#include <utility>

#include "engine/app.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/image.h"
#include "ui/system/base_content_page.h"

namespace Zeph::System {
namespace {

const Kind<Loading> kind("Loading");

}  // namespace

void Loading::Wire(Wires& w) { w(fadeBG, "fadeBG")(loading, "loading"); }

void Loading::EndLoading(Action action) {
  wanted = Wanted::Nothing;
  Run(action);
}

void Loading::TempHide(Action action) {
  // Hidden is entered only from Shown, so TempShow brings back just an overlay that was up; after
  // EndLoading it does nothing.
  if (wanted == Wanted::Shown) wanted = Wanted::Hidden;
  Run(action);
}

void Loading::TempShow() {
  if (wanted == Wanted::Hidden) wanted = Wanted::Shown;
}

void Loading::SetIsTempHidingFalse() {
  if (wanted == Wanted::Hidden) wanted = Wanted::Nothing;
}

void Loading::Update() {
  const float goal = wanted == Wanted::Shown ? DARKNESS : 0;
  const float step = static_cast<float>(DeltaTime()) * DARKNESS / FADE_TIME;
  // A frame of 0.03 s gives a step of 0.05, so full darkness takes about ten frames. The clamp
  // lands on the goal exactly, which the boat's test below relies on.
  darkness = std::clamp(goal, darkness - step, darkness + step);
  fadeBG->node->SetActive(darkness > 0);
  fadeBG->SetColor(Black.WithAlpha(darkness));
  fadeBG->catchesTouch = wanted == Wanted::Shown;
  loading->SetActive(wanted == Wanted::Shown && darkness >= DARKNESS);
  BlockBackKey();
}

/// Of every page that is there: pages come while the overlay is up, and sub pages lie over others.
void Loading::BlockBackKey() {
  const bool wasBlocking = std::exchange(isBlocking, darkness > 0 && wanted != Wanted::Hidden);
  // The first pass after blocking ends still runs, to set isStopBackKey back to false; later ones
  // leave the pages alone.
  if (!isBlocking && !wasBlocking) return;
  for (auto* page : App::Get().scenes.FindAll<BaseContentPage>(true)) page->isStopBackKey = isBlocking;
}

}  // namespace Zeph::System
