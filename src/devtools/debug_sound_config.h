#pragma once

#include <array>
#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "core/config/sound.h"
#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class Button;
class Dropdown;
class Label;
}  // namespace engine

namespace Zeph {

class CustomSlider;

/// For developers: a panel that plays each cue of the player's media folder, as music, as an effect and as a voice,
/// and says how loud. What it did to the volumes ends with its page.
class DebugSoundConfig : public Component {
 public:
  enum Channel { BGM, SE, VOICE };

  /// What a cancel returns to. It keeps the volumes.
  struct Settings {
    std::array<float, 3> volumes{0.5f, 0.5f, 1};
    std::array<std::string, 3> cues{GameConfig::Sound::Bgm::COMMON_001, GameConfig::Sound::Se::DECIDE_001,
                                    GameConfig::Sound::Voice::TITLE_CALL};
  };
  Settings temp;

  void OnPushOptionButton();
  void OnPushPlayButton(Channel channel);
  void OnDecisionButton();
  void OnPushCancelButton();
  void OnResetButton();
  void OnPushStop();
  // What a cancel returns to, to compare.
  void OnPushBGM() { Play(BGM, temp.cues[BGM]); }
  void OnPushSE() { Play(SE, temp.cues[SE]); }
  void OnPushVoice() { Play(VOICE, temp.cues[VOICE]); }

  /// Adds all sheets to the file "CueInfo.csv" in the player's folder: the path of each, and below it its cues.
  void SaveCueInfo() const;

  using Files = std::map<std::string, std::filesystem::path>;
  /// What lies below a folder and ends so: the paths by their bare names. The first of a name counts.
  static Files FindFiles(const std::filesystem::path& folder, const std::string& ending);

  void Wire(Wires& w) override;

 protected:
  void Awake() override;
  void OnDestroy() override;

 private:
  std::vector<std::string> GetAppCueInfoList(const std::filesystem::path& cueSheet) const;
  /// The one of the same name, wherever it lies; empty without one.
  std::filesystem::path WaveBankOf(const std::filesystem::path& cueSheet) const;
  void SetDropDownCueSheet();
  void SetDropDownCueName();
  void Close();
  void Play(Channel channel, const std::string& cue);
  /// As loud as its slider says.
  void TakeVolume(Channel channel);
  void TakeVolumes();
  void ShowCues();

  Ref<Node> DebugSoundButton, DebugSoundObj;
  Ref<Button> btnFileNext, btnCueNext, btnDecision, btnCancel, btnReset, btnStop, btnSave;
  Ref<Dropdown> dropDownCueSheet, dropDownCueName;
  // each by its channel
  std::vector<Ref<CustomSlider>> sliders;
  std::vector<Ref<Button>> btnPlay, btnTemp;
  std::vector<Ref<Label>> cueNames;

  Files cueSheetDic, waveBankDic;
  std::vector<std::string> sheetNames, cueList;  // as the dropdowns offer them
  std::vector<std::string> bound;                // sheets that this panel made known
};

}  // namespace Zeph
