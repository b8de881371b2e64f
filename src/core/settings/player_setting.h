#pragma once

#include <memory>

namespace Zeph {

/// The player's options. A Set function stores its value, too; writing a field doesn't.
class PlayerSetting {
 public:
  static constexpr const char* BGM_VOLUME_KEY = "PlayerSetting/BGM";
  static constexpr const char* SE_VOLUME_KEY = "PlayerSetting/SE";
  static constexpr const char* VOICE_VOLUME_KEY = "PlayerSetting/Voice";
  static constexpr const char* TEXT_SPEED_KEY = "PlayerSetting/TextSpeed";
  static constexpr const char* AUTO_PLAY_SPEED_KEY = "PlayerSetting/AutoPlaySpeed";
  static constexpr const char* CUTIN_KEY = "PlayerSetting/CutIn";
  static constexpr const char* PUSH_KEY = "PlayerSetting/Push";
  static constexpr const char* TRAINING_KEY = "PlayerSetting/Training";
  static constexpr const char* LOST_KEY = "PlayerSetting/Lost";
  static constexpr const char* SPEED_GAME_KEY = "PlayerSetting/GameSpeed";
  static constexpr float DEFAULT_BGM_VOLUME = 0.5f;
  static constexpr float DEFAULT_SE_VOLUME = 0.5f;
  static constexpr float DEFAULT_VOICE_VOLUME = 1;

  /// Read from the store at its first use, then kept for the run.
  static PlayerSetting& Instance();
  /// The run is over: the next one reads the store anew.
  static void Forget() { instance.reset(); }

  float BgmVolume;
  float SeVolume;
  float VoiceVolume;
  bool playCutIn;
  bool playSpeedGame;
  bool playPush;
  bool checkTraining;
  bool checkLost;
  int novelTextPlaySpeed;
  int novelAutoTextPlaySpeed;

  bool IsPlayCutIn() const { return playCutIn; }

  void SetBgmVolume(float val);
  void SetSeVolume(float val);
  void SetVoiceVolume(float val);
  void SetPlayCutIn(bool flag);
  void SetSpeedGame(bool flag);
  void SetPlayPush(bool flag);
  void SetCheckTraining(bool flag);
  void SetCheckLost(bool flag);
  void SetNovelTextPlaySpeed(int value);
  void SetNovelAutoTextPlaySpeed(int value);

 private:
  PlayerSetting();

  static std::unique_ptr<PlayerSetting> instance;
};

}  // namespace Zeph
