/*
 * Pairs movie names with views by position and prepares each view that has a name.
 */
#include "game/movie_manager.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/scene/template.h"
#include "game/movie_viewer.h"
#include "net/cache/util_file.h"

namespace Zeph {
namespace {

const Kind<MovieManager> kind("MovieManager");

}  // namespace

std::string MovieManager::MovieRootFullPath() { return UtilFile::LocalMediaCachePath() + "movie/"; }

void MovieManager::Initialize(const std::vector<std::string>& fileNameArray) {
  // The list grows but doesn't shrink: after five names, a call with two replaces the first two
  // and keeps the other three, which are then prepared again.
  usmNameArray.resize(std::max(usmNameArray.size(), fileNameArray.size()));
  std::ranges::copy(fileNameArray, usmNameArray.begin());
  setMovies(usmNameArray, [] { LogInfo("fin"); });
}

void MovieManager::setMovies(const std::vector<std::string>& usmName, const Action& callBack) {
  // Names beyond the last view, and views beyond the last name, are left out.
  for (size_t i = 0; i < std::min(movieViewer.size(), usmName.size()); ++i) {
    if (usmName[i].empty() || !movieViewer[i]) continue;
    movieViewer[i]->Init(usmName[i], callBack);
    movieViewer[i]->PrepMovie(false);
  }
}

}  // namespace Zeph
