/*
 * Plays a channel's cues through its source and reports their end from a routine that looks once a
 * frame. Play sets currentName and source.cueName together, and Stop clears both.
 */
#include "core/sound/app_sound_cue_player.h"

#include <utility>

#include "engine/app.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"

namespace Zeph {
namespace {

const Kind<AppSoundCuePlayer> kind("AppSoundCuePlayer");

}  // namespace

void AppSoundCuePlayer::Wire(Wires& w) {
  w.Set(isSingle, "isSingle").Set(isCheckPlayRange, "isCheckPlayRange").Set(source.isLoop, "isLoop");
}

void AppSoundCuePlayer::Awake() {
  // When the application returns, a channel that the game has paused stays paused.
  App::Get().paused.Subscribe(*this, [this](bool isAway) { source.Pause(isAway || isPause); });
}

void AppSoundCuePlayer::Play(const std::string& cueName, Action callback, bool isAllEnd) {
  // Without a name nothing changes, and the callback doesn't run.
  if (cueName.empty()) return;
  // It goes round already, unless its sheet has gone meanwhile and taken it along.
  if (source.isLoop && cueName == source.cueName && IsPlaying()) return;
  if (isSingle) source.Stop(CROSSING);
  source.cueName = cueName;
  source.Play();
  PlayBase(cueName);
  if (callback) StartRoutine(CheckPlayEnd(cueName, std::move(callback), isAllEnd));
}

// Name and callback are taken by value, since the routine outlives the call that started it.
// Playing the same name again doesn't end the wait, as the comparison still holds.
Routine AppSoundCuePlayer::CheckPlayEnd(std::string cueName, Action callback, bool isAllEnd) {
  co_await Until([this] { return source.Status() != PlayStatus::Preparing; });
  while (IsPlaying() && (isAllEnd || source.cueName == cueName)) co_await NextFrame();
  callback();
}

void AppSoundCuePlayer::Stop(float fade) {
  source.Stop(fade);
  source.cueName.clear();
  StopBase();
}

void AppSoundCuePlayer::Pause(bool pause) {
  isPause = pause;
  source.Pause(pause);
}

bool AppSoundCuePlayer::IsPlaying() const {
  const PlayStatus status = source.Status();
  return status == PlayStatus::Preparing || status == PlayStatus::Playing;
}

void AppSoundCuePlayer::RePlay() {
  // After Stop the name is empty, so a channel stopped on purpose isn't revived.
  if (currentName.empty() || !source.isLoop || source.Status() == PlayStatus::Playing) return;
  source.cueName = currentName;
  source.Play();
}

void AppSoundCuePlayer::RePlays() {
  for (AppSoundCuePlayer* player : App::Get().scenes.FindAll<AppSoundCuePlayer>()) player->RePlay();
}

}  // namespace Zeph
