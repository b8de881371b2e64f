/*
 * Joins the screens to the data, the network and the page frame, and runs the start-up. Start
 * leads through Initialize, the master data and InitComplete to the action kept in ReadyCB, which
 * begins loading the local tables and lets the player in. A request is offered to the local API
 * first and goes to the network controller only when that doesn't answer it. The free functions
 * and the Requests functions at the end give other code the same shared objects, and they reach
 * them through the one instance.
 */
#include "game/game_manager.h"

#include <algorithm>

#include "core/config/game_config.h"
#include "core/memory.h"
#include "core/message_config.h"
#include "core/screen.h"
#include "core/settings/player_setting.h"
#include "core/settings/util_player_prefs.h"
#include "core/util_random.h"
#include "core/utility_date_time.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member_image.h"
#include "data/partners/user_model.h"
#include "data/user_data_pack.h"
#include "data/user_info.h"
#include "data/user_still_list_data.h"
#include "engine/app.h"
#include "engine/scene/input.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "game/app_connect.h"
#include "game/sound_manager.h"
#include "localserver/local_api.h"
#include "net/access_api.h"
#include "net/cache/resource_data_pack.h"
#include "net/common.h"
#include "net/game_lib_data.h"
#include "net/net_work_controller.h"
#include "net/requests.h"
#include "net/version_check.h"

namespace Zeph {
namespace {

const Kind<GameManager> kind("GameManager");

}  // namespace

GameManager::GameManager()
    : common(std::make_unique<Common>()),
      master(std::make_unique<MasterDataPack>()),
      user(std::make_unique<UserDataPack>()),
      userInfo(std::make_unique<UserInfo>()),
      userStillListData(std::make_unique<UserStillListData>()),
      userModel(std::make_unique<Model::UserModel>()),
      gameLibData(std::make_unique<GameLibData>()) {}

GameManager::~GameManager() = default;

void GameManager::Wire(Wires& w) {
  w(netWorkController, "netWorkController")(screen, "systemScene");
  w.Set(tapEffectObj, "tapEffectObj");
}

void GameManager::Awake() {
  // The first object stays the instance; a later one doesn't replace it.
  if (!instance) instance = this;
  isInitializeStart = true;
  App::Get().frameRate = GameConfig::FPS_DEFAULT;
}

void GameManager::Start() {
  Initialize([this] {
    // Without its list of files the game says so and ends.
    if (!Cache::resource().sysResourceLoadComplete) return;
    // The routine is started, not waited for: letPlayerIn runs right after, and mustn't count on a
    // finished load.
    StartRoutine(master->LoadLocalMasterAndroid());
    Run(letPlayerIn);
  });
}

void GameManager::Update() {
  const auto pressed = App::Get().input.PressedAt();
  if (pressed && PageFrame::Instance()->ShowsTouches()) ShowTapEffect(*pressed);
}

void GameManager::ShowTapEffect(Vec2 position) {
  Node* effect = App::Get().templates.Instantiate(tapEffectObj);
  if (effect) effect->SetPosition({position.x, position.y, 10});
  // The sound doesn't depend on the effect: it plays even where the template gives no node.
  SoundManager::Instance().PlaySe(GameConfig::Sound::COMMON_DISPLAY_TAP, false);
}

// ---------------------------------------------------------------- start-up

/// This edition answers on the device: all is done before the call returns.
void GameManager::Initialize(Action ready) {
  App::Get().input.isMultiTouch = false;
  // Kept before the request is made, because BlankRequest calls back at once and InitComplete may
  // need it before this function returns.
  ReadyCB = std::move(ready);
  AppConnect::BlankRequest(true, [this](const Answer&) { GetServerData([this] { InitComplete(); }); }, {});
}

void GameManager::InitComplete() {
  isInitialize = true;
  Run(ReadyCB);
}

void GameManager::GetServerData(Action action) {
  // On failure only the notice with a retry appears. The action doesn't run, so during start-up
  // isInitialize stays false and nobody is let in.
  GetMasterData(
      [action](const std::any&) { Run(action); },
      [] { Tell({Notice::Way::RETRY, MessageConfig::NETWORK_ERROR_TITLE, MessageConfig::NETWORK_DATA_ERROR}); });
}

void GameManager::GetMasterData(std::function<void(std::any)> success, Action failure) {
  master->GetMasterData(success, failure);
}

void GameManager::GetUserData(Action success, Access::LoaderType loaderType) {
  // The card model is set up from the fresh data before the caller's action runs, so that the
  // action doesn't meet cards of the earlier state.
  const Action take = [this, success = std::move(success)] {
    userModel->Initialize();
    Run(success);
  };
  user->GetUserData(
      take,
      [] {
        // The caller isn't told of the failure. OK cancels what the network controller has pending
        // and closes every notice, not just this one.
        const Action close = [] {
          NetWorkController::Instance()->Cancel();
          Screen::Instance()->CloseAllNotices();
        };
        Tell({.way = Notice::Way::ANSWERS,
              .title = MessageConfig::NETWORK_ERROR_TITLE,
              .text = MessageConfig::NETWORK_USER_ERROR,
              .answers = {{MessageConfig::BUTTON_OK, close}}});
      },
      loaderType);
}

std::shared_ptr<const Model::IpImage> GameManager::GetImageData(int ipId) {
  // The lookup adds an empty entry for a new id, and the reference lets the next line fill it in
  // place. Later calls with that id share the same object.
  auto& image = ipImageList[ipId];
  if (!image) image = std::make_shared<Model::IpImage>(ipId);
  return image;
}

std::shared_ptr<const m_Member> GameManager::GetFavoriteRandomMember() {
  // Reset first, so that every early return leaves 0 and not the count of an earlier call.
  favoriteMemberNum = 0;
  const auto favorites = user->user_member_favorite.At(0);
  if (!favorites) return nullptr;
  const auto& chosen = favorites->user_member_id_pos;
  std::vector<Row<m_Member>> candidates;
  // Goes through the cards owned, not the deck's places, so a card counts once even if it stands
  // in two places. With places 5, 0 and 9 and owned cards 5, 9 and 12, the candidates are 5 and 9,
  // and favoriteMemberNum becomes 2. An id of 0 is passed over, and so is a card whose member the
  // tables don't know.
  for (const User_Member& owned : user->user_member) {
    if (std::find(chosen.begin(), chosen.end(), owned.user_member_id) == chosen.end()) continue;
    const auto member = master->m_member.Find(&m_Member::member_id, owned.member_id);
    if (owned.user_member_id != 0 && member) candidates.push_back(member);
  }
  if (candidates.empty()) return nullptr;
  favoriteMemberNum = static_cast<int>(candidates.size());
  return UtilRandom::OneOf(candidates);
}

// ---------------------------------------------------------------- requests and resources

void GameManager::AccessRequest(ConnectContainer container, AnswerAction success, AnswerAction error,
                                bool isCrypt) {
  container.isCrypt = isCrypt;
  if (success) container.successCallBack = std::move(success);
  if (error) container.errorCallBack = std::move(error);
  // It starts as true so that an exception from a callback counts as answered. Starting with false
  // would send a request on to the network controller after its callback had already run in part.
  bool isAnswered = true;  // also when a callback fails
  Attempt("The answer to " + container.Url(), [&] { isAnswered = LocalAPI(container).CallLocalApi(); });
  if (isAnswered) return netWorkController->Clear();
  // The container may be moved only here: until now the local API and the log text needed it
  // whole.
  netWorkController->ConnectJsonData(std::make_shared<AccessApi>(std::move(container)));
}

bool GameManager::IsAnswered(const std::string& path) { return LocalAPI::IsHandled(path); }

void GameManager::DownloadRequest(ConnectContainer container, Access::Download kind, bool isCache) {
  Requests::Download(std::move(container), kind, isCache);
}

void GameManager::AccessMasterResourcesRequest(ConnectContainer container, bool isCrypt) {
  Requests::DownloadTable(std::move(container), isCrypt);
}

void GameManager::AccessGameLibRequest(ConnectContainer container) {
  Requests::AskGameLibrary(std::move(container));
}

int GameManager::RequestCount() const { return netWorkController->RequestCount(); }

// ---------------------------------------------------------------- checks of a server's answer

bool GameManager::CheckDateUpdate() {
  using GameConfig::PlayerPrefs::NETWORK_TIME;
  using std::chrono::days;
  const DateTime now = UtilityDateTime::GetServerDate();
  const auto last = ReadDate(UtilPlayerPrefs::GetString(NETWORK_TIME));
  // Calendar days are compared, not hours passed. From 23:59 to 00:01 is a new day after two
  // minutes, while 08:00 to 20:00 is none. Without a readable earlier time nothing is reported,
  // and the present one is stored below.
  if (last && floor<days>(*last) != floor<days>(now)) {
    // Requests stay paused until the notice's action lifts the pause. The old time is left in
    // place, so the check goes on reporting the change until UserInit deletes it.
    netWorkController->AccessPause(true);
    Tell({Notice::Way::TITLE, "", "日付が変わりました\nタイトルへ戻ります",
          [this] { netWorkController->AccessPause(false); }});
    return true;
  }
  UtilPlayerPrefs::SetString(NETWORK_TIME, UtilityDateTime::GetBaseChangeDateFormat(now));
  return false;
}

bool GameManager::CheckVersionUp() {
  if (!VersionCheck::IsVersionUp()) return false;
  Tell({Notice::Way::UPDATE});
  // Unlike in CheckDateUpdate, the notice gets no action here that would lift the pause.
  netWorkController->AccessPause(true);
  return true;
}

bool GameManager::CheckMaintenance() const { return common->maintenance.all == 1; }

bool GameManager::CheckReviewVersion() const {
  return common->system.ios_in_review_version_code == VersionCheck::ApplicationVersion;
}

// ---------------------------------------------------------------- page changes

void GameManager::GoPage(const std::string& pageName) {
  screen->CloseAllNotices();
  netWorkController->Exit(pageName);
}

void GameManager::ChangeScene(const std::string& pageName, std::any args) {
  screen->OnLoadContent(pageName, std::move(args));
}

// ---------------------------------------------------------------- loading indicator and chrome

void GameManager::StartLoading() { PageFrame::Instance()->LoadingWithoutTransition(); }
void GameManager::EndLoading(Action action) { PageFrame::Instance()->EndLoading(std::move(action)); }
void GameManager::HideLoadingForNow(Action action) { PageFrame::Instance()->HideLoadingForNow(std::move(action)); }
void GameManager::ShowLoadingAgain() { PageFrame::Instance()->ShowLoadingAgain(); }
void GameManager::ForgetHiddenLoading() { PageFrame::Instance()->ForgetHiddenLoading(); }
void GameManager::SelectLoadTips() { PageFrame::Instance()->SetSelectLoadTips(true); }
void GameManager::SelectRegularLoad() { PageFrame::Instance()->SetSelectLoadTips(false); }
void GameManager::ReloadHeader() { PageFrame::Instance()->ReloadHeader(); }

// ---------------------------------------------------------------- scene objects

Node* GameManager::TemplateInstantiate(Node* parent, std::string_view templatePath, bool isSystemScene) {
  Node* made = App::Get().templates.Instantiate(templatePath, parent);
  if (!made) return nullptr;
  // Only an object without a parent can move to the system scene; one with a parent stays under
  // it. If there is no scene of that name, the object stays where it was made.
  engine::Scene* system = isSystemScene && !parent ? App::Get().scenes.Find("System") : nullptr;
  if (system) made->MoveToScene(*system);
  // Replaces whatever place, size and turn the template had, so a caller who wants others must set
  // them afterwards.
  made->SetPosition({});
  made->SetScale({1, 1, 1});
  made->SetRotation({});
  return made;
}

Node* GameManager::CreateBlockObject(Node* parent) {
  return TemplateInstantiate(parent, "Common/BlockObject", false);
}

void GameManager::SetLayerRecursively(Node& object, int layer) {
  // The object itself changes too, then everything below it, whatever layer a child had before.
  object.renderLayer = layer;
  for (const auto& child : object.Children()) SetLayerRecursively(*child, layer);
}

// ---------------------------------------------------------------- waits

void GameManager::WaitFrames(int count, Action action) { StartRoutine(WaitFrame(count, std::move(action))); }

Routine GameManager::WaitFrame(int count, Action action) {
  // A count of 3 lets three frames pass. With 0 or less the loop doesn't wait at all, and the
  // action follows directly.
  for (int frame = 0; frame < count; ++frame) co_await NextFrame();
  Run(action);
}

// Hands the routine back without starting it, whereas WaitFrames calls StartRoutine itself.
Routine GameManager::WaitTime(double seconds, Action action) {
  co_await Seconds(seconds);
  Run(action);
}

// ---------------------------------------------------------------- memory

void GameManager::MemoryCleanCache() { Memory::CleanCache(); }
void GameManager::MemoryUnloadUnusedAssets() { Memory::UnloadUnusedAssets(); }
void GameManager::MemoryGCCollect() { Memory::Collect(); }

void GameManager::MemoryCacheAll() {
  MemoryCleanCache();
  MemoryUnloadUnusedAssets();
  MemoryGCCollect();
}

void GameManager::MemoryCacheAll(int count) {
  // Meant for a running count: if GC_COUNT_MAX were 10, then 0, 10 and 20 would free memory and
  // the counts between would not. GC_COUNT_MAX must not be 0, since the remainder would then be
  // undefined.
  if (count % GameConfig::Download::GC_COUNT_MAX == 0) MemoryCacheAll();
}

// ---------------------------------------------------------------- what the rooms below ask

MasterDataPack& Master() { return *GameManager::Instance()->master; }
UserDataPack& User() { return *GameManager::Instance()->user; }
Model::UserModel& UserCards() { return *GameManager::Instance()->userModel; }
// The three functions above use the instance without a check, so code that may run before the
// GameManager exists has to ask this first.
bool HasPacks() { return GameManager::Instance() != nullptr; }

void Requests::Send(ConnectContainer request) { GameManager::Instance()->AccessRequest(std::move(request)); }
bool Requests::IsAnswered(const std::string& path) { return GameManager::IsAnswered(path); }
Common& Requests::LastWord() { return *GameManager::Instance()->common; }
GameLibData& Requests::Library() { return *GameManager::Instance()->gameLibData; }
const std::string& Requests::AuthToken() { return GameManager::Instance()->userInfo->authToken; }
void Requests::GoTitle() { GameManager::Instance()->GoTitle(); }
void Requests::GoMaintenance() { GameManager::Instance()->GoMaintenance(); }

bool Requests::IsServiceInTheWay(bool isUpdateCheck) {
  GameManager& game = *GameManager::Instance();
  // Maintenance comes first and changes the page at once. The other checks may put up a notice and
  // pause requests, so the chain stops at the first that answers true and the player isn't met by
  // two notices. The day is therefore neither compared nor stored while a new version is waiting.
  if (game.CheckMaintenance()) return game.GoMaintenance(), true;
  return game.CheckVersionUp() || game.CheckDateUpdate() || game.CheckUpdateMaster(isUpdateCheck);
}

}  // namespace Zeph
