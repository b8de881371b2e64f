#include "game/sound_manager.h"

#include <algorithm>
#include <filesystem>
#include <utility>

#include "core/settings/player_setting.h"
#include "core/sound/app_audio_manager.h"
#include "core/sound/app_sound_bank_registry.h"
#include "core/sound/app_sound_cue_player.h"
#include "engine/scene/template.h"
#include "game/app_mgrs.h"
#include "net/cache/file_manager.h"
#include "net/cache/util_file.h"

namespace Zeph {
namespace {

using Keys = std::vector<std::string>;
using SoundType = GameConfig::Sound::SoundType;

const Kind<SoundManager> kind("SoundManager");
constexpr auto TEMP = AppSoundBankRegistry::BIND_TYPE::TEMP;

bool Has(const Keys& keys, const std::string& key) { return std::ranges::find(keys, key) != keys.end(); }

std::string FileName(const std::string& path) { return std::filesystem::path(path).filename().string(); }

/// Sheets of a kind lie in a folder of its name.
std::string SheetKey(const std::string& cueSheetName, SoundType type) {
  static constexpr const char* folders[] = {"bgm/", "se/", "jingle/", "voice/"};
  return folders[static_cast<int>(type)] + cueSheetName + ".acb";
}

/// Answers whether this call has bound it.
bool LoadCueSheet(Keys& keys, const std::string& key) {
  AppSoundBankRegistry* banks = AppMgrs::SoundBanks();
  if (!banks || Has(keys, key)) return false;
  const std::string name = "sound/" + key;
  const std::string folder =
      UtilFile::IsDownloaded(name) ? UtilFile::LocalDownloadPath() : UtilFile::LocalMediaCachePath();
  if (!banks->AddCueSheet(folder + name, TEMP)) return false;
  keys.push_back(key);
  return true;
}

/// Answers whether it is bound.
bool LoadSoundPack(Keys& keys, const std::string& key) {
  if (Has(keys, key)) return true;
  AppSoundBankRegistry* banks = AppMgrs::SoundBanks();
  if (!banks || !banks->AddStreamingFile(key, TEMP)) return false;
  keys.push_back(key);
  return true;
}

void RemoveSoundPack(Keys& keys) {
  for (const std::string& key : std::exchange(keys, {})) {
    if (AppSoundBankRegistry* banks = AppMgrs::SoundBanks()) banks->RemoveCueSheetFile(FileName(key), TEMP);
  }
}

}  // namespace

SoundManager& SoundManager::Instance() {
  static SoundManager mute;
  return instance ? *instance : mute;
}

void SoundManager::Awake() { instance = this; }

// ---------------------------------------------------------------- cue sheets

void SoundManager::InitLoadSoundPack() {
  for (const char* file : GameConfig::Sound::builtinMediaFiles) LoadCueSheetBuiltIn(file);
}

Routine SoundManager::Furnish() {
  co_await Until([] { return AppMgrs::FileMgr().isReady; });
  InitAudioVolume();
  for (const auto& [name, type] : GameConfig::Sound::defaultSoundList) LoadCueSheetDefault(name, type);
}

void SoundManager::LoadCueSheetBuiltIn(const std::string& cueSheetName) {
  const std::string key = FileName(cueSheetName);
  AppSoundBankRegistry* banks = AppMgrs::SoundBanks();
  if (!banks || !key.ends_with(".acb") || Has(loadedDefaultSoundPackList, key)) return;
  if (!banks->AddBuiltInFile(UtilFile::LocalMediaCachePath() + cueSheetName, TEMP)) return;
  loadedDefaultSoundPackList.push_back(key);
}

void SoundManager::LoadCueSheetDefault(const std::string& cueSheetName, SoundType type) {
  LoadCueSheet(loadedDefaultSoundPackList, SheetKey(cueSheetName, type));
}
void SoundManager::LoadSoundPackDefault(const std::string& cueSheetName) {
  LoadSoundPack(loadedDefaultSoundPackList, cueSheetName + ".awb");
}
bool SoundManager::LoadCueSheetTemp(const std::string& cueSheetName, SoundType type) {
  return LoadCueSheet(loadedTempSoundPackList, SheetKey(cueSheetName, type));
}
bool SoundManager::LoadSoundPackTemp(const std::string& cueSheetName) {
  return LoadSoundPack(loadedTempSoundPackList, cueSheetName + ".awb");
}
void SoundManager::RemoveTempSoundPack() { RemoveSoundPack(loadedTempSoundPackList); }
void SoundManager::RemoveDefaultSoundPack() { RemoveSoundPack(loadedDefaultSoundPackList); }

// ---------------------------------------------------------------- volumes

void SoundManager::InitAudioVolume() {
  AppAudioManager* audio = AppMgrs::Audio();
  if (!audio) return;
  const PlayerSetting& options = PlayerSetting::Instance();
  audio->sourceBgm->SetVolumeBase(options.BgmVolume);
  audio->sourceSe->SetVolumeBase(options.SeVolume);
  audio->sourceVoice->SetVolumeBase(options.VoiceVolume);
  audio->sourceSubSe->SetVolumeBase(options.SeVolume);
  audio->sourceLoopSe->SetVolumeBase(options.SeVolume);
}

// ---------------------------------------------------------------- music

void SoundManager::PlayBgm(const std::string& cueName, bool loop) {
  AppAudioManager* audio = AppMgrs::Audio();
  if (!audio || (cueName == audio->sourceBgm->currentName && audio->sourceBgm->IsPlaying())) return;
  loop ? audio->PlayBgm(cueName) : audio->PlayLoopBgm(cueName, 0);
}

void SoundManager::StopBgm() {
  if (AppAudioManager* audio = AppMgrs::Audio()) audio->StopBgm();
}
void SoundManager::PauseBgm(bool isPause) {
  if (AppAudioManager* audio = AppMgrs::Audio()) audio->PauseBgm(isPause);
}
void SoundManager::FadeOutBgm(int mSec, Action callback) {
  if (AppAudioManager* audio = AppMgrs::Audio()) audio->FadeOutBgm(mSec, std::move(callback));
}

// ---------------------------------------------------------------- effects

void SoundManager::PlaySe(const std::string& cueName, bool loop) {
  if (cueName == GameConfig::Sound::Se::COMMON_001) return;  // the common sound is silent
  AppAudioManager* audio = AppMgrs::Audio();
  if (audio) loop ? audio->PlayLoopSe(cueName) : audio->PlaySe(cueName);
}

void SoundManager::PlayPieceSe(const std::string& cueName, bool loop) {
  StopSe();
  PlaySe(cueName, loop);
}

void SoundManager::StopSe(float fade) {
  if (AppAudioManager* audio = AppMgrs::Audio()) audio->StopSe(fade);
}
void SoundManager::StopLoopSe(float fade) {
  if (AppAudioManager* audio = AppMgrs::Audio()) audio->StopLoopSe(fade);
}
void SoundManager::PauseLoopSe(bool isPause) {
  if (AppAudioManager* audio = AppMgrs::Audio()) audio->PauseLoopSe(isPause);
}

void SoundManager::PlaySubSe(const std::string& cueName, Action callback) {
  if (AppAudioManager* audio = AppMgrs::Audio()) audio->PlaySubSe(cueName, std::move(callback));
}
void SoundManager::StopSubSe() {
  if (AppAudioManager* audio = AppMgrs::Audio()) audio->StopSubSe();
}
void SoundManager::PauseSubSe(bool isPause) {
  if (AppAudioManager* audio = AppMgrs::Audio()) audio->PauseSubSe(isPause);
}
bool SoundManager::IsPausedSubSe() const {
  const AppAudioManager* audio = AppMgrs::Audio();
  return audio && audio->sourceSubSe->source.IsPaused();
}

// ---------------------------------------------------------------- voices

void SoundManager::PlayVoice(const std::string& cueName, Action callback) {
  if (AppAudioManager* audio = AppMgrs::Audio()) audio->PlayVoice(cueName, std::move(callback));
}
void SoundManager::PlayNovelVoice(const std::string& cueName, Action callback) {
  StopVoice();
  PlayVoice(cueName, std::move(callback));
}
void SoundManager::StopVoice() {
  if (AppAudioManager* audio = AppMgrs::Audio()) audio->StopVoice();
}

}  // namespace Zeph
