#include "core/app_root_manager.h"

#include <utility>

#include "core/app_mgrs.h"
#include "core/memory.h"
#include "core/movie/movie_manager.h"
#include "core/settings/player_setting.h"
#include "core/sound/app_audio_manager.h"
#include "core/sound/app_sound_bank_registry.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "net/cache/file_manager.h"

namespace Zeph {
namespace {

const Kind<AppRootManager> kind("AppRootManager");

}  // namespace

void AppRootManager::Wire(Wires& w) { w(appAudioMgr, "sound")(appSoundBanks, "sound")(movieManager, "movies"); }

void AppRootManager::Awake() {
  if (instance) return node->Destroy();
  instance = this;
}

void AppRootManager::Start() { StartRoutine(AppMgrs::FileMgr().InitIE()); }

void AppRootManager::OnDestroy() {
  if (instance == this) PlayerSetting::Forget();
}

void AppRootManager::MemoryReset() {
  MemoryCleanCache();
  MemoryUnloadUnusedAssets();
  MemoryGCCollect();
}

void AppRootManager::LateUpdate() {
  // Cleared first: what a step asks for is the next frame's work.
  if (std::exchange(memoryCleanCache, false)) Memory::CleanCache();
  if (std::exchange(memoryUnloadUnusedAssets, false)) Memory::UnloadUnusedAssets();
  if (std::exchange(memoryGCCollect, false)) Memory::Collect();
}

}  // namespace Zeph
