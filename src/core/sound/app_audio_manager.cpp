/*
 * Routes sound requests to the channel players and adds block-wise play and fading for the music.
 * Numbers are turned into cue names first, and the Play functions then end at their channel's own
 * Play. PlayLoopBgm goes past that to the music channel's source and keeps the playback, for which
 * Update queues the next block. The channels have to be wired before the first call.
 */
#include "core/sound/app_audio_manager.h"

#include <utility>

#include "core/sound/app_sound_cue_player.h"
#include "core/util_string.h"
#include "engine/app.h"
#include "engine/scene/template.h"
#include "engine/scene/tween.h"
#include "engine/scene/wires.h"

namespace Zeph {
namespace {

const Kind<AppAudioManager> kind("AppAudioManager");

}  // namespace

void AppAudioManager::Wire(Wires& w) {
  w(sourceBgm, "sourceBgm")(sourceSe, "sourceSe")(sourceLoopSe, "sourceLoopSe")(sourceSubSe, "sourceSubSe");
  w(sourceVoice, "sourceVoice");
}

// ---------------------------------------------------------------- cues

std::string AppAudioManager::GetCueName(std::string_view fileNameFormat, int soundId) {
  // D4 is .NET notation for at least four digits: 12 with "se_{0:D4}" gives "se_0012".
  return UtilString::Format(fileNameFormat, soundId);
}

void AppAudioManager::PlaySe(const std::string& cueName, Action callback) {
  sourceSe->Play(cueName, std::move(callback));
}
void AppAudioManager::PlaySe(int seId, Action callback) {
  PlaySe(GetCueName("se_{0:D4}", seId), std::move(callback));
}
void AppAudioManager::PlayLoopSe(const std::string& cueName, Action callback) {
  sourceLoopSe->Play(cueName, std::move(callback));
}
void AppAudioManager::PlaySubSe(const std::string& cueName, Action callback) {
  sourceSubSe->Play(cueName, std::move(callback));
}
void AppAudioManager::PlayVoice(const std::string& cueName, Action callback) {
  sourceVoice->Play(cueName, std::move(callback));
}
void AppAudioManager::PlayBgm(const std::string& cueName, Action callback) {
  sourceBgm->Play(cueName, std::move(callback));
}
void AppAudioManager::PlayBgm(int bgmId, Action callback) {
  PlayBgm(GetCueName("bgm_{0:D4}", bgmId), std::move(callback));
}
void AppAudioManager::PlayBgm(DEFINE_APP::BGM_ID bgmId, Action callback) {
  // The callback is dropped here and doesn't run.
  if (bgmId == DEFINE_APP::BGM_ID::NONE) return StopBgm();
  PlayBgm(static_cast<int>(bgmId), std::move(callback));
}

void AppAudioManager::StopSe(float fade) { sourceSe->Stop(fade); }
void AppAudioManager::StopLoopSe(float fade) { sourceLoopSe->Stop(fade); }
void AppAudioManager::StopSubSe() { sourceSubSe->Stop(); }
void AppAudioManager::StopBgm() { sourceBgm->Stop(AppSoundCuePlayer::CROSSING); }
void AppAudioManager::StopVoice() { sourceVoice->Stop(); }
void AppAudioManager::PauseLoopSe(bool isPause) { sourceLoopSe->Pause(isPause); }
void AppAudioManager::PauseSubSe(bool isPause) { sourceSubSe->Pause(isPause); }
void AppAudioManager::PauseBgm(bool isPause) { sourceBgm->Pause(isPause); }

// ---------------------------------------------------------------- music in blocks

void AppAudioManager::PlayLoopBgm(const std::string& cueName, int blockIndex) {
  if (sourceBgm->isSingle) StopBgm();
  playback = sourceBgm->source.Play(cueName);
  // Nothing is queued yet for this playback. As 0 is no index that Update accepts, a blockIndex of
  // 2 is sure to be queued once the cue is prepared.
  nextBlockIndex = 0;
  index = blockIndex;
}

void AppAudioManager::Update() {
  // A block is handed over once: after SetLoopPoint(3) one call goes out, then none until the
  // index changes.
  if (playback.Status() == PlayStatus::Preparing || index < 1 || index == nextBlockIndex) return;
  playback.SetNextBlock(index);
  nextBlockIndex = index;
}

// ---------------------------------------------------------------- fading

void AppAudioManager::FadeOutBgm(int mSec, Action callback) {
  // Below one millisecond there is no fade: the callback runs at once and the volume isn't
  // touched.
  if (mSec < 1) return Run(callback);
  // One that begins during another ends at the same volume, not at what was left of it.
  if (fades++ == 0) initVolume = sourceBgm->Volume();
  const auto follow = [this](float value) { sourceBgm->SetVolume(value); };
  // The tween takes seconds, so 1500 ms become 1.5.
  App::Get().tweens.Value(*this, sourceBgm->Volume(), 0, mSec * 0.001, follow).OnEnd([this, callback] {
    // The callback comes before the volume is restored, so that it can stop the music before it
    // gets loud again.
    Attempt(*this, "end of the fade", [&] { Run(callback); });
    sourceBgm->SetVolume(initVolume);
    --fades;
  });
}

}  // namespace Zeph
