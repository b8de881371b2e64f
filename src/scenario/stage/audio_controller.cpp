/*
 * Turns the sound tags of a story into calls on the shared SoundManager. Perform compares the
 * tag's name and calls ReadNext for the sound tags, except that StopBgm holds the story until the
 * music has faded out. For message, cm and scene it only listens and leaves reading on to others.
 * The music's volume goes past SoundManager straight to the audio source, and `fade` holds the
 * tween that lowers it. Initialize has to run before music tags, since they take their volume from
 * `app`.
 */
#include "scenario/stage/audio_controller.h"

#include "core/sound/app_audio_manager.h"
#include "core/sound/app_sound_cue_player.h"
#include "engine/app.h"
#include "engine/scene/template.h"
#include "engine/scene/tween.h"
#include "game/app_mgrs.h"
#include "game/sound_manager.h"

namespace Zeph::Novel {
namespace {

const Kind<AudioController> kind("AudioController");

constexpr float ebb = 0.3f;  // seconds

void StopEffects() {
  SoundManager::Instance().StopSe(ebb);
  SoundManager::Instance().StopLoopSe(ebb);
}

}  // namespace

void AudioController::Initialize(NovelApp& novelApp) {
  app = &novelApp;
  SoundManager::Instance().StopBgm();
}

void AudioController::Perform(const Delivery& tag) {
  const std::string& name = tag->Name;
  SoundManager& sound = SoundManager::Instance();
  if (name == "bgm_play") return PlayBgm(tag);
  if (name == "bgm_stop") return StopBgm(tag);
  if (name == "se_play") {
    const bool loops = tag->Int("type") == 1;
    // A loop starts even if the tag isn't live, because it would still be heard at the place the
    // reader gets to; a single sound would be over by then.
    if (tag.IsLive() || loops) sound.PlaySe(tag->Text("storage"), loops);
    return tag.ReadNext();
  }
  if (name == "se_stop") {
    StopEffects();
    return tag.ReadNext();
  }
  if (name == "voice_play") {
    if (tag.IsLive()) PlayVoice(tag->Text("storage"));
    return tag.ReadNext();
  }
  if (name == "voice_stop") {
    sound.StopVoice();
    return tag.ReadNext();
  }
  if (name == "message" && tag->Has("voice") && tag.IsLive()) PlayVoice(tag->Text("voice"));
  if (name == "cm") sound.StopVoice();
  if (name == "scene") {
    sound.StopVoice();
    sound.StopBgm();
    SetMusicVolume(app->initBgmVolume);  // whatever follows, the title after a refused end, too
    StopEffects();
  }
}

void AudioController::PlayVoice(const std::string& storage) {
  if (app && app->isVoicePlay) SoundManager::Instance().PlayNovelVoice(storage);
}

void AudioController::PlayBgm(const Delivery& tag) {
  // A fade-out still on its way would go on lowering the volume and then stop the new music, so it
  // has to end before the volume is set and the music starts.
  fade.Finish();
  SetMusicVolume(app->initBgmVolume);
  SoundManager::Instance().PlayBgm(tag->Text("storage"), tag->Int("type", 1) == 1);
  tag.ReadNext();
}

/// Reading goes on once the music is silent. The next music has its full volume again.
void AudioController::StopBgm(const Delivery& tag) {
  const float seconds = tag.Seconds("time", DEFAULT_FADE_OUT_TIME);
  fade = App::Get().tweens.Value(*this, app->initBgmVolume, 0, seconds, [this](float now) { SetMusicVolume(now); });
  // The callback owns the work begun for this tag. Clearing it after StopBgm lets the story go on
  // only when the music has really ended.
  fade.OnEnd([silence = tag.BeginWork()]() mutable {
    SoundManager::Instance().StopBgm();
    silence = nullptr;
  });
}

/// A skip ends the voice.
void AudioController::Finish() {
  fade.Finish();
  SoundManager::Instance().StopVoice();
}

void AudioController::SetMusicVolume(float volume) {
  if (AppAudioManager* audio = AppMgrs::Audio()) audio->sourceBgm->SetVolume(volume);
}

}  // namespace Zeph::Novel
