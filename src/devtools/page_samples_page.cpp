/*
 * Fills a page with rows that lead straight to places and states of the game: menu entries, a
 * partner's card, the guides at home, steps of the tutorial, an asset bundle and the shop samples.
 * The guides start a routine that waits for the home page while this page goes there. The tutorial
 * rows share InTutorial, which sees to a player in the tutorial before it runs the wanted step.
 */
#include "devtools/page_samples_page.h"

#include "data/user_info.h"
#include "devtools/guide_samples.h"
#include "devtools/shop_samples.h"
#include "engine/app.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "game/app_connect.h"
#include "game/game_manager.h"
#include "home/home_canvas_controller.h"
#include "localserver/local_api.h"
#include "menu/menu_canvas_controller.h"
#include "partner/char_detail_canvas_controller.h"
#include "startup/title_canvas_controller.h"
#include "startup/tutorial_step_controller.h"
#include "ui/dialogs/common_dialog.h"

namespace Zeph {
namespace {

const Kind<PageSamplesPage> kind("PageSamplesPage");

/// Into the tutorial. Who has it behind him makes room for a new player.
Action InTutorial(void (*go)(TutorialStepController&)) {
  // The steps are chained by callbacks: UserInit answers, ReadPlayer reads, and then go runs.
  // Since go is a plain function pointer, the lambdas passed in must not capture anything.
  const Action begin = [go] {
    const Action read = [go] { go(TutorialStepController::Instance()); };
    AppConnect::UserInit([read](const Answer&) { TutorialStepController::ReadPlayer(read); }, {});
  };
  return [begin] {
    // Whoever is still in the tutorial goes on without a question. For others the record is
    // erased, hence the confirmation.
    if (GameManager::Instance()->userInfo->IsTutorial()) return begin();
    CommonDialog::ConfirmDialog("はじめから", "いまの人の記録を消して、\n新しい人になりますか？", [begin] {
      // The old record and the remembered player go before begin, which calls UserInit for the new
      // one.
      LocalAPI::UserReset();
      TitleCanvasController::ForgetPlayer();
      begin();
    });
  };
}

/// Begins as soon as the player stands there.
Routine GuideAtHome(GameConfig::Navigation::Group group) {
  // Looked up anew at each check, since the home page does not exist yet when the routine begins.
  const auto home = [] { return App::Get().scenes.FindFirst<Home::HomeCanvasController>(); };
  // The test for null comes first. A usable back key is the sign that the page is ready for the
  // guide.
  co_await Until([home] { return home() && home()->IsUsableBackKey(); });
  home()->TutorialNavigation(group);
}

}  // namespace

void PageSamplesPage::OnStart() {
  AddRow("メニューのほかの項目", [this] {
    GoTo<MenuScene::MenuCanvasController>(
        {{.name = "公式アカウント", .nextSceneName = "OfficalAccount", .iconPath = "010"},
         {.name = "ストーリーボイスの削除", .nextSceneName = "voice_delete", .iconPath = "005"}});
  });
  AddRow("物語から来た人のカード",
         [this] { GoTo<Partner::CharDetailCanvasController>({.returnData = {}, .prevScene = "Partner"}); });
  // Done while the rows are being built, before a guide can be tapped.
  FillGuideTables();
  const auto guide = [this](GameConfig::Navigation::Group group) {
    // Run by the GameManager and not by this page, which the next line leaves. It is started first
    // and waits through the change of page.
    GameManager::Instance()->StartRoutine(GuideAtHome(group));
    GoTo<Home::HomeCanvasController>();
  };
  AddRow("ホームの案内：みんな", [guide] { guide(GameConfig::Navigation::Group::HOME); });
  AddRow("ホームの案内：つづき", [guide] { guide(GameConfig::Navigation::Group::BEGINNER_HOME); });
  AddRow("はじめての夜：名前", InTutorial([](TutorialStepController& tutorial) { tutorial.TutorialName(); }));
  AddRow("はじめての夜：パートナー",
         InTutorial([](TutorialStepController& tutorial) { tutorial.TutorialQuest(); }));
  AddRow("はじめての夜：その人の第一話", InTutorial([](TutorialStepController& tutorial) {
           tutorial.Begin(TutorialStepController::Step::MEMBER_SELECT_NOVEL);
         }));
  AddRow("はじめての夜：とばす", InTutorial([](TutorialStepController& tutorial) {
           tutorial.TutorialEnd([] { GameManager::Instance()->GoHome(); }, true);
         }));
  // Placed under this page's own node, so it appears here without a change of page.
  AddRow("衣装の束をひとつ", [this] { App::Get().templates.Instantiate("devtools/AssetBundleTest", node); });
  AddShopPages(*this);
}

}  // namespace Zeph
