/*
 * Offers sample movies as rows; a tap prepares and plays the row's file in the one viewer they
 * share. The music pauses before the movie and goes on in the callback given to Init, or when the
 * page is destroyed.
 */
#include "devtools/movie_samples_page.h"

#include <utility>

#include "core/config/game_config.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "game/movie_viewer.h"
#include "game/sound_manager.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph {
namespace {

const Kind<MovieSamplesPage> kind("MovieSamplesPage");

}  // namespace

void MovieSamplesPage::Wire(Wires& w) {
  // This override replaces the base's wiring, so the base has to be called by hand.
  SampleRowsPage::Wire(w);
  w(told, "told")(viewer, "viewer")(skip, "skip");
}

void MovieSamplesPage::OnStart() {
  AddMovie("はじまり", GameConfig::OPENING_MOVIE_FILE_NAME);
  AddMovie("本がひらく", "novel/book_003.usm");
  AddMovie("古いフィルム", "novel/noise.usm");
  AddMovie("色のうつろい", "novel/color_fade.usm");
  AddMovie("なくしたフィルム", "novel/lost.usm");
  OnTap(*skip, *this, [this] { viewer->OnMovieSkip(); });
}

/// He may leave in the middle of a movie.
void MovieSamplesPage::DestroyPage() { SoundManager::Instance().PauseBgm(false); }

void MovieSamplesPage::AddMovie(const std::string& name, const std::string& fileName) {
  // Both strings are copied, because the row's action runs long after this call has returned.
  AddRow(name, [this, name, fileName] {
    told->SetText("「" + name + "」がはじまります。");
    SoundManager::Instance().PauseBgm(true);
    viewer->Init(fileName, [this, name] {
      told->SetText("「" + name + "」がおわりました。");
      SoundManager::Instance().PauseBgm(false);
      StartRoutine(viewer->Stop({}));
    });
    viewer->PrepMovie(false);
    viewer->Play();
  });
}

}  // namespace Zeph
