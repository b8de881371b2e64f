#include "startup/init_splash_canvas_controller.h"

#include <filesystem>

#include "core/config/game_config.h"
#include "core/settings/util_player_prefs.h"
#include "engine/app.h"
#include "engine/scene/graphic.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "game/game_manager.h"
#include "game/movie_manager.h"
#include "game/sound_manager.h"
#include "startup/init_opening_canvas_controller.h"
#include "startup/title_canvas_controller.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph {
namespace {

const Kind<InitSplashCanvasController> kind("InitSplashCanvasController");

}  // namespace

void InitSplashCanvasController::Wire(Wires& w) {
  w(imglogoGroup, "imglogoGroup")(goTitleButton, "goTitleButton")(backGround, "backGround");
}

bool InitSplashCanvasController::isFirstTimeStart() {
  return UtilPlayerPrefs::GetInt(GameConfig::PlayerPrefs::IS_TITLE) != 1;
}

void InitSplashCanvasController::OnFastStart() { GameManager::Instance()->isInitializeStart = false; }

void InitSplashCanvasController::OnStart() {
  backGround->SetColor(White);
  if (isFirstTimeStart()) {
    goTitleButton->node->SetActive(false);
  } else {
    OnTap(*goTitleButton, *this, [this] { OnClickGoTitle(); });
  }
  appearing = App::Get().tweens.Value(*this, 0, 1, time, [this](float alpha) { imglogoGroup->SetAlpha(alpha); });
  appearing.OnEnd([this] { OnComplete(); });
  SoundManager::Instance().InitAudioVolume();
}

void InitSplashCanvasController::OnComplete() { StartRoutine(DisplayScene()); }

Routine InitSplashCanvasController::DisplayScene() {
  co_await Seconds(time);
  co_await Until([] {
    const DialogManager* dialogs = DialogManager::Instance();
    return !dialogs->IsShow() && !dialogs->IsNavigationModalDismissed();
  });
  OnClickYes();
}

void InitSplashCanvasController::OnClickYes() {
  std::error_code unreadable;
  const bool hasMovie =
      std::filesystem::exists(MovieManager::UsmFilePath(InitOpeningCanvasController::MOVIE), unreadable);
  !isFirstTimeStart() && hasMovie ? GoTo<InitOpeningCanvasController>() : OnClickGoTitle();
}

void InitSplashCanvasController::OnClickGoTitle() { GoTo<TitleCanvasController>(); }

void InitSplashCanvasController::OnClickBackKey() { CommonDialog::AppEndOnClickBackKey(); }

}  // namespace Zeph
