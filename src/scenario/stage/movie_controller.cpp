/*
 * Plays films in two ways. MovieController makes a viewer node for each loaded name and finds it
 * again below its own node; a film that is shown holds up the story through the viewer's
 * endCallback until it ends or is closed. MovieEffect has a single looping player, which has to be
 * loaded before it is switched on, and the story reads on meanwhile.
 */
#include "scenario/stage/movie_controller.h"

#include <filesystem>
#include <utility>

#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/video/movie_player.h"
#include "game/movie_manager.h"
#include "game/movie_viewer.h"

namespace Zeph::Novel {
namespace {

const Kind<MovieController> kind("MovieController");
const Kind<MovieEffect> effectKind("MovieEffect");

std::string FileOf(const Tag& tag) { return "novel/" + tag.Text("storage") + ".usm"; }

void Close(MovieViewer& viewer) {
  viewer.StartRoutine(viewer.Stop({}));
  // Dropping the callback also drops the work it holds, which lets the story go on. This stays the
  // last step: when Close is called from that very callback, its captures may be gone afterwards.
  viewer.endCallback = {};
}

}  // namespace

// ---------------------------------------------------------------- one that the story waits for

void MovieController::Perform(const Delivery& tag) {
  // Without a name later tags couldn't call the film, so such a load is left alone here.
  if (tag->Is("movie_load") && tag->Has("name")) {
    Load(tag.GetTag());
    tag.ReadNext();
  } else if (tag->Is("movie_show")) {
    Show(tag);
  } else if (tag->Is("movie_hide") || tag->Is("movie_remove")) {
    for (MovieViewer* viewer : Viewers(tag.GetTag())) {
      tag->Is("movie_hide") ? Close(*viewer) : viewer->node->Destroy();
    }
    tag.ReadNext();
  }
}

void MovieController::Finish() {
  for (MovieViewer* viewer : Viewers({})) {
    // Only a film that was shown and hasn't ended has a callback. Those merely loaded stay ready
    // for their movie_show.
    if (viewer->endCallback) Close(*viewer);
  }
}

std::vector<MovieViewer*> MovieController::Viewers(const Tag& tag) const {
  auto found = node->GetBelow<MovieViewer>();
  // A tag without a name means all viewers, which Finish uses by passing an empty tag.
  if (tag.Has("name")) {
    std::erase_if(found, [&](const MovieViewer* viewer) { return viewer->node->name != tag.Text("name"); });
  }
  return found;
}

void MovieController::Load(const Tag& tag) {
  const std::string& name = tag.Text("name");
  // A name stands for one film at a time, so loading it again replaces the former viewer.
  if (Node* former = node->Find(name)) former->Destroy();
  const Ref made = App::Get().templates.Instantiate("NovelMovieViewer", node);
  MovieViewer& viewer = *Ref(made->Get<MovieViewer>());
  viewer.node->name = name;
  viewer.Init(FileOf(tag), {});
  viewer.PrepMovie(false);
}

/// The movie vanishes after its last picture, as after a skip.
void MovieController::Show(const Delivery& tag) {
  const auto viewers = Viewers(tag.GetTag());
  if (viewers.empty() || !tag.IsLive()) return;
  MovieViewer& viewer = *viewers.back();
  // Set before Play, so that the end can't be missed. The callback owns the work of this tag, and
  // an empty one would mean to Finish that nothing is running.
  viewer.endCallback = [&viewer, film = tag.BeginWork()] { Close(viewer); };
  viewer.Play();
}

// ---------------------------------------------------------------- one that goes round

void MovieEffect::Wire(Wires& w) { w(movieEffectUI, "movieEffectUI"); }

void MovieEffect::Perform(const Delivery& tag) {
  const std::string& name = tag->Name;
  if (name == "effect_movie_load") {
    LoadMovie(tag.GetTag());
  } else if (name == "effect_movie_on" || name == "effect_movie_show") {
    MovieOn(tag.GetTag());
  } else if (name == "effect_movie_off" || name == "effect_movie_hide") {
    MovieOff();
  } else {
    // Tags of other kinds must not reach the ReadNext below, which would move the story on in
    // place of whoever performs them.
    return;
  }
  tag.ReadNext();
}

void MovieEffect::LoadMovie(const Tag& tag) {
  prepared = tag.Text("name", "cef1");
  const std::string path = MovieManager::UsmFilePath(FileOf(tag));
  std::error_code error;
  // The check serves the log alone, and the error code keeps it from throwing. The player gets the
  // path in either case.
  LogInfo("moviepath=" + path + "/" + (std::filesystem::exists(path, error) ? "True" : "False"));
  movieEffectUI->isLoop = true;
  movieEffectUI->SetFile(path);
  movieEffectUI->Prepare();
}

void MovieEffect::MovieOn(const Tag& tag) {
  if (prepared.empty() || tag.Text("name") != prepared) {
    // Only logs; Perform still reads on, so a film that wasn't loaded doesn't hold up the story.
    return LogError("The film \"" + tag.Text("name") + "\" has not been loaded");
  }
  movieEffectUI->node->SetActive(true);
  movieEffectUI->Play();
}

void MovieEffect::MovieOff() {
  movieEffectUI->Stop();
  movieEffectUI->node->SetActive(false);
  // Forgets the name, so the film has to be loaded again before it can be switched on.
  prepared.clear();
}

}  // namespace Zeph::Novel
