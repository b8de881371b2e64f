/*
 * Shows or hides the wired movie node with one button, and changes the button's words to match.
 */
#include "devtools/movie_debug.h"

#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph {
namespace {

const Kind<MovieDebug> kind("MovieDebug");

}  // namespace

void MovieDebug::Wire(Wires& w) { w(DebugButton, "DebugButton")(MovieManager, "MovieManager"); }

void MovieDebug::Awake() {
  OnTap(*DebugButton, *this, [this] { OnPushMovieDebugButton(); });
}

void MovieDebug::OnPushMovieDebugButton() {
  // The node's own state decides, so a tap still flips it after other code has switched it.
  const bool isActive = !MovieManager->IsActive();
  MovieManager->SetActive(isActive);
  DebugButton->SetText(isActive ? "Close" : "MovieDebug");
}

}  // namespace Zeph
