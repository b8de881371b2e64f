#include "net/net_work_controller.h"

#include "core/game_manager.h"
#include "engine/scene/template.h"

namespace Zeph {
namespace {

const Kind<NetWorkController> kind("NetWorkController");

}  // namespace

void NetWorkController::Clear() {
  isPaused = false;
  GameManager::Instance()->DovEdaLoadingEnd();
}

void NetWorkController::Exit(const std::string& pageName) {
  Clear();
  GameManager::Instance()->ChangeScene(pageName);
}

}  // namespace Zeph
