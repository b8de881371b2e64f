#include "ui/system/base_content_page.h"

#include <utility>

#include "core/config/game_config.h"
#include "data/partners/member.h"
#include "data/user_data_pack.h"
#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/pictures/texture.h"
#include "engine/scene/camera.h"
#include "engine/scene/graphic.h"
#include "engine/scene/input.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/image.h"
#include "game/game_manager.h"
#include "net/cache/util_file.h"
#include "ui/dialogs/base_dialog_content.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/system/chrome_adapter.h"
#include "ui/system/content_routes.h"
#include "ui/system/page_bg_loader.h"
#include "ui/system/system_scene.h"

namespace Zeph {
namespace {

/// A page that only shows its layout needs no class of its own.
const Kind<BaseContentPage> kind("BaseContentPage");

/// Follows from the pages that are alive, whatever order they come and go in.
void UpdateFrameRate(const BaseContentPage* leaving = nullptr) {
  int rate = GameConfig::FPS_DEFAULT;
  for (const BaseContentPage* page : App::Get().scenes.FindAll<BaseContentPage>(true)) {
    if (page != leaving && page->option.isUseFastFps) rate = GameConfig::FPS_CUSTOM;
  }
  App::Get().frameRate = rate;
}

/// A page appears with the pictures that it has asked for. One that takes too long comes later.
Routine FadeIn(Ref<System::ContentRoutes> routes, Action then) {
  constexpr double patience = 2;
  co_await Until([latest = GameTime() + patience] { return !PageBGLoader::IsBusy() || GameTime() >= latest; });
  routes->SceneFadeIn(std::move(then));
}

}  // namespace

// ---------------------------------------------------------------- its life

void BaseContentPage::WireBase(Wires& w) {
  w.Optional(bgImage, "bgImage").Set(pageTitle, "title");
  w.Set(option.Chrome(), "chrome").Set(option.isManualFade, "manualFade").Set(option.isUseFastFps, "fastFps");
  w.Set(option.visibleTouchEffect, "touchEffect");
}

std::string BaseContentPage::GetPageName() const { return node->GetScene()->name; }

BaseContentPage::BaseContentPage() = default;
BaseContentPage::~BaseContentPage() = default;

void BaseContentPage::Awake() {
  UpdateFrameRate();
  pageName = GetPageName();
  Attempt(*this, "GetPageTitle", [this] { pageTitle = GetPageTitle(); });
  if (!System::SystemScene::IsStartSystem()) return System::SystemScene::PreLoad(pageName);
  if (auto* dialogs = DialogManager::Instance()) dialogs->SetCurrentContentPage(this);
  if (bgImage) bgImage->SetColor(Black);
  Attempt(*this, "OnAwake", [this] { OnAwake(); });
  if (!option.isManualFade) return;
  if (auto* chrome = App::Get().scenes.FindFirst<System::ChromeAdapter>(true)) chrome->SetFadeInTiming();
}

void BaseContentPage::Start() {
  if (System::SystemScene::IsStartSystem()) StartRoutine(StartSequence());
}

Routine BaseContentPage::StartSequence() {
  Attempt(*this, "OnFastStart", [this] { OnFastStart(); });
  // Most pages know their background from the beginning: it is there before one sees them.
  std::string asked;
  const auto loadBackground = [&] {
    if (const std::string name = GetBGName(); name != std::exchange(asked, name)) LoadBGImage();
  };
  const bool hasBackground = Attempt(*this, "background", loadBackground);
  co_await Until([this] { return isLoaded; });
  co_await Until([] {
    const auto* dialogs = DialogManager::Instance();
    return !dialogs || (!dialogs->IsShow() && !dialogs->IsNavigationModalDismissed());
  });
  SetHeaderVisible(false);
  co_await NextFrame();
  SetHeaderVisible(option.visibleHeader);
  SetFooterVisible(option.visibleFooter);
  SetTitleVisible(option.visibleTitle);
  SetPrevBtnVisible(option.visiblePrevBtn);
  SetBackGroundVisible(option.visibleBg);
  SetTouchEffectVisible(option.visibleTouchEffect);
  co_await Until([this] { return isStartPage; });
  // After a failure nobody may come to fade it in by hand.
  if (!Attempt(*this, "OnStart", [this] { OnStart(); })) option.isManualFade = false;
  ChangeTitle(pageTitle);  // not before: the board may have stayed lit, and OnStart may choose another one
  if (hasBackground) Attempt(*this, "background", loadBackground);
  onStartFinished = true;
  if (!option.isManualFade) StartFadeInEffect();
}

void BaseContentPage::OnReceiveArgs(std::any given) {
  const bool isFirst = std::any_cast<System::OwnArgs>(&given);
  receivedArgs = isFirst ? PreSetArgs() : std::move(given);
}

void BaseContentPage::LogWrongArgs(const std::type_info& wanted) const {
  LogWarning(pageName + " wants a " + TypeName(wanted) + ", and was given a " + TypeName(receivedArgs.type()));
}

void BaseContentPage::OnLoaded(Camera* camera) {
  Attempt(*this, "OnReceiveCamera", [this, camera] { OnReceiveCamera(camera); });
  if (!Attempt(*this, "OnLoadComplete", [this] { OnLoadComplete(); })) option.isManualFade = false;
  isStartPage = true;
}

void BaseContentPage::Update() {
  WatchBackKey();
  if (onStartFinished) OnUpdate();
}

void BaseContentPage::OnDestroy() {
  Attempt(*this, "DestroyPage", [this] { DestroyPage(); });
  OnPageDestroy.Emit();
  UtilFile::DeleteSpriteDictionary();
  if (GameManager* game = GameManager::Instance()) {
    game->MemoryUnloadUnusedAssets();
    game->MemoryGCCollect();
    if (Model::Member* partners = game->user->Member()) partners->UnloadAtlasExistButton();
  }
  UpdateFrameRate(this);
}

// ---------------------------------------------------------------- back key

void BaseContentPage::WatchBackKey() {
  if (backKeyWaitTimer <= backKeyWait) backKeyWaitTimer += static_cast<float>(DeltaTime());
  const auto* dialogs = DialogManager::Instance();
  if (!App::Get().input.IsBackKeyDown() || (dialogs && dialogs->IsShow()) || !IsUsableBackKey()) return;
  backKeyWaitTimer = 0;
  OnClickBackKey();
}

void BaseContentPage::OnClickBackKey() { onPrevClick ? onPrevClick() : StartPrevScene(args); }

// ---------------------------------------------------------------- moving on

void BaseContentPage::StartNextScene(const std::string& nextScene, std::any nextArgs) {
  args = std::move(nextArgs);
  NavigateNext(this, nextScene);
}

void BaseContentPage::StartPrevScene(std::any prevArgs) {
  args = std::move(prevArgs);
  NavigatePrev(this, {});
}

void BaseContentPage::StartPrevSceneBySelect(const std::string& prevScene, std::any prevArgs) {
  args = std::move(prevArgs);
  NavigatePrev(this, prevScene);
}

void BaseContentPage::NavigateNext(BaseContentPage* now, const std::string& next) {
  if (routes) routes->NavigateNextPage(now, next);
}

void BaseContentPage::NavigatePrev(BaseContentPage* now, const std::string& prev) {
  if (!routes) return;
  prev.empty() ? routes->NavigatePrevPageSingle(now) : routes->NavigatePrevPageSelect(now, prev);
}

bool BaseContentPage::HasPrev(const std::string& name) const { return routes && routes->HasPrev(name); }
std::string BaseContentPage::GetPrevPageName() const { return routes ? routes->PrevPageName() : ""; }
std::vector<std::string> BaseContentPage::GetSubPageName() const {
  return routes ? routes->SubPageName() : std::vector<std::string>();
}
void BaseContentPage::AddSubPage(const std::string& subPageName, std::any subArgs) {
  if (routes) routes->AddSubPage(subPageName, std::move(subArgs));
}
void BaseContentPage::RemoveSubPage(const std::string& subPageName) {
  if (routes) routes->RemoveSubPage(subPageName);
}

// ---------------------------------------------------------------- what frames the page

System::ChromeAdapter* BaseContentPage::Chrome() const { return routes ? &routes->Chrome() : nullptr; }

void BaseContentPage::SetHeaderVisible(bool visible) {
  if (auto* chrome = Chrome()) chrome->SetHeaderVisible(visible);
}
void BaseContentPage::SetFooterVisible(bool visible) {
  if (auto* chrome = Chrome()) chrome->SetFooterVisible(visible);
}
void BaseContentPage::SetTitleVisible(bool visible) {
  if (auto* chrome = Chrome()) chrome->SetTitleVisible(visible);
}
void BaseContentPage::SetPrevBtnVisible(bool visible) {
  if (auto* chrome = Chrome()) chrome->SetPrevVisible(visible);
}
void BaseContentPage::SetBackGroundVisible(bool visible) {
  if (auto* chrome = Chrome()) chrome->SetBackGroundVisible(visible);
}
void BaseContentPage::SetTouchEffectVisible(bool visible) {
  if (auto* chrome = Chrome()) chrome->SetTouchEffectVisible(visible);
}
void BaseContentPage::ChangeTitle(const std::string& title) {
  pageTitle = title;
  if (auto* chrome = Chrome()) chrome->SetTitle(title);
}

void BaseContentPage::FadeStart() {
  isFade = true;
  isLeaving = routes && routes->IsSceneLoading();  // it may only cover itself for a moment
  Attempt(*this, "OnFadeStart", [this] { OnFadeStart(); });
}

void BaseContentPage::FadeComplete() {
  isFade = isLeaving = false;
  Attempt(*this, "OnFadeComplete", [this] { OnFadeComplete(); });
}

void BaseContentPage::StartFadeInEffect() {
  if (routes) StartRoutine(FadeIn(routes, WhileThere(*this, [this] { FadeComplete(); })));
}

void BaseContentPage::StartFadeEffect() {
  if (!routes) return;
  routes->SceneFade(WhileThere(*this, [this] { FadeStart(); }));
}

void BaseContentPage::SetFadeEffectSkip(bool flag) { option.isManualFade = flag; }

void BaseContentPage::OnReceiveCamera(Camera* camera) {
  auto& layer = node->GetOrAdd<Layer>();
  layer.Set("Contents", 1);
  if (camera) layer.SetCameraDepth(camera->depth);
}

// ---------------------------------------------------------------- background picture

void BaseContentPage::LoadBGImage() {
  const std::string name = GetBGName();
  if (!bgImage || name.empty()) return;
  PageBGLoader::BGRequest(
      name, WhileThere(*this, [this](std::shared_ptr<Texture> texture) { BGLoadCallback(std::move(texture)); }));
}

void BaseContentPage::BGLoadCallback(std::shared_ptr<Texture> texture) {
  if (!texture) return;
  bgImage->SetTexture(std::move(texture));
  bgImage->SetColor(White);
  bgImage->SetNativeSize();
}

// ---------------------------------------------------------------- data that outlives it

std::string BaseContentPage::CacheKey(const std::string& keyName) const {
  return keyName.empty() ? "SceneData/" + pageName : keyName;
}

bool BaseContentPage::IsCacheFile(const std::string& keyName) const {
  return GameManager::Instance()->temporarySceneData.contains(CacheKey(keyName));
}

bool BaseContentPage::SaveCacheFile(std::any object, const std::string& keyName) {
  GameManager::Instance()->temporarySceneData[CacheKey(keyName)] = std::move(object);
  return true;
}

std::any BaseContentPage::FindCached(const std::string& keyName) const {
  const auto& table = GameManager::Instance()->temporarySceneData;
  const auto found = table.find(CacheKey(keyName));
  return found == table.end() ? std::any() : found->second;
}

void BaseContentPage::DelCacheFile(const std::string& keyName) {
  GameManager::Instance()->temporarySceneData.erase(CacheKey(keyName));
}

/// For a page that is shown before the start-up chain has finished. A chain that ends at once needs no dialog.
void BaseContentPage::OnGameLibInitialize() {
  GameManager* game = GameManager::Instance();
  if (!game->isInitializeStart) return;
  isLoadDataPack = game->isInitialize;
  if (isLoadDataPack) return;
  game->Initialize(WhileThere(*this, [this] {
    isLoadDataPack = true;
    if (connectDialog) DialogManager::Instance()->Dismiss();
  }));
  if (isLoadDataPack) return;
  DialogManager* dialogs = DialogManager::Instance();
  connectDialog = dialogs->CreateCustomDialog<BaseDialogContent>("Dialog/ConnectDialog");
  dialogs->Show(connectDialog.Get());
}

}  // namespace Zeph
