/*
 * Checks that the player's options and the loose stored values outlive the game. Sessions run one
 * after the other on one shared home folder, and a helper drops the options held in memory after
 * each, so what a later session sees has come from the disk. One test also opens the stored file
 * while the game still runs, to tell what is written at once from what waits a little.
 */
#include <fstream>

#include "core/settings/player_setting.h"
#include "core/settings/util_player_prefs.h"
#include "engine/store/settings.h"
#include "tests/support/running_app.h"
#include "tests/support/temporary_folder.h"

using namespace Zeph;

namespace {

/// Plays the game several times with the same home.
class StoredSettingsTest : public testing::Test {
 protected:
  // PlayerSetting lives outside the app, so it is forgotten at the end; otherwise the next session
  // would meet the old object instead of reading the store again.
  void Play(const std::function<void(engine::App&)>& session) {
    engine::App app({.package = {}, .home = folder.path, .seed = 1});
    app.waitsForWorkers = true;
    session(app);
    PlayerSetting::Forget();
  }

  // GoogleTest builds a new fixture for each test, so nothing stored by one test reaches the next.
  const TemporaryFolder folder;
};

TEST_F(StoredSettingsTest, OptionsStartWithTheirDefaultsAndSurviveARestart) {
  Play([](engine::App&) {
    PlayerSetting& options = PlayerSetting::Instance();
    EXPECT_EQ(options.BgmVolume, 0.5f);
    EXPECT_EQ(options.SeVolume, 0.5f);
    EXPECT_EQ(options.VoiceVolume, 1.0f);
    EXPECT_EQ(options.novelTextPlaySpeed, 0);
    EXPECT_EQ(options.novelAutoTextPlaySpeed, 1);
    EXPECT_TRUE(options.playCutIn && options.playSpeedGame && options.playPush && options.checkTraining &&
                options.checkLost);
    options.SetBgmVolume(0.25f);
    options.SetCheckLost(false);
    options.SetNovelTextPlaySpeed(2);
    options.SeVolume = 0;  // for now only
    // Written past the options: the object in memory isn't told, but the next session reads the 2
    // and takes it as off.
    UtilPlayerPrefs::SetInt(PlayerSetting::CUTIN_KEY, 2);
  });
  Play([](engine::App&) {
    PlayerSetting& options = PlayerSetting::Instance();
    EXPECT_EQ(options.BgmVolume, 0.25f);
    EXPECT_EQ(options.SeVolume, 0.5f);
    EXPECT_FALSE(options.checkLost);
    EXPECT_FALSE(options.IsPlayCutIn());
    EXPECT_EQ(options.novelTextPlaySpeed, 2);
    // Clears the store but not the options already in memory, so 0.25 still stands here and the
    // default returns in the session after.
    UtilPlayerPrefs::DeleteAll();
    EXPECT_EQ(PlayerSetting::Instance().BgmVolume, 0.25f);
  });
  Play([](engine::App&) { EXPECT_EQ(PlayerSetting::Instance().BgmVolume, 0.5f); });
}

TEST_F(StoredSettingsTest, EachSwitchIsStoredByItself) {
  const struct {
    void (PlayerSetting::*set)(bool);
    bool PlayerSetting::* field;
    const char* key;
  } switches[] = {{&PlayerSetting::SetPlayCutIn, &PlayerSetting::playCutIn, PlayerSetting::CUTIN_KEY},
                  {&PlayerSetting::SetSpeedGame, &PlayerSetting::playSpeedGame, PlayerSetting::SPEED_GAME_KEY},
                  {&PlayerSetting::SetPlayPush, &PlayerSetting::playPush, PlayerSetting::PUSH_KEY},
                  {&PlayerSetting::SetCheckTraining, &PlayerSetting::checkTraining, PlayerSetting::TRAINING_KEY},
                  {&PlayerSetting::SetCheckLost, &PlayerSetting::checkLost, PlayerSetting::LOST_KEY}};
  const auto isOn = [&](const auto& each) { return PlayerSetting::Instance().*each.field; };
  for (const auto& changed : switches) {
    Play([&](engine::App&) { (PlayerSetting::Instance().*changed.set)(false); });
    Play([&](engine::App&) {
      // Compares addresses, so both loops must go by reference. The changed switch has to be off
      // and the other four on, which holds because each round ends by switching its own back on.
      for (const auto& each : switches) EXPECT_EQ(isOn(each), &each != &changed) << changed.key << " " << each.key;
      EXPECT_EQ(UtilPlayerPrefs::GetInt(changed.key, 1), 0);
      (PlayerSetting::Instance().*changed.set)(true);
    });
  }
}

TEST_F(StoredSettingsTest, FactsGoToTheDiskAtOnceAndOptionsSoon) {
  const auto stored = [this] { return engine::Settings(folder.path / "settings.json"); };
  Play([&](engine::App& app) {
    UtilPlayerPrefs::SetString("where", "灯台");
    app.Frame(0);
    EXPECT_EQ(stored().GetString("where"), "灯台");
    PlayerSetting::Instance().SetVoiceVolume(0);
    EXPECT_FALSE(stored().Has(PlayerSetting::VOICE_VOLUME_KEY));
    // 40 frames of 1/30 s make about 1.33 s, which is longer than the options wait before they are
    // written.
    for (int i = 0; i < 40; ++i) app.Frame(1.0 / 30);
    EXPECT_EQ(stored().GetFloat(PlayerSetting::VOICE_VOLUME_KEY, 1), 0.0f);
    // A phone that puts the game aside may never bring it back.
    PlayerSetting::Instance().SetSeVolume(0);
    app.Pause(true);
    EXPECT_EQ(stored().GetFloat(PlayerSetting::SE_VOLUME_KEY, 1), 0.0f);
  });
}

TEST_F(StoredSettingsTest, CollectionsComeBackAndMissingOnesAreEmpty) {
  const std::map<std::string, std::string> dict{{"標", "灯台守"}, {"刻", "\"時計\""}};
  const std::vector<std::string> list{"a", "", "c"};
  Play([&](engine::App&) {
    EXPECT_TRUE(UtilPlayerPrefs::GetDict("people").empty());
    EXPECT_FALSE(UtilPlayerPrefs::IsEnable("people"));
    UtilPlayerPrefs::SetDict("people", dict);
    UtilPlayerPrefs::SetList("letters", list);
  });
  Play([&](engine::App&) {
    EXPECT_EQ(UtilPlayerPrefs::GetDict("people"), dict);
    EXPECT_EQ(UtilPlayerPrefs::GetList("letters"), list);
    UtilPlayerPrefs::SetString("people", "nobody");
    EXPECT_ANY_THROW(UtilPlayerPrefs::GetDict("people"));
  });
}

}  // namespace
