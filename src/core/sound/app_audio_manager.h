#pragma once

#include <string>
#include <string_view>
#include <utility>

#include "core/define_app.h"
#include "core/engine.h"
#include "engine/scene/component.h"
#include "engine/sound/playback.h"

namespace Zeph {

class AppSoundCuePlayer;

/// The five sound channels. An end callback may be missing.
class AppAudioManager : public Component {
 public:
  Ref<AppSoundCuePlayer> sourceBgm;
  Ref<AppSoundCuePlayer> sourceSe;
  Ref<AppSoundCuePlayer> sourceLoopSe;
  Ref<AppSoundCuePlayer> sourceSubSe;
  Ref<AppSoundCuePlayer> sourceVoice;

  void PlaySe(const std::string& cueName, Action callback = {});
  void PlaySe(int seId, Action callback = {});
  void PlaySe(DEFINE_APP::SE_ID seId, Action callback = {}) { PlaySe(static_cast<int>(seId), std::move(callback)); }
  void PlayLoopSe(const std::string& cueName, Action callback = {});
  void PlaySubSe(const std::string& cueName, Action callback = {});
  void PlayVoice(const std::string& cueName, Action callback = {});
  void PlayBgm(const std::string& cueName, Action callback = {});
  void PlayBgm(int bgmId, Action callback = {});
  /// NONE stops the music.
  void PlayBgm(DEFINE_APP::BGM_ID bgmId, Action callback = {});

  void StopSe(float fade = 0);
  void StopLoopSe(float fade = 0);
  void StopSubSe();
  void StopBgm();
  void StopVoice();
  void PauseLoopSe(bool isPause);
  void PauseSubSe(bool isPause);
  void PauseBgm(bool isPause);

  /// Plays music block by block, from the first one on, in place of the current cue. The channel's `currentName`
  /// doesn't change.
  void PlayLoopBgm(const std::string& cueName, int blockIndex);
  /// Sets the block that follows the present one; below 1 the present one repeats.
  void SetLoopPoint(int blockIndex) { index = blockIndex; }

  /// Doesn't stop the music: unless the callback does, it then goes on as loud as before.
  void FadeOutBgm(int mSec, Action callback = {});

  /// A cue's name from its number: "se_{0:D4}".
  static std::string GetCueName(std::string_view fileNameFormat, int soundId);

  void Wire(Wires& w) override;

 protected:
  void Update() override;

 private:
  Playback playback;
  int nextBlockIndex = 0;
  int index = 0;
  int fades = 0;
  float initVolume = 0;  // the music's volume before the first of several fades
};

}  // namespace Zeph
