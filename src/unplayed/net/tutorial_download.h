#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"

namespace Zeph {

/// For the page "Tutorial" of an edition with a server: fetches what the tutorial needs while the opening movie
/// plays.
class TutorialDownload : public Component {
 public:
  /// The movie is over, and nobody waits for files any more.
  bool moveEndFlag = false, downLoadEndFlag = false;

  /// Once the page plays its movie.
  void Begin();
  void AnimationEndCallback();
  void DownloadEndCallback();

 private:
  Routine Fetch();
  void CheckNext();

  bool isOver = false;
};

}  // namespace Zeph
