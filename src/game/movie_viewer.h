#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class Animator;
class MoviePlayer;
}  // namespace engine

namespace Zeph {

/// The view of one movie: Init hides it, PrepMovie holds its first picture ready, Play shows it as soon as that is
/// done. Its end callback runs once, also when there is nothing that can be played.
class MovieViewer : public Component {
 public:
  Ref<MoviePlayer> moviePlayer;
  Ref<Animator> movieViewAnimator;
  std::string filePath;
  std::string strStartTrigger = "StartPrepare";
  std::string strEndTrigger = "PlayEnd";
  Action endCallback;
  /// Held on its first picture.
  bool isMoviePrep = false;
  /// The player can't ask to skip it, or has been asked already.
  bool isMovieSkip = false;
  /// Shown and playing.
  bool isEnable = false;

  void Init(const std::string& fileName, Action callback, const std::string& dir = {});
  /// The movies play one after another.
  void Add(const std::vector<std::string>& fileNames);
  void PrepMovie(bool isLoop);
  void Play();
  void Pause(bool flag);
  /// It stands still on the picture that it shows, and nobody hears of its end.
  void Hold();
  /// Doesn't run the end callback.
  Routine Stop(Action callback);

  /// For two seconds nobody can skip it.
  void viewActionWillAppear();
  void OnMovieSkip();

  void Wire(Wires& w) override;
  bool OnEvent(std::string_view event) override;

 protected:
  void OnEnable() override;

 private:
  Routine Prepare();
  Routine PlayToEnd();
  void Skip();
  void End();

  Routine preparing, playing;
  bool isAwaited = false;  // somebody waits for its end
};

}  // namespace Zeph
