#include "data/master_data_pack.h"

#include "core/game_manager.h"

namespace Zeph {

void MasterDataPack::GetMasterData(const std::function<void(std::any)>& success, const Action&) const { success({}); }

Routine MasterDataPack::LoadLocalMasterAndroid() {
  GameManager::Instance()->isMasterLoadComplete = true;
  co_return;
}

}  // namespace Zeph
