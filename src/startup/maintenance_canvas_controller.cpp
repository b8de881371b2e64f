#include "startup/maintenance_canvas_controller.h"

#include "core/config/sound.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "game/game_manager.h"
#include "game/sound_manager.h"
#include "net/server_config.h"
#include "startup/title_canvas_controller.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/input/ui_click_extension.h"
#include "ui/input/ui_click_snatcher.h"
#include "ui/system/open_site.h"

namespace Zeph {
namespace {

const Kind<MaintenanceCanvasController> kind("MaintenanceCanvasController");

}  // namespace

void MaintenanceCanvasController::Wire(Wires& w) {
  w(goOfficialSiteButton, "goOfficialSiteButton")(goTwitterButton, "goTwitterButton")(playVoice, "playVoice");
  w(goHome, "goHome");
}

void MaintenanceCanvasController::OnFastStart() { GameManager::Instance()->isInitializeStart = false; }

void MaintenanceCanvasController::OnStart() {
  DecidePlayVoice();
  OnTap(*goOfficialSiteButton, *this, [] { OpenSite(ServerConfig::OFFICIAL_SITE); });
  OnTap(*goTwitterButton, *this, [] { OpenSite(ServerConfig::TWITTER_SITE); });
  OnTap(*playVoice, *this, [this] { Tap(); });
  OnTap(*goHome, *this, [this] { GoTo<TitleCanvasController>(); });
  for (const auto& link : {goOfficialSiteButton, goTwitterButton}) {
    if (auto* guard = link->node->Get<UIClickSnatcher>()) guard->isPlaySe = false;
  }
}

void MaintenanceCanvasController::DecidePlayVoice() {
  voiceName = GameConfig::Sound::Voice::MAINTENANCE_CALL;
  SoundManager::Instance().PlayVoice(voiceName);
}

void MaintenanceCanvasController::Tap() {
  if (voiceName.empty()) return;
  SoundManager::Instance().StopVoice();
  SoundManager::Instance().PlayVoice(voiceName);
}

void MaintenanceCanvasController::OnClickBackKey() { CommonDialog::AppEndOnClickBackKey(); }

void MaintenanceCanvasController::DestroyPage() { SoundManager::Instance().RemoveTempSoundPack(); }

}  // namespace Zeph
