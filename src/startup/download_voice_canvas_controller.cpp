/*
 * Asks about the voices once the page has faded in, and ends at the menu on either answer. A yes
 * starts FetchVoices, which lists what the device lacks, says so if that is nothing, and otherwise
 * shows the bar and waits for the files. AskForAllVoices keeps no state of the page, so other
 * pages can use it with their own actions.
 */
#include "startup/download_voice_canvas_controller.h"

#include <utility>

#include "core/config/download.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "menu/menu_canvas_controller.h"
#include "startup/fetch_missing.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/simple_dialog.h"
#include "ui/widgets/progress_controller.h"

namespace Zeph {
namespace {

const Kind<DownloadVoiceCanvasController> kind("DownloadVoiceCanvasController");

using namespace GameConfig::DownloadData;

}  // namespace

void DownloadVoiceCanvasController::Wire(Wires& w) { w(progressController, "progressController"); }

void DownloadVoiceCanvasController::OnFadeComplete() {
  const Ref<DownloadVoiceCanvasController> page(*this);
  AskForAllVoices(
      "はい", [page] { page->StartRoutine(page->FetchVoices()); },  //
      "いいえ", [page] { page->GoTo<MenuScene::MenuCanvasController>(); });
}

Routine DownloadVoiceCanvasController::FetchVoices() {
  auto missing =
      ResourceDataPack::CreateDownLoadList({}, GetBitNum({Point::NOVEL_OPTION}), Access::LoaderType::DOWN_LOAD);
  // With no files the bar stays hidden, and the menu follows when the player confirms the message.
  if (missing.files.empty()) {
    CommonDialog::OkOnly("", "全てのボイスデータを\nダウンロード済みです",
                         [page = Ref(this)] { page->GoTo<MenuScene::MenuCanvasController>(); });
    co_return;
  }
  progressController->node->SetActive(true);
  // The menu has to wait for this: the bar belongs to the page that GoTo leaves.
  co_await FetchMissing(std::move(missing), progressController);
  GoTo<MenuScene::MenuCanvasController>();
}

void AskForAllVoices(const char* yes, Action onYes, const char* no, Action onNo) {
  // Wraps an action so that the question is dismissed before it runs. The other order could close
  // a dialog that the action itself opens, such as the message in FetchVoices that nothing is
  // missing.
  const auto closeAnd = [](Action action) {
    return [action = std::move(action)] {
      DialogManager::Instance()->Dismiss();
      action();
    };
  };
  DialogManager* dialogs = DialogManager::Instance();
  dialogs->Show(dialogs->CreateBasicDialog(
      "一括ダウンロード確認",
      "ストーリーのボイスデータを\nダウンロードしますか？\n\n<color=#EA1515FF>※ボイスデータのダウンロードは\n"
      "時間がかかることがあります\n※ボイスデータはいつでも\nダウンロードすることができます</color>",
      yes, closeAnd(std::move(onYes)), no, closeAnd(std::move(onNo))));
}

}  // namespace Zeph
