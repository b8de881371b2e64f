#include "game/sound_manager.h"

#include <cmath>
#include <filesystem>
#include <fstream>
#include <map>

#include "core/define_app.h"
#include "core/settings/player_setting.h"
#include "core/sound/app_audio_manager.h"
#include "core/sound/app_sound_bank_registry.h"
#include "core/sound/app_sound_cue_player.h"
#include "engine/sound/sound.h"
#include "engine/store/settings.h"
#include "game/app_mgrs.h"
#include "net/cache/util_file.h"
#include "tests/engine/sound/sheet_maker.h"
#include "tests/support/running_game.h"

using namespace Zeph;

namespace {

namespace fs = std::filesystem;
using SoundType = GameConfig::Sound::SoundType;

/// Cues of one second: "one", "two"; "blocks" gets louder by
/// blocks.
class SoundManagerTest : public GameAtPage {
 protected:
  SoundManagerTest() {
    const std::string second = EncodeOgg(Tone(0.2f), 44100);
    const auto steps = [](int frame) { return Tone(frame < 22050 ? 0.1f : 0.4f)(frame); };
    Write("se/test",
          R"("one":{"file":"x.ogg"},"two":{"file":"x.ogg"},"blocks":{"file":"b.ogg",)"
          R"("blocks":[[0,22050],[22050,22050]]})",
          {{"x.ogg", second}, {"b.ogg", EncodeOgg(steps, 44100)}});
    EXPECT_TRUE(sound.LoadCueSheetTemp("test", SoundType::se));
  }

  static std::string Media(const std::string& name) { return UtilFile::LocalMediaCachePath() + "sound/" + name; }
  static void Write(const std::string& key, const std::string& cues,
                    const std::map<std::string, std::string>& files) {
    WriteSheet(Media(key + ".acb"), "{\"cues\":{" + cues + "}}", files);
  }

  SoundManager& sound = SoundManager::Instance();
  AppAudioManager& audio = *AppMgrs::Audio();
};

TEST_F(RunningGame, MusicGoesOnFromPageToPageAsLoudAsThePlayerLikes) {
  app.settings.SetFloat(PlayerSetting::BGM_VOLUME_KEY, 0.25f);
  Open("Home");
  const AppAudioManager& audio = *AppMgrs::Audio();
  EXPECT_EQ(audio.sourceBgm->currentName, "bgm_system_001");
  EXPECT_TRUE(audio.sourceBgm->IsPlaying());
  EXPECT_EQ(audio.sourceBgm->Volume(), 0.25f);
  EXPECT_EQ(audio.sourceSe->Volume(), 0.5f);
  EXPECT_EQ(audio.sourceLoopSe->Volume(), 0.5f);
  EXPECT_EQ(audio.sourceSubSe->Volume(), 0.5f);
  EXPECT_EQ(audio.sourceVoice->Volume(), 1.f);
  std::vector<std::string> begun;
  const engine::Object ears;
  app.sound.began.Subscribe(ears, [&](const std::string& cue) { begun.push_back(cue); });
  Page("Home")->StartNextScene("Library");
  Run(1);
  EXPECT_EQ(Loaded(), "Library");
  EXPECT_TRUE(audio.sourceBgm->IsPlaying());
  EXPECT_TRUE(begun.empty()) << "nobody started it anew";
}

TEST_F(SoundManagerTest, MusicIsStartedAnewOnlyAfterAStop) {
  sound.PlayBgm("one", true);
  Run(0.5);
  const auto isCurrent = [this](const char* cue) { return audio.sourceBgm->currentName == cue; };
  EXPECT_TRUE(isCurrent("one"));
  sound.PlayBgm("two", false);
  Run(0.5);
  EXPECT_FALSE(isCurrent("two")) << "music in blocks has no name";
  EXPECT_TRUE(audio.sourceBgm->IsPlaying());
  sound.PlayBgm("two", true);
  EXPECT_TRUE(isCurrent("two"));
  sound.StopBgm();
  EXPECT_FALSE(audio.sourceBgm->IsPlaying());
  sound.PlayBgm("two", true);
  Run(10);
  EXPECT_TRUE(audio.sourceBgm->IsPlaying()) << "music goes round";
}

/// The sheets of a story come and go; what went round with one can be asked for again.
TEST_F(SoundManagerTest, WhatGoesRoundComesBackWithItsSheet) {
  const auto play = [this] {
    sound.PlayBgm("one", true);
    sound.PlaySe("two", true);
  };
  play();
  Run(0.5);
  for (const std::function<void()>& begin : {std::function<void()>(play), {AppSoundCuePlayer::RePlays}}) {
    sound.RemoveTempSoundPack();
    Run(0.5);
    EXPECT_FALSE(audio.sourceBgm->IsPlaying() || audio.sourceLoopSe->IsPlaying());
    ASSERT_TRUE(sound.LoadCueSheetTemp("test", SoundType::se));
    begin();
    Run(10);
    EXPECT_TRUE(audio.sourceBgm->IsPlaying());
    EXPECT_TRUE(audio.sourceLoopSe->IsPlaying());
  }
}

TEST_F(SoundManagerTest, TheCommonSoundIsSilent) {
  sound.PlaySe("se_common_001");
  sound.PlaySe("se_common_001", true);
  EXPECT_EQ(audio.sourceSe->currentName + audio.sourceLoopSe->currentName, "");
  sound.PlaySe("one", true);
  sound.PlayPieceSe("two");
  EXPECT_EQ(audio.sourceSe->currentName + audio.sourceLoopSe->currentName, "twoone");
  audio.PlaySe(7);
  EXPECT_EQ(audio.sourceSe->currentName, "se_0007");
}

TEST_F(SoundManagerTest, WhoWaitsForTheEndHearsOfItOnce) {
  const struct {
    const char* name;
    const char* cue;
    std::function<void()> then;
    double end;
  } cases[] = {
      {"played to its end", "one", [] {}, 1},
      {"unknown", "nobody knows this one", [] {}, 0},
      {"stopped", "one", [this] { sound.StopVoice(); }, 0},
      {"another speaks", "one", [this] { sound.PlayNovelVoice("two"); }, 0},
      {"its sheet is gone", "one", [this] { sound.RemoveTempSoundPack(); }, 0},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.name);
    int ends = 0;
    double end = 0;
    const double start = app.GameTime();
    sound.PlayVoice(each.cue, [&] {
      ++ends;
      end = app.GameTime() - start;
    });
    EXPECT_EQ(ends, 0) << "never inside the call";
    each.then();
    Run(3);
    EXPECT_EQ(ends, 1);
    EXPECT_NEAR(end, each.end, 0.07);
  }
  sound.PlayVoice("", [] { ADD_FAILURE() << "nothing was asked for"; });
  Run(1);
}

TEST_F(SoundManagerTest, ASheetCountsAsBoundOnlyWhenItIs) {
  // The ending alone leads to the wave bank, not the same letters elsewhere.
  const std::string name = "acb_awb_acb";
  EXPECT_FALSE(sound.LoadCueSheetTemp(name, SoundType::voice)) << "isn't there yet";
  WriteSheet(Media("voice/" + name + ".acb"), "", {{"no", "cues"}});
  EXPECT_FALSE(sound.LoadCueSheetTemp(name, SoundType::voice));
  EXPECT_EQ(TakeLog().size(), 1u);

  Write("voice/" + name, R"("far":{"file":"far.ogg"})", {});
  WriteSheet(Media("voice/" + name + ".awb"), "", {{"far.ogg", EncodeOgg(Tone(0.2f), 88200)}});
  EXPECT_TRUE(sound.LoadCueSheetTemp(name, SoundType::voice));
  EXPECT_FALSE(sound.LoadCueSheetTemp(name, SoundType::voice)) << "by the call before";
  sound.PlayVoice("far");
  Run(1);
  EXPECT_TRUE(audio.sourceVoice->IsPlaying());
  sound.RemoveTempSoundPack();
  EXPECT_FALSE(audio.sourceVoice->IsPlaying());
  EXPECT_TRUE(sound.LoadCueSheetTemp(name, SoundType::voice));

  AppSoundBankRegistry& banks = *AppMgrs::SoundBanks();
  fs::create_directories(Media("elsewhere"));
  fs::rename(Media("voice/" + name + ".awb"), Media("elsewhere/waves.awb"));
  sound.RemoveTempSoundPack();
  ASSERT_TRUE(banks.AddCueSheet(Media("voice/" + name + ".acb"), AppSoundBankRegistry::BIND_TYPE::TEMP,
                                Media("elsewhere/waves.awb")));
  sound.PlayVoice("far");
  Run(1);
  EXPECT_TRUE(audio.sourceVoice->IsPlaying()) << "its waves lie in another folder";

  EXPECT_FALSE(banks.AddCueSheet(Media("se/test.acb"), AppSoundBankRegistry::BIND_TYPE::NONE));
  EXPECT_FALSE(banks.AddBuiltInFile(Media("voice/" + name + ".awb"), AppSoundBankRegistry::BIND_TYPE::TEMP));
}

/// Packs lie in the package itself.
class SoundPackTest : TemporaryFolder, public GameAtPage {
 protected:
  SoundPackTest() : GameAtPage(LinkShippedPackage(path)) {}
};

TEST_F(SoundPackTest, APackIsASheetWithItsWaves) {
  using namespace DEFINE_APP::FILE;
  SoundManager& sound = SoundManager::Instance();
  const auto heard = [&] {
    std::string cues;
    for (const char* cue : {"near", "far"}) {
      sound.PlayJingle(cue);
      Run(0.1);
      if (AppMgrs::Audio()->sourceSe->IsPlaying()) cues += cue;
      sound.StopJingle();
      EXPECT_FALSE(AppMgrs::Audio()->sourceSe->IsPlaying());
    }
    return cues;
  };
  const std::string second = EncodeOgg(Tone(0.2f), 44100);
  WriteSheet(GetTempPathCueSheet("pack.acb"), R"({"cues":{"near":{"file":"near.ogg"},"far":{"file":"far.ogg"}}})",
             {{"near.ogg", second}});
  EXPECT_FALSE(sound.LoadSoundPackTemp("pack")) << "its waves aren't there yet";
  WriteSheet(GetTempPathWaveBank("pack.awb"), "", {{"far.ogg", second}});
  for (int i = 0; i < 2; ++i) EXPECT_TRUE(sound.LoadSoundPackTemp("pack"));
  EXPECT_EQ(heard(), "nearfar");
  sound.RemoveTempSoundPack();
  EXPECT_EQ(heard(), "");
  sound.LoadSoundPackDefault("pack");
  sound.RemoveTempSoundPack();
  EXPECT_EQ(heard(), "nearfar");
  sound.RemoveDefaultSoundPack();
  EXPECT_EQ(heard(), "");

  EXPECT_TRUE(AppMgrs::SoundBanks()->AddCueSheetFile("pack.acb", AppSoundBankRegistry::BIND_TYPE::TEMP));
  EXPECT_EQ(heard(), "near") << "the sheet alone";
  EXPECT_EQ(TakeLog().size(), 1u);  // "far" has no waves
}

TEST_F(SoundManagerTest, ARegistryTakesItsSoundConfigurationAlong) {
  const std::string file = Media("half.acf");
  std::ofstream(file) << R"({"buses":{"DspBusSetting_0":{"gain":0.5}}})";
  audio.sourceSe->SetVolume(1);
  float loudest = 0;
  app.sound.listener = [&](const float* stereo, size_t frames) {
    for (size_t i = 0; i < frames * 2; ++i) loudest = std::max(loudest, std::fabs(stereo[i]));
  };
  AppSoundBankRegistry& banks = *AppMgrs::SoundBanks();
  const auto heard = [&] {
    loudest = 0;
    banks.AddCueSheet(Media("se/test.acb"), AppSoundBankRegistry::BIND_TYPE::TEMP);
    sound.PlaySe("one");
    Run(1.1);
    return loudest;
  };
  banks.Initialize(file);
  EXPECT_NEAR(heard(), 0.1f, 0.01f);
  Page("A")->node->AddChild("second").Add<AppSoundBankRegistry>().node->Destroy();
  EXPECT_NEAR(heard(), 0.1f, 0.01f) << "not the other one's";
  banks.ResetBind();
  EXPECT_NEAR(heard(), 0.2f, 0.01f);
}

TEST_F(SoundManagerTest, EachChannelComesBackFromAPauseAsItWas) {
  sound.PlayBgm("one", true);
  sound.PlaySubSe("one");
  sound.PauseSubSe(true);
  app.Pause(true);
  EXPECT_TRUE(audio.sourceBgm->source.IsPaused());
  app.Pause(false);
  EXPECT_FALSE(audio.sourceBgm->source.IsPaused());
  EXPECT_TRUE(sound.IsPausedSubSe());
  Run(3);
  EXPECT_TRUE(audio.sourceSubSe->IsPlaying()) << "it waits";
}

TEST_F(SoundManagerTest, AStopResetsTheRangeOfAChannelThatChecksIt) {
  AppSoundCuePlayer& channel = *audio.sourceVoice;
  for (const bool isChecked : {false, true}) {
    channel.isCheckPlayRange = isChecked;
    channel.SetPlayPeriod(2, 5);
    sound.StopVoice();
    EXPECT_EQ(channel.Time(), isChecked ? 0 : 2);
    EXPECT_EQ(channel.playEndTime == 5, !isChecked);
    channel.FadeIn2(0.3f);
    EXPECT_EQ(channel.Volume(), 0.3f);
    channel.playStartTime = 3;
    channel.ReStart();
    EXPECT_EQ(channel.Time(), 3);
    EXPECT_EQ(channel.Volume(), 1);
  }
}

TEST_F(SoundManagerTest, AFadeLeavesTheVolumeAsItWas) {
  audio.sourceBgm->SetVolumeBase(0.6f);
  sound.PlayBgm("one", true);
  int ends = 0;
  sound.FadeOutBgm(0, [&] { ++ends; });
  EXPECT_EQ(ends, 1);
  sound.FadeOutBgm([&] { ++ends; });
  Run(0.3);
  EXPECT_NEAR(audio.sourceBgm->Volume(), 0.24f, 0.05f);
  sound.FadeOutBgm([&] { ++ends; });
  Run(0.4);
  EXPECT_EQ(ends, 2);
  EXPECT_LT(audio.sourceBgm->Volume(), 0.2f);
  Run(0.3);
  EXPECT_EQ(ends, 3);
  EXPECT_EQ(audio.sourceBgm->Volume(), 0.6f);
  EXPECT_TRUE(audio.sourceBgm->IsPlaying());
}

/// The old one fades while the next one comes: also when that is asked for a moment later.
TEST_F(SoundManagerTest, MusicAndPlacesChangeWithoutAHole) {
  // A tone of its own: two alike could silence each other.
  Write("se/other", R"("other":{"file":"x.ogg"})", {{"x.ogg", EncodeOgg(Tone(0.2f, 37), 44100)}});
  ASSERT_TRUE(sound.LoadCueSheetTemp("other", SoundType::se));
  std::vector<float> loudness;  // of each frame of the game
  app.sound.listener = [&](const float* stereo, size_t frames) {
    float loudest = 0;
    for (size_t i = 0; i < frames * 2; ++i) loudest = std::max(loudest, std::fabs(stereo[i]));
    loudness.push_back(loudest);
  };
  audio.sourceBgm->SetVolume(1);
  audio.sourceLoopSe->SetVolume(1);
  const struct {
    const char* name;
    std::function<void()> begin, change;
  } cases[] = {
      {"music", [this] { sound.PlayBgm("one", true); }, [this] { sound.PlayBgm("other", true); }},
      {"a place", [this] { sound.PlaySe("one", true); }, [this] { sound.PlaySe("other", true); }},
      {"music in blocks", [this] { sound.PlayBgm("one", true); }, [this] { sound.PlayBgm("other", false); }},
      {"a story begins", [this] { sound.PlayBgm("one", true); },
       [this] {
         sound.StopBgm();
         Run(0.2);
         sound.PlayBgm("other", true);
       }},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.name);
    each.begin();
    Run(0.5);
    loudness.clear();
    each.change();
    Run(2);
    EXPECT_GT(*std::ranges::min_element(loudness), 0.09f);
    EXPECT_NEAR(loudness.back(), 0.2f, 0.02f) << "one alone is left";
    sound.StopBgm();
    sound.StopLoopSe();
    Run(0.6);
    EXPECT_EQ(loudness.back(), 0);
  }
  // A skip passes many pieces at once, and leaves the last one.
  loudness.clear();
  for (const char* passed : {"one", "other", "one", "other"}) sound.PlayBgm(passed, true);
  Run(0.5);
  EXPECT_NEAR(*std::ranges::max_element(loudness), 0.2f, 0.02f);
}

TEST_F(SoundManagerTest, MusicMovesToTheBlockThatIsAskedFor) {
  float loudest = 0;
  app.sound.listener = [&](const float* stereo, size_t frames) {
    for (size_t i = 0; i < frames * 2; ++i) loudest = std::max(loudest, std::fabs(stereo[i]));
  };
  const auto listen = [&](double seconds) {
    loudest = 0;
    Run(seconds);
    return loudest;
  };
  audio.sourceBgm->SetVolume(1);
  audio.PlayLoopBgm("blocks", 0);
  EXPECT_NEAR(listen(2), 0.1f, 0.02f);
  audio.SetLoopPoint(1);
  listen(1);
  EXPECT_NEAR(listen(1), 0.4f, 0.04f);
}

}  // namespace
