#pragma once

#include <string>
#include <vector>

#include "core/config/sound.h"
#include "core/engine.h"
#include "engine/scene/component.h"

namespace Zeph {

/// Binds the cue sheets of pages, dialogs and stories, and plays cues by name. An end callback may be missing. It
/// runs once, also for an unknown cue, which is silent.
class SoundManager : public Component {
 public:
  using SoundType = GameConfig::Sound::SoundType;

  /// Always there. Before the manager object exists it is mute.
  static SoundManager& Instance();

  // ---- cue sheets that are kept

  void InitLoadSoundPack();
  /// A path within the media folder.
  void LoadCueSheetBuiltIn(const std::string& cueSheetName);
  void LoadCueSheetDefault(const std::string& cueSheetName, SoundType type);
  void LoadSoundPackDefault(const std::string& cueSheetName);
  void RemoveDefaultSoundPack();
  /// Waits for the sound files, then sets the volumes and binds the sheets that are kept.
  Routine Furnish();

  // ---- cue sheets of a page, which removes them at its end; what still plays from them ends

  /// True only when this call has bound it.
  bool LoadCueSheetTemp(const std::string& cueSheetName, SoundType type);
  /// True when it is bound, by this call or before.
  bool LoadSoundPackTemp(const std::string& cueSheetName);
  void RemoveTempSoundPack();

  // ---- volumes

  /// Sets the volumes that the player has chosen.
  void InitAudioVolume();

  // ---- playing

  /// Music that plays already goes on. Without the loop it is played block by block.
  void PlayBgm(const std::string& cueName, bool loop);
  void StopBgm();
  void PauseBgm(bool isPause);
  void FadeOutBgm(Action callback = {}) { FadeOutBgm(GameConfig::Sound::DEFAULT_FADE_TIME, std::move(callback)); }
  void FadeOutBgm(int mSec, Action callback = {});

  void PlaySe(const std::string& cueName, bool loop = false);
  /// Replaces the effect that is playing.
  void PlayPieceSe(const std::string& cueName, bool loop = false);
  void PlayButtonSe() { PlaySe(GameConfig::Sound::Se::DECIDE_001); }
  void PlayTabSe() {}
  /// Fades out in so many seconds.
  void StopSe(float fade = 0);
  void StopLoopSe(float fade = 0);
  void PauseLoopSe(bool isPause);

  void PlaySubSe(const std::string& cueName, Action callback = {});
  void StopSubSe();
  void PauseSubSe(bool isPause);
  bool IsPausedSubSe() const;

  void PlayVoice(const std::string& cueName, Action callback = {});
  /// Replaces the line that is being spoken.
  void PlayNovelVoice(const std::string& cueName, Action callback = {});
  void StopVoice();

  /// Jingles share the channel of the effects.
  void PlayJingle(const std::string& cueName) { PlaySe(cueName); }
  void StopJingle() { StopSe(); }

 protected:
  void Awake() override;

 private:
  std::vector<std::string> loadedTempSoundPackList;
  std::vector<std::string> loadedDefaultSoundPackList;
  static inline Ref<SoundManager> instance;
};

}  // namespace Zeph
