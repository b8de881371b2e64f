#include "data/user_info.h"

#include "core/game_manager.h"
#include "data/user_data_pack.h"

namespace Zeph {

const User_Status* UserInfo::UserStatus() const {
  const GameManager* game = GameManager::Instance();
  return game && !game->user->user_status.empty() ? &game->user->user_status.front() : nullptr;
}

bool UserInfo::IsTutorial() const {
  const User_Status* status = UserStatus();
  return !status || status->finish_flg == 0;
}

}  // namespace Zeph
