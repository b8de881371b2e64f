/*
 * Shows the menu as a list of entries and sends each tap where its entry points: to an address
 * outside, to another page, or to a dialog that asks first. The entries are the built-in ones
 * unless the page's arguments bring others. A review version filters the list just before it is
 * drawn, and Follow then decides by the entry's URL and page name.
 */
#include "menu/menu_canvas_controller.h"

#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "game/game_manager.h"
#include "home/home_canvas_controller.h"
#include "menu/menu_dialog.h"
#include "menu/offical_account_canvas_controller.h"
#include "menu/steady_touch.h"
#include "net/cache/util_file.h"
#include "net/server_config.h"
#include "startup/title_canvas_controller.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/simple_dialog.h"
#include "ui/lists/scroll_list_controller.h"
#include "ui/system/open_site.h"

namespace Zeph::MenuScene {
namespace {

const Kind<MenuCanvasController> kind("MenuCanvasController");

/// Pages that a store's reviewer doesn't see.
bool IsHiddenInReview(const std::string& page) {
  // The built-in list only has "Help" of these; the others matter when entries come as arguments.
  return page == "Help" || page == "MigrationConfigurationTop" || page == "OfficalAccount";
}

std::vector<MenuButtonData> CreateMenuAccountDataList() {
  return {
      {.name = "公式Twitterアカウント", .iconPath = "010", .URL = ServerConfig::TWITTER_SITE, .isPlaySe = false},
      {.name = "公式LINEアカウント", .iconPath = "011", .URL = ServerConfig::LINE_SITE, .isPlaySe = false},
      {.name = "公式サイト", .iconPath = "012", .URL = ServerConfig::OFFICIAL_SITE, .isPlaySe = false}};
}

// A deletion that fails is reported through the job's IsError, not by an exception.
void DeleteVoiceCache(ThreadManager::Job& job) { job.IsError = !UtilFile::DeleteCacheFolder("sound/voice"); }

}  // namespace

void GoHomeFromFirstPage(BaseContentPage& page) {
  const std::string before = page.GetPrevPageName();
  // With no page before this one, or only Home, the button leads home; otherwise the page's own
  // way back stays. The callback is a member of the page it refers to.
  if (before.empty() || before == "Home") page.onPrevClick = [&page] { page.GoTo<Home::HomeCanvasController>(); };
}

MenuCanvasController::MenuCanvasController()
    : buttonDatas{{.name = "主人公名設定", .nextSceneName = "PlayerInfo", .iconPath = "002"},
                  {.name = "ヘルプ", .nextSceneName = "Help", .iconPath = "003"},
                  {.name = "オプション", .nextSceneName = "Option", .iconPath = "005"},
                  {.name = "タイトルへ戻る", .nextSceneName = "Title", .iconPath = "008"}},
      accountButtonDatas(CreateMenuAccountDataList()) {}

void MenuCanvasController::Wire(Wires& w) { w(scrollController, "scrollController"); }

void MenuCanvasController::OnAwake() { SteadyTouch(*this); }

void MenuCanvasController::OnLoadComplete() {
  GoHomeFromFirstPage(*this);
  // Whoever comes back from a page may bring something of that page's.
  if (const auto* given = FindArgs<Args>(); given && !given->empty()) buttonDatas = *given;
  SetDataList();
}

void MenuCanvasController::SetDataList() {
  // A copy, so the filter takes nothing out of buttonDatas itself.
  std::vector<MenuButtonData> rows = buttonDatas;
  if (GameManager::Instance()->CheckReviewVersion()) {
    std::erase_if(rows, [](const MenuButtonData& entry) { return IsHiddenInReview(entry.nextSceneName); });
  }
  scrollController->SetDataList(rows, DrawMenuRow).OnTap(*this, [this](const MenuButtonData& entry) {
    Follow(entry);
  });
  scrollController->SlideIn();
}

// The back key goes home whatever page came before, unlike the handler that GoHomeFromFirstPage
// sets.
void MenuCanvasController::OnClickBackKey() { GoTo<Home::HomeCanvasController>(); }

void MenuCanvasController::Follow(const MenuButtonData& entry) {
  const std::string& next = entry.nextSceneName;
  // An address comes first: an entry that has one never reaches the checks of its page name.
  if (!entry.URL.empty()) return OpenSite(entry.URL);
  // These entries do nothing when tapped.
  if (next.empty() || next == "achievement") return;
  if (next == "Title") return AskForTitle();
  if (next == "OfficalAccount") return GoTo<OfficialAccountCanvasController>(accountButtonDatas);
  if (next == "voice_delete") return OpenVoiceDeleteModal();
  // What is left is taken as a plain page name, such as "Option" or "PlayerInfo".
  OnClick(next);
}

void MenuCanvasController::AskForTitle() {
  DialogManager* dialogs = DialogManager::Instance();
  const auto question = dialogs->CreateCustomDialog<MenuDialog>(MENU_DIALOG_PATH);
  if (!question) return;
  question->SetButtonPrevCallback([dialogs] { dialogs->Dismiss(); });
  // Held as a Ref and checked at the tap, because the page may have gone while the dialog was
  // open. The dialog is closed either way, before the title is opened.
  question->SetButtonNextCallback([page = Ref<MenuCanvasController>(*this), dialogs] {
    dialogs->Dismiss();
    if (page) page->GoTo<TitleCanvasController>();
  });
  dialogs->Show(question);
}

// ---------------------------------------------------------------- the voices of the stories

void MenuCanvasController::OpenVoiceDeleteModal() {
  // The deletion is only handed over here, along with the texts for the question, for success and
  // for failure.
  cacheClear.Ask({.title = "ストーリーボイスの削除",
                  .question = "ストーリーボイスを削除しますか",
                  .doneTitle = "ストーリーボイス削除完了",
                  .done = "ストーリーボイスを削除しました",
                  .failedTitle = "ストーリーボイスの削除",
                  .failed = "ストーリーボイスを削除できませんでした"},
                 DeleteVoiceCache);
}

}  // namespace Zeph::MenuScene
