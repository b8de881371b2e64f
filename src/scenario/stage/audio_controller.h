#pragma once

#include <string>

#include "engine/scene/tween.h"
#include "scenario/novel_app.h"

namespace Zeph::Novel {

/// Plays the music, sounds and voices of a story.
class AudioController : public Component, public Performer {
 public:
  static constexpr int DEFAULT_FADE_OUT_TIME = 500;

  void Initialize(NovelApp& novelApp) override;
  void Perform(const Delivery& tag) override;
  void Finish() override;

  /// Repeats a line that was heard before.
  void PlayVoice(const std::string& storage);

 private:
  void PlayBgm(const Delivery& tag);
  void StopBgm(const Delivery& tag);
  void SetMusicVolume(float volume);

  Ref<NovelApp> app;
  Tween fade;
};

}  // namespace Zeph::Novel
