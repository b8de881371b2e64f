#include "startup/title_canvas_controller.h"

#include <vector>

#include "core/config/game_config.h"
#include "core/config/message.h"
#include "core/message_config.h"
#include "core/settings/util_player_prefs.h"
#include "core/util_random.h"
#include "core/util_string.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/user_data_pack.h"
#include "data/user_still_list_data.h"
#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/scene/animator.h"
#include "engine/scene/node.h"
#include "engine/scene/part_of.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/store/settings.h"
#include "engine/widgets/button.h"
#include "game/app_connect.h"
#include "game/app_mgrs.h"
#include "game/app_root_manager.h"
#include "game/game_manager.h"
#include "game/sound_manager.h"
#include "localserver/catch_up.h"
#include "localserver/local_database.h"
#include "localserver/save_copy.h"
#include "menu/faq_and_contact_canvas_controller.h"
#include "net/android/storage.h"
#include "net/cache/file_manager.h"
#include "net/cache/util_file.h"
#include "net/reachability.h"
#include "net/server_config.h"
#include "scenario/state/novel_save.h"
#include "startup/download_canvas_controller.h"
#include "startup/download_step_args.h"
#include "startup/game_start.h"
#include "startup/init_splash_canvas_controller.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/simple_dialog.h"
#include "ui/input/ui_click_extension.h"
#include "ui/system/open_site.h"

namespace Zeph {
namespace {

const Kind<TitleCanvasController> kind("TitleCanvasController");

constexpr int callCategory = 1001;

/// A job for a worker thread, which may outlast the game: so it gets the folder beforehand.
std::function<void(ThreadManager::Job&)> DeleteCache(std::string root) {
  return [root = std::move(root)](ThreadManager::Job& job) {
    job.IsError = !UtilFile::DirDelete(root, {root + GameConfig::BUILD_IN_DIR_NAME});
    UtilFile::DeleteCacheFiles(root, {""});
  };
}

}  // namespace

void TitleCanvasController::Wire(Wires& w) {
  w(tapStartButton, "TapStartButton")(btnMasterDownload, "btnMasterDownload")(btnResourceDownload,
                                                                              "btnResourceDownload");
  w(debugMenuPanel, "debugMenuPanel")(objDbgMenu, "objDbgMenu");
}

// ---------------------------------------------------------------- to the call

void TitleCanvasController::OnAwake() {
  BindDeveloperButtons();
  for (const char* name : {"CacheClear", "GoTwitter", "VoiceDataDownload", "Contact"}) {
    Node* button = node->Find(name);
    if (!button) continue;
    OnTap(PartOf<Button>(*button), *this, [this, name] { ClickButton(name); });
  }
  tapStartButton->node->SetActive(false);
  if (AppRootManager* root = AppRootManager::Instance()) root->MemoryReset();
}

void TitleCanvasController::OnFastStart() {
  GameManager& game = *GameManager::Instance();
  game.isInitializeStart = Storage::InternalStorageAvailableMb() > STORAGE_MIN_MB;
  if (!game.isInitializeStart) {
    StartRoutine(TellFullStorage());
    return;
  }
  OnTap(*tapStartButton, *this, [this] { OnClickStartButton(); });
  SetFadeEffectSkip(true);
}

/// Waits until the page has appeared, because a page doesn't appear while a dialog is open.
Routine TitleCanvasController::TellFullStorage() {
  co_await Seconds(0.2);
  co_await Until([this] { return IsStarted(); });
  CommonDialog::AppEndOnly("", MessageConfig::FULL_DEVICE_MESSAGE);
}

void TitleCanvasController::OnStart() {
  StartRoutine(InitIE());
  // Without free space the game can't begin, and a dialog has said so.
  if (GameManager::Instance()->isInitializeStart) StartRoutine(UserInit());
}

Routine TitleCanvasController::InitIE() {
  if (!IsNetworkReachable()) {
    DialogManager* dialogs = DialogManager::Instance();
    const auto notice = dialogs->CreateBasicDialog(
        "システムエラー", "商品情報が\n取得できませんでした。\n\n通信状況の良いところで\nもう一度お試しください",
        MessageConfig::BUTTON_OK, [page = Ref<TitleCanvasController>(*this)] {
          if (page) page->GoTo<InitSplashCanvasController>();
          DialogManager::Instance()->DismissAll();
        });
    notice->SetSize(DialogSize::M);
    SetFadeEffectSkip(false);
    StartFadeInEffect();  // the page has to be visible for the dialog
    dialogs->Show(notice);
    co_return;
  }
  co_await StartMusic();
  SetFadeEffectSkip(false);
  StartFadeInEffect();
  co_await Until([this] { return startFlag; });
  PlayVoice();
}

/// What found no room before, or a closed folder, may be copied now.
Routine TitleCanvasController::StartMusic() {
  if (AppMgrs::FileMgr().isIncomplete) AppRootManager::Instance()->PrepareMedia();
  co_await Until([] { return AppMgrs::FileMgr().isCopy; });
  SoundManager::Instance().PlayBgm(GameConfig::Sound::Bgm::TITLE_001, true);
}

Routine TitleCanvasController::UserInit() {
  GameManager& game = *GameManager::Instance();
  // The tables come first: the player's data refer to them.
  const auto haveCome = [&game] { return game.master->isMasterLoadComplete; };
  co_await Until(haveCome);
  co_await MakeSaveUsable();
  CatchUp();
  // Both requests are answered inside their calls.
  bool isRead = false;
  game.GetUserData([&isRead] { isRead = true; }, Access::LoaderType::DOWN_LOAD);
  if (isRead) {
    if (User().user_status.empty()) co_await ForgetFormerPlayer();  // this one has never played
    AppConnect::UserInit([this](const Answer&) { startFlag = true; },
                         [](const Answer&) { LogError("UserInitError"); });
  }
  if (!startFlag) co_return StartRoutine(BeginAgain());
  game.ReloadHeader();
  SaveKeeper::Instance()->Copy();
}

/// Checks the player's save. While it can't be used, a dialog says why and lets the player decide. Then he hears
/// what he has lost without being asked.
Routine TitleCanvasController::MakeSaveUsable() {
  using State = LocalDatabase::State;
  co_await Until([] { return !SaveKeeper::Instance()->IsBusy(); });
  for (;;) {
    co_await PlaceFirstPlayer();
    const State state = LocalDatabase::Examine();
    if (state == State::Usable) break;
    if (state == State::HasCopy) {
      co_await Told(TellCopy);
      const bool hasReturned = Attempt("The copy of the save", LocalDatabase::ReturnToCopy);
      if (!hasReturned) co_await Told([] { TellObstacle(State::OutOfReach); });
    } else if (state == State::WithoutHistory) {
      co_await Told(TellLostHistory);
      Attempt("A new history", LocalDatabase::BeginHistoryAnew);
    } else {
      co_await Told([state] { state == State::Damaged ? TellDamage() : TellObstacle(state); });
      co_await StartMusic();
    }
  }
  if (!App::Get().settings.HasLoss()) co_return;
  co_await Told(TellLostSettings);
  App::Get().settings.ForgetLoss();
}

/// Until the dialog that this shows is closed. It belongs to a page that one sees.
Routine TitleCanvasController::Told(Action tell) {
  co_await Until([this] { return !IsFade(); });
  Attempt("What the title tells", tell);
  co_await Until([] { return !DialogManager::Instance()->IsShow(); });
}

/// What only he can clear away. Then he tries again, and his save is as it was.
void TitleCanvasController::TellObstacle(LocalDatabase::State state) {
  std::string text = "セーブデータを\n読み書きできません\n\n";
  switch (state) {
    case LocalDatabase::State::GameDamaged:
      text =
          "ゲームのデータを\n読み込めませんでした\n\n"
          "ゲームを入れ直してください\nセーブデータは\nそのまま残っています";
      break;
    case LocalDatabase::State::TooLong:
      text += "フォルダーのパスが長すぎます\nもっと短い場所へ\n移してください";
      break;
    default:
      text += App::Get().home.string() + "\n\n空き容量と\nフォルダーの権限を\nご確認ください";
  }
  DialogManager* dialogs = DialogManager::Instance();
  dialogs->Show(dialogs->CreateBasicDialog(MessageConfig::FILE_ERROR_TITLE, text, MessageConfig::BUTTON_RETRY,
                                           [dialogs] { dialogs->Dismiss(); }));
}

/// With them goes a bookmark that can't be read, either.
void TitleCanvasController::TellLostSettings() {
  NovelSave& bookmark = NovelSave::Instance();
  const bool isBookmarkLost = bookmark.GetStageId() == 0 && bookmark.PutAside();
  const std::string lost = isBookmarkLost ? "読めなかった設定としおりを\n" : "読めなかった設定を\n";
  CommonDialog::OkOnly("設定の破損", "設定ファイルがこわれていたため\n" + lost +
                                         "はじめの状態に戻しました\n\n"
                                         "前のファイルは消さずに\n別の場所へ移しました");
}

void TitleCanvasController::TellCopy() {
  const DateTime made = SaveCopy::HourOf(SaveCopy::Newest(UtilFile::LocalPersistentCachePath()));
  const std::chrono::year_month_day day(floor<std::chrono::days>(made));
  const std::chrono::hh_mm_ss time(made - floor<std::chrono::days>(made));
  CommonDialog::OkOnly(
      MessageConfig::SAVE_DAMAGE_TITLE,
      UtilString::Format("セーブデータがこわれていました\n\n"
                         "{0}月{1}日 {2}時{3:D2}分の\nつづきからはじまります\n\n"
                         "こわれたデータは消さずに\n別の場所へ移します",
                         unsigned(day.month()), unsigned(day.day()), time.hours().count(), time.minutes().count()));
}

void TitleCanvasController::TellLostHistory() {
  CommonDialog::OkOnly("選択の記録の破損",
                       "これまでの選択の記録を\n読み込めませんでした\n\n"
                       "物語のつづきは読めますが\n前の選択で変わる場面は\n一つ目の選択肢で進みます");
}

void TitleCanvasController::TellDamage() {
  DialogManager* dialogs = DialogManager::Instance();
  const Action close = [dialogs] { dialogs->Dismiss(); };
  const auto question = dialogs->CreateBasicDialog(
      MessageConfig::SAVE_DAMAGE_TITLE,
      "セーブデータがこわれていて\n読み込めませんでした\n\n「はじめから」を選ぶと\n今のデータは消さずに\n"
      "別の場所へ移します",
      MessageConfig::BUTTON_RETRY, close, "はじめから", [close] { BeginAnew(), close(); });
  question->SetAndroidBackKeyCallBack(close);
  dialogs->Show(question);
}

/// His bookmark goes along: the next player has none. A save that has come back in the meantime stays.
void TitleCanvasController::BeginAnew() {
  if (LocalDatabase::Examine() != LocalDatabase::State::Damaged) return;
  Attempt("Beginning anew",
          [] { LocalDatabase::PutAside(UtilFile::LocalPersistentCachePath(), NovelSave::Files()); });
}

void TitleCanvasController::ForgetPlayer() {
  GameManager& game = *GameManager::Instance();
  game.userStillListData->user_still_list.clear();
  game.temporarySceneData.clear();
  NovelSave& bookmark = NovelSave::Instance();
  bookmark.ForgetAnswers();
  bookmark.PutAside();  // whoever has left it may get his databases back
  bookmark.DeleteData(false, "");
}

/// Nobody comes before the disk has forgotten the former one: after a kill his answers would be the only ones left.
Routine TitleCanvasController::ForgetFormerPlayer() {
  ForgetPlayer();
  const engine::Settings& kept = App::Get().settings;
  co_await Until([&kept] { return kept.IsSaved() || kept.HasFailed(); });
}

/// The player hears that it failed. Then the title opens anew, and tries again.
Routine TitleCanvasController::BeginAgain() {
  if (!DialogManager::Instance()->IsShow()) {
    CommonDialog::OkOnly(MessageConfig::NETWORK_ERROR_TITLE, MessageConfig::NETWORK_USER_ERROR);
  }
  co_await Until([] { return !DialogManager::Instance()->IsShow(); });
  GameManager::Instance()->GoTitle();
}

void TitleCanvasController::PlayVoice() {
  SoundManager& sound = SoundManager::Instance();
  const Action end = WhileThere(*this, [this] { OnTitleVoiceEnd(); });
  const auto& lines = Master().m_asset_message_system;
  if (!lines) {
    LogInfo("message現在未対応");
    return sound.PlayVoice(GameConfig::Sound::Voice::TITLE_CALL, end);
  }
  std::vector<const m_Asset_Message_System*> calls;
  for (const auto& line : lines) {
    if (line.message_category == callCategory && line.member_id == GameConfig::AssetMessage::NAVIGATOR)
      calls.push_back(&line);
  }
  // Without voices the title begins in silence.
  if (calls.empty()) return OnTitleVoiceEnd();
  const auto& call = *UtilRandom::OneOf(calls);
  const bool isNew = sound.LoadCueSheetTemp(call.voice_file_name, SoundManager::SoundType::voice);
  sound.PlayVoice(isNew ? call.voice_name : GameConfig::Sound::Voice::TITLE_CALL, end);
}

void TitleCanvasController::OnTitleVoiceEnd() {
  if (!tapStartButton) return;
  UtilPlayerPrefs::SetInt(GameConfig::PlayerPrefs::IS_TITLE, 1);
  tapStartButton->node->SetActive(true);
  auto& motion = PartOf<Animator>(*node);
  motion.Play("Come");
  motion.Queue("Wait");
}

void TitleCanvasController::OnClickBackKey() { CommonDialog::AppEndOnClickBackKey(); }

void TitleCanvasController::DestroyPage() { SoundManager::Instance().RemoveTempSoundPack(); }

// ---------------------------------------------------------------- its buttons

void TitleCanvasController::OnClickStartButton() { GoTo<DownloadCanvasController>(); }

void TitleCanvasController::ClickButton(std::string_view btnName) {
  if (btnName == "CacheClear") OpenCheckCacheClearModal();
  if (btnName == "GoTwitter") OpenSite(ServerConfig::TWITTER_SITE);
  if (btnName == "VoiceDataDownload") OpenCheckAllVoiceDownloadModal();
  if (btnName == "Contact") GoTo<FaqAndContactCanvasController>();
}

/// The page "Download" asks the question.
void TitleCanvasController::OpenCheckAllVoiceDownloadModal() {
  GoTo<DownloadCanvasController>({.voiceDownload = true});
}

void TitleCanvasController::OpenCheckCacheClearModal() {
  cacheClear.Ask({.title = "キャッシュクリア確認",
                  .question = "キャッシュクリア後は\n再度データをダウンロードします\n通信状況により、"
                              "ダウンロードに\n時間がかかることがあります\n\nキャッシュクリアを実行しますか？",
                  .doneTitle = "キャッシュクリア完了",
                  .done = "キャッシュデータを削除しました",
                  .failedTitle = "キャッシュクリア",
                  .failed = "キャッシュデータを削除できませんでした"},
                 DeleteCache(UtilFile::LocalCachePath()));
}

}  // namespace Zeph
