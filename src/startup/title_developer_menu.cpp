/*
 * Connects the buttons of the title page's developer panel to actions that wipe stored data or
 * fetch tables and resources anew. Both download buttons get handlers of their own; the others
 * below the panel are told apart by the name of their node, which is looked up in one table of
 * actions. Several entries go back to the page's ordinary methods, so menu and page share that
 * behaviour. The resource download is a routine: it waits for the list, lets a worker thread take
 * it in, then requests the files.
 */
#include <map>
#include <memory>

#include "core/message_config.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/scene/node.h"
#include "engine/widgets/button.h"
#include "game/app_root_manager.h"
#include "game/game_manager.h"
#include "localserver/local_api.h"
#include "net/cache/resource_data_pack.h"
#include "net/cache/util_file.h"
#include "net/connect_container.h"
#include "net/game_lib_data.h"
#include "scenario/state/novel_save.h"
#include "startup/game_start.h"
#include "startup/maintenance_canvas_controller.h"
#include "startup/title_canvas_controller.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/simple_dialog.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph {
namespace {

void ClearPackCache() {
  // The folder's name is appended without a separator, so the cache path has to end with one.
  UtilFile::DirDelete(UtilFile::LocalCachePath() + "mwtemp/");
  DialogManager* dialogs = DialogManager::Instance();
  dialogs->Show(dialogs->CreateBasicDialog("再起動確認", "データを削除しました。\n再起動してください。",
                                           MessageConfig::BUTTON_APP_END, [dialogs] {
                                             dialogs->DismissAll();
                                             App::Get().Quit();
                                           }));
}

}  // namespace

void TitleCanvasController::BindDeveloperButtons() {
  debugMenuPanel->SetActive(IsDeveloping());
  OnTap(*btnMasterDownload, *this, [this] {
    // Set before CreateMaster, so that it already holds when the tables are requested.
    GameManager::Instance()->isMasterDownload = true;
    CreateMaster();
  });
  OnTap(*btnResourceDownload, *this, [this] { StartRoutine(IEGetResourceData()); });
  for (Button* button : debugMenuPanel->GetBelow<Button>(true)) {
    // These two were bound above; without this test the loop would bind them to the lookup by name
    // as well.
    if (button == btnMasterDownload || button == btnResourceDownload) continue;
    OnTap(*button, *this, [this, name = button->node->name] { DbgClickButton(name); });
  }
}

void TitleCanvasController::DbgClickButton(std::string_view btnName) {
  using Act = void (*)(TitleCanvasController&);
  // Built once and shared by all title pages, which is why the page comes in as an argument: a
  // lambda that captured something wouldn't convert to the plain function pointer Act.
  static const std::map<std::string_view, Act> actions = {
      {"OpenDebugMenu", [](auto& page) { page.objDbgMenu->SetActive(true); }},
      {"CloseDebugMenu", [](auto& page) { page.objDbgMenu->SetActive(false); }},
      {"GameLib",
       [](auto& page) {
         // DBReset stands last because it leads away to a new title page.
         GameManager::Instance()->gameLibData->ResetAuthorization();
         page.OnGameLibInitialize();
         NovelSave::Instance().DeleteData(false, "");
         page.DBReset();
       }},
      {"DBReset", [](auto& page) { page.DBReset(); }},
      {"CacheClear", [](auto& page) { page.OpenCheckCacheClearModal(); }},
      {"PackCacheClear", [](auto&) { ClearPackCache(); }},
      {"BundleClear", [](auto&) { UtilFile::DirDelete(UtilFile::LocalCachePath() + "asset_bundle"); }},
      {"StillClear", [](auto&) { UtilFile::DirDelete(UtilFile::LocalCachePath() + "image/still"); }},
      {"VoiceDataDownload", [](auto& page) { page.OpenCheckAllVoiceDownloadModal(); }},
      {"Contact", [](auto& page) { page.ClickButton("Contact"); }},
      {"GoTwitter", [](auto& page) { page.ClickButton("GoTwitter"); }},
      {"OpenMaintenancePanel", [](TitleCanvasController& page) { page.GoTo<MaintenanceCanvasController>(); }},
  };
  if (const auto found = actions.find(btnName); found != actions.end()) found->second(*this);
}

/// Begins with a new player: forgets the present one, then opens a new title, which reads the data that ship.
void TitleCanvasController::DBReset() {
  LocalAPI::UserReset();
  GoTo<TitleCanvasController>();
}

// ---------------------------------------------------------------- tables and resources anew

void TitleCanvasController::CreateMaster() {
  const auto create = [](const std::any&) {
    LogInfo("CreateJsonMaster");
    Master().CreateJsonMasterData();
    AppRootManager::Instance()->MemoryGCCollect();
  };
  GameManager::Instance()->GetMasterData(create, {});
}

Routine TitleCanvasController::IEGetResourceData() {
  struct Work {
    bool isAnswered = false;
    std::shared_ptr<const ThreadManager::Job> job;
  };
  // Shared by the callback and the routine, so that it lives until both have let go of it.
  const auto work = std::make_shared<Work>();
  // The answer may come after the page is gone; the callback tests this reference before it
  // touches the page's thread manager.
  const Ref<TitleCanvasController> page = *this;
  Cache::resource().DownloadResourcesList([page, work](std::string text) {
    if (!page) return;
    // Set before the test for an empty text: with an empty answer there is no job, the wait below
    // ends, and the files of the present list are requested.
    work->isAnswered = true;
    if (text.empty()) return;  // there is no newer list, and the one that there is stays
    Cache::resource().ResetBinary();
    work->job =
        page->threadManager.RequestWork(ResourceDataPack::ThreadWorkUpdateDB, {{"txtObj", std::move(text)}});
  });
  const auto isDone = [work] { return work->isAnswered && (!work->job || work->job->IsEnd); };
  while (!isDone()) co_await Seconds(0.2);
  // After a failed update the list can't be relied on, so no file is requested.
  if (work->job && work->job->IsError) {
    LogError("スレッドエラーだよ");
    co_return;
  }
  GameManager& game = *GameManager::Instance();
  const auto records = Cache::resource().md5DB();
  for (const auto& [name, record] : *records) {
    if (record.front_remove_flg != 0) continue;
    ConnectContainer request(name);
    request.isCache = request.isCacheOnly = request.isCrypt = true;
    // This may run long after the routine has ended, so it refers to the GameManager itself and to
    // nothing local.
    request.successCallBack = [&game](const Answer&) { LogInfo("残数:" + std::to_string(game.RequestCount())); };
    game.DownloadRequest(std::move(request), Access::Download::FILE);
  }
  // The routine doesn't wait for the files: it ends one frame after requesting them.
  co_await NextFrame();
}

}  // namespace Zeph
