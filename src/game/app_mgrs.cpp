/*
 * Finds the shared managers through the one AppRootManager, with a null pointer where that is
 * absent; the file manager alone doesn't depend on it.
 */
#include "game/app_mgrs.h"

#include "game/app_root_manager.h"
#include "net/cache/file_manager.h"

namespace Zeph::AppMgrs {

AppRootManager* App() { return AppRootManager::Instance(); }
AppAudioManager* Audio() { return App() ? App()->appAudioMgr.Get() : nullptr; }
AppSoundBankRegistry* SoundBanks() { return App() ? App()->appSoundBanks.Get() : nullptr; }
MovieManager* Movie() { return App() ? App()->movieManager.Get() : nullptr; }

FileManager& FileMgr() { return FileManager::Instance(); }

}  // namespace Zeph::AppMgrs
