/*
 * Hands the "AnimeEnd" event on to animEndCB and returns false for other events, which stay
 * unhandled.
 */
#include "unplayed/widgets/main_menu_button_anime.h"

#include "engine/scene/template.h"

namespace Zeph {
namespace {

const Kind<MainMenuButtonAnime> kind("MainMenuButtonAnime");

}  // namespace

bool MainMenuButtonAnime::OnEvent(std::string_view event) {
  if (event != "AnimeEnd") return false;
  AnimeEnd();
  return true;
}

}  // namespace Zeph
