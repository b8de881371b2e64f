/*
 * Starts the game, holds the data that screens share, and passes requests for pages, loading signs
 * and memory on to the services that do the work. Awake fills Instance(), then Start sends
 * Initialize through BlankRequest, InitComplete, GetServerData and GetMasterData; success sets
 * isInitialize and runs ReadyCB. The forwarding methods use netWorkController, systemAdapter and
 * systemScene without a test, so these must be wired before anyone calls them.
 */
#include "core/game_manager.h"

#include <algorithm>

#include "core/config/game_config.h"
#include "core/memory.h"
#include "core/sound_manager.h"
#include "core/util_random.h"
#include "data/master_data_pack.h"
#include "data/stand_in_player.h"
#include "data/user_data_pack.h"
#include "data/user_info.h"
#include "engine/app.h"
#include "engine/scene/input.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "net/net_work_controller.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/system/hftb_adapter.h"
#include "ui/system/system_scene.h"

namespace Zeph {
namespace {

const Kind<GameManager> kind("GameManager");

}  // namespace

// The three packs exist from construction on, so other code can use them before any data has
// arrived.
GameManager::GameManager()
    : master(std::make_unique<MasterDataPack>()),
      user(std::make_unique<UserDataPack>()),
      userInfo(std::make_unique<UserInfo>()) {}

// Defined here because unique_ptr needs the complete types to delete the packs, and the header
// only declares them.
GameManager::~GameManager() = default;

void GameManager::Wire(Wires& w) {
  w(netWorkController, "netWorkController")(systemAdapter, "systemAdapter")(systemScene, "systemScene");
  w.Set(tapEffectObj, "tapEffectObj");
}

void GameManager::Awake() {
  // The first manager to wake stays the instance; a later one doesn't replace it while that
  // reference holds.
  if (!instance) instance = this;
  isInitializeStart = true;
  App::Get().frameRate = GameConfig::FPS_DEFAULT;
  MeetStandInPlayer(*this);
}

void GameManager::Start() {
  // The local tables are loaded only after GetMasterData reports success. If it fails, this action
  // doesn't run and isInitialize stays false.
  Initialize([this] { StartRoutine(master->LoadLocalMasterAndroid()); });
}

void GameManager::Update() {
  const auto pressed = App::Get().input.PressedAt();
  if (pressed && systemAdapter && systemAdapter->touchEffect) ShowTapEffect(*pressed);
}

void GameManager::ShowTapEffect(Vec2 position) {
  // A missing effect node is no obstacle: the tap sound plays all the same.
  if (Node* effect = App::Get().templates.Instantiate(tapEffectObj)) effect->SetPosition({position.x, position.y, 10});
  SoundManager::Instance().PlaySe(GameConfig::Sound::COMMON_DISPLAY_TAP, false);
}

// ---------------------------------------------------------------- start-up

void GameManager::Initialize(Action ready) {
  App::Get().input.isMultiTouch = false;
  // Must be stored before BlankRequest, since the chain may reach Run(ReadyCB) within that very
  // call.
  ReadyCB = std::move(ready);
  BlankRequest();
}

/// This edition answers on the device: each step of the chain is done before Initialize returns.
void GameManager::BlankRequest() { InitComplete(); }

void GameManager::InitComplete() {
  Instance()->GetServerData([this] {
    // Set before the callback, so that code started by it already sees an initialised game.
    isInitialize = true;
    Run(ReadyCB);
  });
}

void GameManager::GetServerData(Action action) {
  // The answer itself is dropped, as the caller only learns that the data is there. On failure a
  // dialog opens and the action is not run.
  GetMasterData([action](const std::any&) { Run(action); },
                [] { CommonDialog::NetworkConnectError("データの取得に失敗しました", {}, {}); });
}

void GameManager::GetMasterData(std::function<void(std::any)> success, Action failure) {
  master->GetMasterData(success, failure);
}

const m_Member* GameManager::GetFavoriteRandomMember() {
  // Cleared first, so that each early return leaves 0 and not the count of an earlier call.
  favoriteMemberNum = 0;
  if (user->user_member_favorite.empty()) return nullptr;
  const auto& chosen = user->user_member_favorite.front().user_member_id_pos;
  std::vector<const m_Member*> candidates;
  for (const User_Member& owned : user->user_member) {
    // An id of 0 is skipped even when the chosen list holds zeros, so the two can't match. With 7,
    // 0 and 9 chosen and 7 and 8 owned, only 7 goes on.
    if (owned.user_member_id == 0 || std::find(chosen.begin(), chosen.end(), owned.user_member_id) == chosen.end()) continue;
    const auto found = std::find_if(master->m_member.begin(), master->m_member.end(),
                                    [&](const m_Member& member) { return member.member_id == owned.member_id; });
    // The pointer leads into m_member itself, so the result is good only until that container is
    // changed or refilled.
    if (found != master->m_member.end()) candidates.push_back(&*found);
  }
  if (candidates.empty()) return nullptr;
  favoriteMemberNum = static_cast<int>(candidates.size());
  // The index has to stay below the count: with 3 candidates, 0, 1 and 2 are valid.
  return candidates[static_cast<size_t>(UtilRandom::Range(0, favoriteMemberNum))];
}

// ---------------------------------------------------------------- page changes

void GameManager::GoPage(const std::string& pageName) {
  // Open dialogs are dismissed before the controller leaves for the page. ChangeScene does neither
  // and goes straight to systemScene.
  DialogManager::Instance()->DismissAll();
  netWorkController->Exit(pageName);
}

void GameManager::ChangeScene(const std::string& pageName, std::any args) {
  systemScene->OnLoadContent(pageName, std::move(args));
}

// ---------------------------------------------------------------- loading indicator and chrome

void GameManager::DovEdaLoading() { systemAdapter->LoadingWithoutTransition(); }
void GameManager::DovEdaLoadingEnd(Action action) { systemAdapter->DovEdaLoadingEnd(std::move(action)); }
void GameManager::TempHideDovEdaLoading(Action action) { systemAdapter->TempHideDovEdaLoading(std::move(action)); }
void GameManager::TempShowDovEdaLoading() { systemAdapter->TempShowDovEdaLoading(); }
void GameManager::SetDovEdaTempHideFlagFalse() { systemAdapter->SetDovEdaTempHideFlagFalse(); }
// This and SelectRegularLoad set the same switch, so the last call decides.
void GameManager::SelectLoadTips() { systemAdapter->SetSelectLoadTips(true); }
void GameManager::SelectRegularLoad() { systemAdapter->SetSelectLoadTips(false); }
void GameManager::ReloadHeader() { systemAdapter->ReloadHeader(); }

// ---------------------------------------------------------------- scene objects

Node* GameManager::TemplateInstantiate(Node* parent, std::string_view templatePath, bool isSystemScene) {
  Node* made = App::Get().templates.Instantiate(templatePath, parent);
  if (!made) return nullptr;
  // The system scene matters only for a node without a parent; with a parent the flag has no
  // effect. When no scene named "System" is found, the node stays where it was made.
  engine::Scene* system = isSystemScene && !parent ? App::Get().scenes.Find("System") : nullptr;
  if (system) made->MoveToScene(*system);
  // Place, scale and rotation are reset after the move, whatever the template brought along.
  made->SetPosition({});
  made->SetScale({1, 1, 1});
  made->SetRotation({});
  return made;
}

Node* GameManager::CreateBlockObject(Node* parent) {
  return TemplateInstantiate(parent, "Prefabs/Common/BlockObject", false);
}

void GameManager::SetLayerRecursively(Node& object, int layer) {
  object.renderLayer = layer;
  for (const auto& child : object.Children()) SetLayerRecursively(*child, layer);
}

// ---------------------------------------------------------------- waits

void GameManager::WaitFram(int count, Action action) { StartRoutine(WaitFrame(count, std::move(action))); }

// The action is taken by value, so it lives in the coroutine across the waits. A count of 0 or
// less runs it without waiting for a frame.
Routine GameManager::WaitFrame(int count, Action action) {
  for (int frame = 0; frame < count; ++frame) co_await NextFrame();
  Run(action);
}

// Unlike WaitFram, this only hands back the routine, and the caller has to start it.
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
  // Comes last, because trimming the heap can only give back what the steps before it have freed.
  MemoryGCCollect();
}

void GameManager::MemoryCacheAll(int count) {
  // A count of 0 is a multiple too, so it cleans at once. GC_COUNT_MAX must not be 0, as it is the
  // divisor.
  if (count % GameConfig::Download::GC_COUNT_MAX == 0) MemoryCacheAll();
}

}  // namespace Zeph
