/*
 * Builds the shared dialogs from a few helpers. The functions put a button's action together with
 * Steps, such as a way of closing followed by the caller's action, and hand it to Tell or Ask,
 * which show the dialog now, or to TellAnywhere, which queues it with ShowInTurn. Notices that
 * leave only the title are also kept in waysToTitle, so that GoTitle can settle them together. The
 * order of the steps matters: closing comes before whatever may show another dialog.
 */
#include "ui/dialogs/common_dialog.h"

#include <utility>
#include <vector>

#include "core/app_store_opener.h"
#include "core/config/game_config.h"
#include "core/message_config.h"
#include "engine/app.h"
#include "game/game_manager.h"
#include "net/net_work_controller.h"
#include "net/server_config.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/effect_modal.h"
#include "ui/dialogs/simple_dialog.h"
#include "ui/dialogs/web_view_modal_controller.h"
#include "ui/system/base_content_page.h"

namespace Zeph::CommonDialog {
namespace {

using namespace MessageConfig;

void Close() { DialogManager::Instance()->Dismiss(); }
// Unlike Close, this doesn't bring back the dialog below.
void CloseAlone() { DialogManager::Instance()->Dismiss(false, false, {}); }
void CloseAll() { DialogManager::Instance()->DismissAll(); }
// For the ways out that give up the pending request instead of retrying it.
void CancelRequest() { GameManager::Instance()->GetNetWorkController()->Cancel(); }

/// Notices after which only the title is left.
std::vector<Ref<SimpleDialog>> waysToTitle;

/// One of them is enough: the others go with the page that is left.
void GoTitle() {
  // The list is emptied before the loop, so notices added later start a new one. When two failures
  // have queued two notices, a tap on the first ties both to the current page, and IsPast is true
  // for them once that page is leaving. Notices that are already destroyed are skipped.
  for (const auto& notice : std::exchange(waysToTitle, {})) {
    if (notice) notice->meantFor = DialogManager::Instance()->CurrentContentPage();
  }
  GameManager::Instance()->GoTitle();
}

/// One after the other; those that nobody gave are skipped.
Action Steps(std::vector<Action> steps) {
  // The returned action owns the steps, so it can run long after the function that built it has
  // returned.
  return [steps = std::move(steps)] {
    for (const Action& step : steps) Run(step);
  };
}

void Tell(const std::string& title, const std::string& text, const char* button, Action action) {
  DialogManager& dialogs = *DialogManager::Instance();
  dialogs.Show(dialogs.CreateBasicDialog(title, text, button, std::move(action)));
}

/// What ends the evening on whatever page is there.
Ref<SimpleDialog> TellAnywhere(const std::string& title, const std::string& text, const char* button,
                               Action action) {
  DialogManager& dialogs = *DialogManager::Instance();
  // May be empty, which is why GoTitle checks each entry before it uses it.
  const auto notice = dialogs.CreateBasicDialog(title, text, button, std::move(action));
  dialogs.ShowInTurn(notice);
  return notice;
}

void Ask(const std::string& title, const std::string& text, const char* yes, Action onYes, const char* no,
         Action onNo) {
  DialogManager& dialogs = *DialogManager::Instance();
  dialogs.Show(dialogs.CreateBasicDialog(title, text, yes, std::move(onYes), no, std::move(onNo)));
}

}  // namespace

// The dialog closes first, so the callback is free to show the next one.
void OkOnly(const std::string& title, const std::string& text, Action callBack) {
  Tell(title, text, BUTTON_OK, Steps({Close, callBack}));
}

void Closed(const std::string& title, const std::string& text) {
  DialogManager& dialogs = *DialogManager::Instance();
  // Checked here because the seal is set on the result before it is shown.
  if (const auto dialog = dialogs.CreateBasicDialog(title, text, BUTTON_OK, Close)) {
    dialogs.Show(dialog->SetSeal("lock"));
  }
}

void OkOnlyDialog(const std::string& title, const std::string& text, Action callBack) {
  Tell(title, text, BUTTON_OK, Steps({CloseAlone, callBack}));
}

void ConfirmDialog(const std::string& title, const std::string& text, Action positiveCallback,
                   Action negativeCallback) {
  Ask(title, text, "はい", Steps({CloseAlone, positiveCallback}), "いいえ", Steps({CloseAlone, negativeCallback}));
}

void TitleConfirmDialog(const std::string& title, const std::string& text, Action retry) {
  // Changes the scene directly and not through GoTitle, so the notices in waysToTitle stay as they
  // are.
  const Action toTitle = [] { GameManager::Instance()->ChangeScene("Title"); };
  // The request is cancelled before the scene changes; the other button keeps it and leaves the
  // retry to the caller.
  Ask(title, text, "タイトル", Steps({CloseAlone, CancelRequest, toTitle}), BUTTON_RETRY,
      Steps({CloseAlone, retry}));
}

void TitleOnly(const std::string& title, const std::string& text, Action callBack) {
  // The callback runs before GoTitle, while the page is still there.
  waysToTitle.push_back(TellAnywhere(title, text, BUTTON_OK, Steps({Close, callBack, GoTitle})));
}

void AppEndOnly(const std::string& title, const std::string& text, Action callBack) {
  // Differs from TitleOnly in closing every dialog rather than its own, and in the words on the
  // button.
  waysToTitle.push_back(TellAnywhere(title, text, BUTTON_GO_TO_TITLE, Steps({CloseAll, callBack, GoTitle})));
}

void SystemError(Action callBack) {
  TitleOnly(NETWORK_ERROR_TITLE + std::string("(FC8000)"), "データの取得に失敗しました\nタイトルへ戻ります",
            std::move(callBack));
}

void GoTitleOnClickBackKey() {
  // Yes clears all dialogs before it leaves; no closes just this one and brings back what was
  // below.
  Ask("", GO_TO_TITLE_CONFIRMATION, "はい", Steps({CloseAll, GoTitle}), "いいえ", Close);
}

void AppEndOnClickBackKey() {
  Ask("", APP_END_CONFIRMATION, "はい", Steps({CloseAll, [] { App::Get().Quit(); }}), "いいえ", Close);
}

// The action goes in as it is, without Steps, so no closing step runs before it.
void OutOfTerm(Action callBack) { Tell(OUT_OF_TIME_TITLE, OUT_OF_TIME_MESSAGE, BUTTON_OK, std::move(callBack)); }

void NGWord(Action callBack) { OkOnly(NG_WORD_TITLE, NG_WORD_MESSAGE, std::move(callBack)); }

void ItemMax(const std::string& itemName) {
  OkOnly("所持数上限", "所持している" + itemName + "が上限のため\n" + itemName + "を受け取れませんでした");
}

// The modal gets its contents before it is shown; WebPage does it the other way round.
void CreateEffectModal(const std::string& title, const std::string& msg, SpriteRef itemImage, Action callback) {
  DialogManager& dialogs = *DialogManager::Instance();
  const auto modal = dialogs.CreateCustomDialog<EffectModal>("Dialog/Partner/EffectModal");
  // Without the modal nothing is shown, and the callback doesn't run either.
  if (!modal) return;
  modal->Init(title, msg, std::move(itemImage), std::move(callback));
  dialogs.Show(modal);
}

void WebPage(const char* url, const char* title) {
  DialogManager& dialogs = *DialogManager::Instance();
  const auto modal = dialogs.CreateCustomDialog<WebViewModalController>("Dialog/Shop/WebViewModal");
  if (!modal) return;
  // Shown first and given its address afterwards, so Initialize works on a modal that is already
  // on its way in.
  dialogs.Show(modal);
  modal->Initialize(url, title);
}

void SpecificCommercialTransaction() {
  WebPage(ServerConfig::SPECIFIC_COMMERCIAL_TRANSACTION, "特定商取引法/\n資金決済法に基づく表示");
}

// ---------------------------------------------------------------- requests

void NetworkConnectError() { NetworkConnectError(NETWORK_ERROR_TEXT, {}, {}); }

// The shorter forms only fill in defaults: the one without arguments adds the text, this one the
// title, and the last one builds the dialog.
void NetworkConnectError(const std::string& msg, Action successCallBack, Action fieldCallBack) {
  NetworkConnectError(NETWORK_ERROR_TITLE, msg, std::move(successCallBack), std::move(fieldCallBack));
}

/// Going to the title closes every dialog, this one too.
void NetworkConnectError(const std::string& title, const std::string& msg, Action successCallBack,
                         Action fieldCallBack) {
  // On a retry the loading display is back before the request starts again, and the caller's
  // callback runs between the two.
  const Action showLoading = [] { GameManager::Instance()->ShowLoadingAgain(); };
  const Action retry = [] { GameManager::Instance()->GetNetWorkController()->RetryStart(); };
  // On the way to the title the hidden loading display is dropped, since no retry will need it.
  const Action forgetLoading = [] { GameManager::Instance()->ForgetHiddenLoading(); };
  DialogManager& dialogs = *DialogManager::Instance();
  dialogs.ShowInTurn(dialogs.CreateBasicDialog(title, msg,  //
                                               BUTTON_RETRY,
                                               Steps({CloseAlone, showLoading, successCallBack, retry}),
                                               BUTTON_GO_TO_TITLE, Steps({forgetLoading, fieldCallBack, GoTitle})));
}

void VersionUpModal() {
  // Closes everything and cancels the request before the store opens.
  TellAnywhere("", "新しいバージョンがあります\nアップデートをお願いします", BUTTON_OK,
               Steps({CloseAll, CancelRequest, AppStoreOpener::OpenStore}));
}

bool DownloadAlert(int, uint64_t size, Action alertCallback, Action callback) {
  // A size equal to the limit still passes without a question. On false neither callback has run,
  // and the caller has to start the download itself.
  if (size <= GameConfig::ALERT_LIMIT_FILE_SIZE) return false;
  Run(alertCallback);
  DialogManager& dialogs = *DialogManager::Instance();
  // Whole-number division rounds down: 52'000'000 bytes are shown as 50.
  const std::string text = "これより" + std::to_string(size / 1'024'000) +
                           "Mbの\nデータダウンロードを行います\n必要に応じてWi-Fi環境での\n通信をおすすめします\n\n"
                           "ダウンロードを開始して\nよろしいですか？";
  const auto dialog = dialogs.CreateBasicDialog(LARGE_CAPACITY_TRANSMISSION_TITLE, text);
  if (dialog) dialogs.Show(dialog->SetSize(DialogSize::R)->SetPositiveBtn(BUTTON_OK, std::move(callback)));
  return true;
}

void QuestMaxStaminaOverModal(Action callbackOk) {
  // All dialogs are closed before the callback, so it starts from the bare page.
  Tell("", "現在の最大体力では挑戦できません\n最大体力を上げるために\nランクアップをしてください", BUTTON_OK,
       Steps({CloseAll, std::move(callbackOk)}));
}

}  // namespace Zeph::CommonDialog
