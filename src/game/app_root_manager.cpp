/*
 * Keeps one manager object alive and starts the file cache with it; the cache's routine is given
 * InitAudio, which sets up the sound banks and then the sound pack. Requests to free memory only
 * set flags, which LateUpdate reads and clears.
 */
#include "game/app_root_manager.h"

#include <utility>

#include "core/memory.h"
#include "core/settings/player_setting.h"
#include "core/sound/app_audio_manager.h"
#include "core/sound/app_sound_bank_registry.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "game/app_mgrs.h"
#include "game/movie_manager.h"
#include "game/sound_manager.h"
#include "net/cache/file_manager.h"
#include "net/cache/util_file.h"

namespace Zeph {
namespace {

const Kind<AppRootManager> kind("AppRootManager");

void InitAudio() {
  AppSoundBankRegistry* banks = AppMgrs::SoundBanks();
  if (!banks) return;
  banks->Initialize(UtilFile::LocalCachePath() + GameConfig::Sound::builtinMediaFiles.front());
  SoundManager::Instance().InitLoadSoundPack();
}

}  // namespace

void AppRootManager::Wire(Wires& w) { w(appAudioMgr, "sound")(appSoundBanks, "sound")(movieManager, "movies"); }

void AppRootManager::Awake() {
  // A second object removes itself before it can take the first one's place or the file cache's.
  if (instance) return node->Destroy();
  instance = this;
  UtilFile::LiveOn(*node);
}

void AppRootManager::Start() { PrepareMedia(); }

void AppRootManager::PrepareMedia() { StartRoutine(AppMgrs::FileMgr().InitIE(InitAudio)); }

void AppRootManager::OnDestroy() {
  // A duplicate that removed itself ends here too, and must not drop the settings while the first
  // one lives.
  if (instance == this) PlayerSetting::Forget();
}

void AppRootManager::MemoryReset() {
  MemoryCleanCache();
  MemoryUnloadUnusedAssets();
  MemoryGCCollect();
}

void AppRootManager::LateUpdate() {
  AppMgrs::FileMgr().MendMedia();
  // Cleared first: what a step asks for is the next frame's work.
  if (std::exchange(memoryCleanCache, false)) Memory::CleanCache();
  if (std::exchange(memoryUnloadUnusedAssets, false)) Memory::UnloadUnusedAssets();
  if (std::exchange(memoryGCCollect, false)) Memory::Collect();
}

}  // namespace Zeph
