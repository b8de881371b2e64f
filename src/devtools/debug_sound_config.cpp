/*
 * Runs a panel that plays cues from the cached sound files and tunes the volume of three channels.
 * Opening it lists the sheets, binds the chosen one and sets the sliders from `temp`; choosing
 * another sheet refills the cue list. Plays and sliders act on the audio at once, while `temp`
 * keeps the cues that a cancel goes back to. Deciding stores the cues shown; both ways of closing
 * store the volumes. Destroying the panel unbinds its sheets.
 */
#include "devtools/debug_sound_config.h"

#include <fstream>
#include <set>

#include "core/sound/app_audio_manager.h"
#include "core/sound/app_sound_bank_registry.h"
#include "core/sound/app_sound_cue_player.h"
#include "engine/scene/node.h"
#include "engine/scene/part_of.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/sound/cue_sheet.h"
#include "engine/widgets/button.h"
#include "engine/widgets/dropdown.h"
#include "engine/widgets/label.h"
#include "game/app_mgrs.h"
#include "game/sound_manager.h"
#include "net/cache/util_file.h"
#include "ui/input/custom_slider.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph {
namespace {

namespace fs = std::filesystem;

const Kind<DebugSoundConfig> kind("DebugSoundConfig");

constexpr auto TEMP = AppSoundBankRegistry::BIND_TYPE::TEMP;
// Channels also serve as indices into the sliders, play buttons, cue labels and stored settings,
// so those lists have to be wired in the enum's order.
constexpr std::array channels{DebugSoundConfig::BGM, DebugSoundConfig::SE, DebugSoundConfig::VOICE};

void Stop(DebugSoundConfig::Channel channel) {
  SoundManager& sound = SoundManager::Instance();
  if (channel == DebugSoundConfig::BGM) sound.StopBgm();
  if (channel == DebugSoundConfig::SE) sound.StopSe();
  if (channel == DebugSoundConfig::VOICE) sound.StopVoice();
}

void Confirm() { SoundManager::Instance().PlayButtonSe(); }

/// The one after the last is the first.
void GoToNext(Dropdown& choice, size_t count) {
  // Of 3 entries, from 2 it goes to (2 + 1) % 3 = 0. An empty list is skipped, as a remainder by 0
  // is undefined.
  if (count > 0) choice.SetValue((choice.Value() + 1) % static_cast<int>(count));
}

}  // namespace

void DebugSoundConfig::Wire(Wires& w) {
  w(DebugSoundButton, "DebugSoundButton")(DebugSoundObj, "DebugSoundObj")(btnFileNext, "btnFileNext");
  w(btnCueNext, "btnCueNext")(btnDecision, "btnDecision")(btnCancel, "btnCancel")(btnReset, "btnReset");
  w(btnStop, "btnStop")(btnSave, "btnSave")(dropDownCueSheet, "dropDownCueSheet")(dropDownCueName,
                                                                                  "dropDownCueName");
  w(sliders, "slider")(btnPlay, "btnPlay")(btnTemp, "btnTemp")(cueNames, "cueName");
}

void DebugSoundConfig::Awake() {
  OnTap(PartOf<Button>(*DebugSoundButton), *this, [this] { OnPushOptionButton(); });
  OnTap(*btnDecision, *this, [this] { OnDecisionButton(); });
  OnTap(*btnCancel, *this, [this] { OnPushCancelButton(); });
  OnTap(*btnReset, *this, [this] { OnResetButton(); });
  OnEveryTap(*btnStop, *this, [this] { OnPushStop(); });
  OnTap(*btnSave, *this, [this] { SaveCueInfo(); });
  OnEveryTap(*btnFileNext, *this, [this] { GoToNext(*dropDownCueSheet, cueSheetDic.size()); });
  OnEveryTap(*btnCueNext, *this, [this] { GoToNext(*dropDownCueName, cueList.size()); });
  dropDownCueSheet->changed.Subscribe(*this, [this](int) { SetDropDownCueName(); });
  for (const Channel channel : channels) {
    OnEveryTap(*btnPlay.at(channel), *this, [this, channel] { OnPushPlayButton(channel); });
  }
  OnEveryTap(*btnTemp.at(BGM), *this, [this] { OnPushBGM(); });
  OnEveryTap(*btnTemp.at(SE), *this, [this] { OnPushSE(); });
  OnEveryTap(*btnTemp.at(VOICE), *this, [this] { OnPushVoice(); });
  sliders.at(BGM)->changed.Subscribe(*this, [this](float) { TakeVolume(BGM); });
  // These two take the volume when the slider is let go and then play the shown cue as a sample.
  // Doing so at each change would restart the cue all through the drag, since Play stops the
  // channel first.
  for (const Channel channel : {SE, VOICE}) {
    sliders.at(channel)->SetOnPointerUpCallback([this, channel] {
      TakeVolume(channel);
      Play(channel, cueNames[channel]->Text());
    });
  }
}

void DebugSoundConfig::OnDestroy() {
  if (AppSoundBankRegistry* banks = AppMgrs::SoundBanks()) {
    // Every successful AddCueSheet left an entry, so a sheet chosen twice is removed twice. The
    // type has to be the one it was bound with.
    for (const std::string& sheet : bound) banks->RemoveCueSheetFile(sheet, TEMP);
  }
  SoundManager::Instance().InitAudioVolume();
}

// ---------------------------------------------------------------- open and closed

void DebugSoundConfig::OnPushOptionButton() {
  Confirm();
  // The sheets come before the cues, because SetDropDownCueName looks up its sheet in the names
  // gathered here.
  SetDropDownCueSheet();
  SetDropDownCueName();
  DebugSoundButton->SetActive(false);
  DebugSoundObj->SetActive(true);
  for (const Channel channel : channels) sliders[channel]->SetValue(temp.volumes[channel]);
  // SE and VOICE don't follow a changed slider value, only its release, so the volumes are applied
  // here.
  TakeVolumes();
  ShowCues();
}

// Shared by deciding and cancelling; hence the volumes are kept in both cases, and a cancel takes
// back only the cues.
void DebugSoundConfig::Close() {
  Confirm();
  DebugSoundObj->SetActive(false);
  DebugSoundButton->SetActive(true);
  TakeVolumes();
  for (const Channel channel : channels) temp.volumes[channel] = sliders[channel]->Value();
}

void DebugSoundConfig::OnDecisionButton() {
  Close();
  for (const Channel channel : channels) temp.cues[channel] = cueNames[channel]->Text();
}

void DebugSoundConfig::OnPushCancelButton() {
  Close();
  // Plays the former music again only if another was tried. This must come before ShowCues, which
  // overwrites the label that is compared.
  if (temp.cues[BGM] != cueNames[BGM]->Text()) Play(BGM, temp.cues[BGM]);
  ShowCues();
}

/// What a cancel returns to stays as loud as it was.
void DebugSoundConfig::OnResetButton() {
  Confirm();
  // A fresh Settings supplies the starting cues and volumes.
  const Settings first;
  temp.cues = first.cues;
  for (const Channel channel : channels) sliders[channel]->SetValue(first.volumes[channel]);
  TakeVolumes();
  Play(BGM, temp.cues[BGM]);
  ShowCues();
}

// ---------------------------------------------------------------- what there is

DebugSoundConfig::Files DebugSoundConfig::FindFiles(const fs::path& folder, const std::string& ending) {
  // The set sorts the paths, so the result doesn't hang on the order in which the folder is read.
  // Of a/x.acb and b/x.acb, the first is kept, as emplace ignores a name already there.
  std::set<fs::path> files;
  std::error_code closed;
  // With the error code, a missing or unreadable folder ends the loop instead of throwing; files
  // found until then count.
  for (fs::recursive_directory_iterator at(folder, closed), end; !closed && at != end; at.increment(closed)) {
    if (at->path().extension() == ending) files.insert(at->path());
  }
  Files found;
  // The key is the name without its ending, which lets WaveBankOf match a sheet x.acb with its
  // bank x.awb.
  for (const fs::path& file : files) found.emplace(file.stem().string(), file);
  return found;
}

void DebugSoundConfig::SetDropDownCueSheet() {
  const fs::path folder = UtilFile::LocalMediaCachePath() + "sound";
  cueSheetDic = FindFiles(folder, ".acb");
  waveBankDic = FindFiles(folder, ".awb");
  sheetNames.clear();
  // Gives the dropdown's index a name: entry i of the options is sheetNames[i].
  for (const auto& [name, path] : cueSheetDic) sheetNames.push_back(name);
  dropDownCueSheet->SetOptions(sheetNames);
}

fs::path DebugSoundConfig::WaveBankOf(const fs::path& cueSheet) const {
  // An empty path stands for a sheet without a wave bank of its own name.
  const auto found = waveBankDic.find(cueSheet.stem().string());
  return found == waveBankDic.end() ? fs::path() : found->second;
}

std::vector<std::string> DebugSoundConfig::GetAppCueInfoList(const fs::path& cueSheet) const {
  const auto sheet = CueSheet::Open(cueSheet, WaveBankOf(cueSheet));
  return sheet ? sheet->Names() : std::vector<std::string>();
}

void DebugSoundConfig::SaveCueInfo() const {
  // Opened for appending, so each save adds a further listing after the earlier ones. A sheet that
  // can't be opened leaves its path with no cues below.
  std::ofstream file(UtilFile::LocalPersistentCachePath() + "CueInfo.csv", std::ios::binary | std::ios::app);
  for (const auto& [name, path] : cueSheetDic) {
    file << path.string() << '\n';
    for (const std::string& cue : GetAppCueInfoList(path)) file << cue << '\n';
  }
}

/// The chosen sheet is bound, and stays so: what plays from it would end otherwise.
void DebugSoundConfig::SetDropDownCueName() {
  cueList.clear();
  // Without sheets there is no entry to look up, and at() would throw; the cue list then just
  // stays empty.
  if (!sheetNames.empty()) {
    const fs::path file = cueSheetDic.at(sheetNames.at(dropDownCueSheet->Value()));
    cueList = GetAppCueInfoList(file);
    AppSoundBankRegistry* banks = AppMgrs::SoundBanks();
    if (!cueList.empty() && banks && banks->AddCueSheet(file.string(), TEMP, WaveBankOf(file)))
      bound.push_back(file.filename().string());
  }
  dropDownCueName->SetOptions(cueList);
  // Back to the first cue, since the old index may lie beyond the end of a shorter list.
  dropDownCueName->SetValue(0);
}

// ---------------------------------------------------------------- what one hears

void DebugSoundConfig::OnPushPlayButton(Channel channel) {
  // An empty list has no chosen cue, and at() would throw.
  if (cueList.empty()) return;
  const std::string& cue = cueList.at(dropDownCueName->Value());
  Play(channel, cue);
  // The label is what OnDecisionButton stores later, so it has to name the cue that was played
  // last.
  cueNames[channel]->SetText(cue);
}

void DebugSoundConfig::OnPushStop() {
  for (const Channel channel : {SE, VOICE, BGM}) Stop(channel);
}

void DebugSoundConfig::Play(Channel channel, const std::string& cue) {
  AppAudioManager* audio = AppMgrs::Audio();
  if (!audio) return;
  // Ends what the same channel plays; the other two go on.
  Stop(channel);
  channel == BGM ? audio->PlayBgm(cue) : channel == SE ? audio->PlaySe(cue) : audio->PlayVoice(cue);
}

void DebugSoundConfig::TakeVolume(Channel channel) {
  AppAudioManager* audio = AppMgrs::Audio();
  if (!audio) return;
  const float volume = sliders[channel]->Value();
  if (channel == BGM) audio->sourceBgm->SetVolumeBase(volume);
  if (channel == VOICE) audio->sourceVoice->SetVolumeBase(volume);
  if (channel != SE) return;
  // Effects sound from three sources, which share the one slider.
  for (const auto& source : {audio->sourceSe, audio->sourceSubSe, audio->sourceLoopSe}) {
    source->SetVolumeBase(volume);
  }
}

void DebugSoundConfig::TakeVolumes() {
  for (const Channel channel : channels) TakeVolume(channel);
}

// Puts the stored cues back on the labels, dropping the names of cues tried since.
void DebugSoundConfig::ShowCues() {
  for (const Channel channel : channels) cueNames[channel]->SetText(temp.cues[channel]);
}

}  // namespace Zeph
