/*
 * Keeps the player's options in memory and mirrors them in the engine's settings store. The
 * constructor fills the fields from the store, with a default for a missing key. After that the
 * fields are what gets read, and the Set functions go through a Write overload, which changes
 * field and store together.
 */
#include "core/settings/player_setting.h"

#include "engine/app.h"
#include "engine/store/settings.h"

namespace Zeph {
namespace {

engine::Settings& Store() { return engine::App::Get().settings; }

// A missing key reads as on, since the default is 1. A stored number other than 1, such as 0 or 2,
// reads as off.
bool ReadFlag(const char* key) { return Store().GetInt(key, 1) == 1; }

// Saved soon, not at once: a slider writes in every frame.
void Write(float& field, const char* key, float value) { Store().SetFloat(key, field = value); }
void Write(int& field, const char* key, int value) { Store().SetInt(key, field = value); }
// The assignment yields the bool, which SetInt receives as 1 or 0, the form that ReadFlag compares
// with.
void Write(bool& field, const char* key, bool value) { Store().SetInt(key, field = value); }

}  // namespace

std::unique_ptr<PlayerSetting> PlayerSetting::instance;

PlayerSetting& PlayerSetting::Instance() {
  // Forget destroys the object and the next call builds another, so a reference mustn't be kept
  // across Forget.
  if (!instance) instance.reset(new PlayerSetting);
  return *instance;
}

PlayerSetting::PlayerSetting()
    : BgmVolume(Store().GetFloat(BGM_VOLUME_KEY, DEFAULT_BGM_VOLUME)),
      SeVolume(Store().GetFloat(SE_VOLUME_KEY, DEFAULT_SE_VOLUME)),
      VoiceVolume(Store().GetFloat(VOICE_VOLUME_KEY, DEFAULT_VOICE_VOLUME)),
      playCutIn(ReadFlag(CUTIN_KEY)),
      playSpeedGame(ReadFlag(SPEED_GAME_KEY)),
      playPush(ReadFlag(PUSH_KEY)),
      checkTraining(ReadFlag(TRAINING_KEY)),
      checkLost(ReadFlag(LOST_KEY)),
      novelTextPlaySpeed(Store().GetInt(TEXT_SPEED_KEY, 0)),
      novelAutoTextPlaySpeed(Store().GetInt(AUTO_PLAY_SPEED_KEY, 1)) {}

void PlayerSetting::SetBgmVolume(float val) { Write(BgmVolume, BGM_VOLUME_KEY, val); }
void PlayerSetting::SetSeVolume(float val) { Write(SeVolume, SE_VOLUME_KEY, val); }
void PlayerSetting::SetVoiceVolume(float val) { Write(VoiceVolume, VOICE_VOLUME_KEY, val); }
void PlayerSetting::SetPlayCutIn(bool flag) { Write(playCutIn, CUTIN_KEY, flag); }
void PlayerSetting::SetSpeedGame(bool flag) { Write(playSpeedGame, SPEED_GAME_KEY, flag); }
void PlayerSetting::SetPlayPush(bool flag) { Write(playPush, PUSH_KEY, flag); }
void PlayerSetting::SetCheckTraining(bool flag) { Write(checkTraining, TRAINING_KEY, flag); }
void PlayerSetting::SetCheckLost(bool flag) { Write(checkLost, LOST_KEY, flag); }
void PlayerSetting::SetNovelTextPlaySpeed(int value) { Write(novelTextPlaySpeed, TEXT_SPEED_KEY, value); }
void PlayerSetting::SetNovelAutoTextPlaySpeed(int value) {
  Write(novelAutoTextPlaySpeed, AUTO_PLAY_SPEED_KEY, value);
}

}  // namespace Zeph
