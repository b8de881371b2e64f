/*
 * Chains the start of the game library: each step begins in the callback of the one before, from
 * the device change over the keyword filter to the server data.
 */
#include "unplayed/net/game_lib_start.h"

#include "game/game_manager.h"
#include "net/game_lib_data.h"

namespace Zeph::GameLibStart {
namespace {

void GameLibComplete(const Action& ready) {
  GameManager::Instance()->GetServerData([ready] {
    // Set before `ready` runs, which may then rely on it.
    GameManager::Instance()->isInitialize = true;
    Run(ready);
  });
}

void GameLibKeywordFilter(const Action& ready) {
  GameManager::Instance()->gameLibData->KeywordFilter([ready] { GameLibComplete(ready); });
}

}  // namespace

void DeviceChanged(const Action& ready) {
  GameManager::Instance()->gameLibData->DeviceChanged([ready] { GameLibKeywordFilter(ready); });
}

}  // namespace Zeph::GameLibStart
