#include "devtools/debug_sound_config.h"

#include <cstdio>
#include <fstream>

#include "core/settings/player_setting.h"
#include "core/sound/app_audio_manager.h"
#include "core/sound/app_sound_cue_player.h"
#include "engine/scene/template.h"
#include "engine/widgets/button.h"
#include "engine/widgets/dropdown.h"
#include "game/app_mgrs.h"
#include "net/cache/util_file.h"
#include "tests/support/running_game.h"
#include "tests/support/temporary_folder.h"
#include "ui/input/custom_slider.h"

using namespace Zeph;
namespace fs = std::filesystem;

namespace {

TEST(CueSheets, AreFoundInEveryFolderAndTheFirstOfANameCounts) {
  const TemporaryFolder folder;
  for (const char* file : {"a/one.acb", "b/one.acb", "b/two.acb", "c/two.awb", "notes.txt"}) {
    fs::create_directories((folder.path / file).parent_path());
    std::ofstream(folder.path / file) << "x";
  }
  const std::map<std::string, fs::path> found{{"one", folder.path / "a/one.acb"},
                                              {"two", folder.path / "b/two.acb"}};
  EXPECT_EQ(DebugSoundConfig::FindFiles(folder.path, ".acb"), found);
  EXPECT_TRUE(DebugSoundConfig::FindFiles(folder.path / "nowhere", ".acb").empty());
}

class SoundPanel : public GameAtPage {
 protected:
  void SetSliders(float volume) {
    for (CustomSlider* slider : panel->node->GetBelow<CustomSlider>(true)) {
      slider->SetValue(volume);
      slider->OnPointerUp({});
    }
  }
  /// As loud as music, effects, loops and voices are, and the music.
  static std::string Heard() {
    const AppAudioManager& audio = *AppMgrs::Audio();
    char text[99];
    std::snprintf(text, sizeof text, "%.1f %.1f %.1f %.1f ", audio.sourceBgm->Volume(), audio.sourceSe->Volume(),
                  audio.sourceLoopSe->Volume(), audio.sourceVoice->Volume());
    return text + audio.sourceBgm->currentName;
  }

  Ref<DebugSoundConfig> panel =
      *app.templates.Instantiate("devtools/SoundPanel", Page("A")->node)->Get<DebugSoundConfig>();
};

TEST_F(SoundPanel, NotesEachSheetAndBelowItItsCues) {
  panel->OnPushOptionButton();
  panel->SaveCueInfo();
  std::ifstream file(UtilFile::LocalPersistentCachePath() + "CueInfo.csv");
  const std::string text(std::istreambuf_iterator<char>(file), {});
  EXPECT_NE(text.find(".acb\nbgm_garden\n"), std::string::npos) << text;
}

TEST_F(SoundPanel, ACancelKeepsTheVolumesAndTheEndOfThePanelThePlayersOwn) {
  const std::string before = Heard();
  panel->OnPushOptionButton();
  SetSliders(0.2f);
  panel->OnPushPlayButton(DebugSoundConfig::BGM);
  EXPECT_EQ(Heard(), "0.2 0.2 0.2 0.2 bgm_garden");
  panel->node->FindBelow("btnTemp")->Get<Button>()->OnPointerClick({});
  EXPECT_EQ(Heard(), "0.2 0.2 0.2 0.2 bgm_system_001");
  panel->OnPushPlayButton(DebugSoundConfig::BGM);
  panel->OnPushCancelButton();
  EXPECT_EQ(Heard(), "0.2 0.2 0.2 0.2 bgm_system_001");

  panel->OnPushOptionButton();
  panel->OnPushPlayButton(DebugSoundConfig::BGM);
  panel->OnDecisionButton();
  EXPECT_EQ(panel->temp.cues[DebugSoundConfig::BGM], "bgm_garden");
  panel->OnResetButton();
  EXPECT_EQ(Heard(), "0.5 0.5 0.5 1.0 bgm_system_001");
  EXPECT_FLOAT_EQ(panel->temp.volumes[DebugSoundConfig::VOICE], 0.2f);

  panel->OnPushOptionButton();
  SetSliders(0);
  panel->node->Destroy();
  Frames(1);
  EXPECT_EQ(Heard().substr(0, 15), before.substr(0, 15)) << "what was muted sounds again";
}

}  // namespace
