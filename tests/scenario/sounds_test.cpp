#include "core/config/sound.h"
#include "engine/sound/sound.h"
#include "game/sound_manager.h"
#include "scenario/novel_app.h"
#include "scenario/stage/audio_controller.h"
#include "tests/support/running_game.h"

using namespace Zeph;
using namespace Zeph::Novel;

namespace {

/// A skip makes no noise, but what goes on in a room is heard after it. Who wants no voices hears the rest.
TEST_F(GameAtPage, AStoryIsHeardAsItWasRead) {
  SoundManager::Instance().LoadCueSheetDefault("system_se/system_se", GameConfig::Sound::SoundType::se);
  const struct {
    bool skips, hasVoices;
    const char* heard;
  } cases[] = {{false, true, "se_system_tap se_loop_rain bgm_title_001 "},
               {false, false, "se_system_tap se_loop_rain "},
               {true, true, "se_loop_rain "}};
  for (const auto& [skips, hasVoices, heard] : cases) {
    Node& story = app.scenes.Find("A")->Root().AddChild("Story");
    story.AddChild("Audio").Add<AudioController>();
    auto& novel = story.AddChild("App").Add<NovelApp>();
    novel.novelShareDataArgs = std::make_shared<NovelShareDataArgs>();
    novel.isVoicePlay = hasVoices;
    novel.SetText(
        "[wait time=200][se_play storage=se_system_tap][se_play storage=se_loop_rain type=1]"
        "[voice_play storage=bgm_title_001][wait time=9000][skip_stop][wait time=9000]");
    Frames(4);
    std::string begun;
    const engine::Object ears;
    app.sound.began.Subscribe(ears, [&](const std::string& cue) { begun += cue + " "; });
    if (skips) novel.GetReading()->Skip(false, {});
    Run(0.5);
    EXPECT_EQ(begun, heard) << (skips ? "skipped" : "read") << hasVoices;
    SoundManager::Instance().StopLoopSe();
    story.Destroy();
    Frames(1);
  }
}

}  // namespace
