/*
 * Moves the player from page to page and remembers the way as a linked chain of steps, the present
 * one first. A move is planned as a target step, the scenes to leave and the arguments; Navigate
 * covers the screen, Depart unloads the old scenes, LoadScene waits for the new one and Introduce
 * hands it its routes and arguments. While isSceneLoading is set, Navigate turns further moves
 * away; SpecialLoad doesn't ask. Each move raises the navigation number, and work that finishes
 * under an older number is dropped. Sub pages belong to a step and load beside its scene without a
 * fade.
 */
#include "ui/system/content_routes.h"

#include <algorithm>

#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/base/routine.h"
#include "engine/pictures/sprite.h"
#include "engine/pictures/texture.h"
#include "engine/scene/template.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/system/base_content_page.h"
#include "ui/system/chrome_adapter.h"
#include "ui/system/content_option.h"
#include "ui/system/frame_by_args.h"
#include "ui/system/page_fade.h"
#include "ui/system/system_scene.h"

namespace Zeph::System {
namespace {

constexpr const char* home = "Home";
constexpr const char* title = "Title";

/// Names come from layouts, stories and developers, too.
bool Knows(const std::string& page) {
  const bool isKnown = App::Get().scenes.Knows(page);
  if (!isKnown) LogError("There is no page \"" + page + "\"");
  return isKnown;
}

/// Workers read the next page's pictures while this one fades out; what frames the pages stays meanwhile.
void ReadPicturesAhead(const std::string& page) {
  App& app = App::Get();
  app.templates.ReadPicturesAhead("Scenes/" + page);
  for (const char* part : {"header", "title-board"}) {
    if (app.sprites.Has(part)) engine::Texture::ReadAhead(app.sprites.Find(part)->texture);
  }
}

/// The frame that a page will have. It isn't there yet, but its layout and its arguments tell.
ContentOption FrameOf(const std::string& page, const std::any& args) {
  ContentOption frame;
  for (const auto& [part, isWanted] : frame.Chrome()) {
    *isWanted = App::Get().templates.Names("Scenes/" + page, "chrome", part);
  }
  // Applied after the layout's words, so the arguments can change what the layout says. Introduce
  // does the same to the real page's option.
  FrameByArgs::Apply(page, args, frame);
  return frame;
}

std::any ArgsOf(const Ref<BaseContentPage>& page) { return page ? page->args : std::any(); }

}  // namespace

ContentRoutes::ContentRoutes(ChromeAdapter& adapter) : chrome(&adapter) {}

ContentRoutes::SceneChain& ContentRoutes::ChainData() {
  // Made on first use. After a call to ChainData, chain can be followed without a null check,
  // which PrevPageName and NavigatePrevPageSingle rely on.
  if (!chain) chain = std::make_shared<SceneChain>();
  return *chain;
}

BaseContentPage* ContentRoutes::CurrentPage() const {
  // There is no current page between Depart, which clears the scene, and the end of LoadScene.
  if (!chain || !chain->scene) return nullptr;
  return chain->scene->Root().GetFirstBelow<BaseContentPage>(true);
}

std::vector<std::string> ContentRoutes::WayBack() const {
  std::vector<std::string> names;
  // The present page comes first: after Home, A and B this gives B, A, Home.
  for (auto step = chain; step; step = step->prev) names.push_back(step->sceneName);
  return names;
}

std::shared_ptr<ContentRoutes::SceneChain> ContentRoutes::FindPrev(const std::string& name) {
  // The search starts behind the present step, so a page never finds itself. If a name occurs
  // twice, the nearer step wins; null means that it isn't on the way.
  auto step = ChainData().prev;
  while (step && step->sceneName != name) step = step->prev;
  return step;
}

std::string ContentRoutes::PrevPageName() { return ChainData().prev ? chain->prev->sceneName : ""; }

std::vector<Ref<engine::Scene>> ContentRoutes::ScenesOf(const SceneChain& step) {
  std::vector<Ref<engine::Scene>> found;
  // Sub scenes come in the order they were added and the step's own scene last, an order that
  // UnloadSubScene builds on. Entries are null for scenes that are still loading, so callers must
  // check.
  for (const std::string& name : step.subSceneName) {
    const auto sub = step.subScenes.find(name);
    if (sub != step.subScenes.end()) found.push_back(sub->second->scene);
  }
  found.push_back(step.scene);
  return found;
}

std::vector<Ref<engine::Scene>> ContentRoutes::ScenesOfAllPages() {
  std::vector<Ref<engine::Scene>> found;
  for (BaseContentPage* page : App::Get().scenes.FindAll<BaseContentPage>(true)) {
    found.emplace_back(page->node->GetScene());
  }
  return found;
}

// ---------------------------------------------------------------- navigation

void ContentRoutes::NavigateNextPage(BaseContentPage* now, const std::string& next) {
  // Navigate runs this plan twice, once to learn the next frame and once under the cover, so it
  // builds a fresh step each time and leaves the chain as it is.
  Navigate(next, [this, page = Ref<BaseContentPage>(now), next] {
    auto target = std::make_shared<SceneChain>();
    target->sceneName = next;
    target->prev = chain;
    return Move{target, {ChainData().scene}, ArgsOf(page)};
  });
}

void ContentRoutes::NavigatePrevPage(BaseContentPage* page, const std::string& prevPageName) {
  // The page's own handler goes first, even when a certain page was asked for.
  if (page->onPrevClick) return page->onPrevClick();
  prevPageName.empty() ? NavigatePrevPageSingle(page) : NavigatePrevPageSelect(page, prevPageName);
}

/// Only the first page has nobody behind it: it leads home.
void ContentRoutes::NavigatePrevPageSingle(BaseContentPage* page) {
  if (ChainData().prev) return NavigatePrevPageSelect(page, chain->prev->sceneName);
  // On Home with nothing behind it, a step back does nothing.
  if (chain->sceneName != home) NavigatePrevPageSelect(page, home);
}

void ContentRoutes::NavigatePrevPageSelect(BaseContentPage* page, const std::string& prevPageName) {
  Navigate(prevPageName, [this, from = Ref<BaseContentPage>(page), prevPageName] {
    // Steps in between fall away: on the way Home, A, B, C, going back to A makes A's step the
    // present one, with Home still behind it. Its scene is loaded anew.
    if (auto target = FindPrev(prevPageName)) return Move{target, ScenesOf(ChainData()), ArgsOf(from)};
    // Nothing to go back to: the page becomes the start of a new way.
    auto root = std::make_shared<SceneChain>();
    root->sceneName = prevPageName;
    return Move{root, ScenesOfAllPages(), ArgsOf(from)};
  });
}

void ContentRoutes::ReplacePage(const std::string& pageName, std::any args) {
  Navigate(pageName, [pageName, args = std::move(args)] {
    auto root = std::make_shared<SceneChain>();
    root->sceneName = pageName;
    // The arguments are copied, not moved out, because the plan is run a second time.
    return Move{root, ScenesOfAllPages(), args};
  });
}

void ContentRoutes::SpecialLoad(const std::string& sceneName, std::any args) {
  if (!Knows(sceneName)) {
    // The title itself is excluded, or an unknown title would call this without end.
    if (sceneName != title) SpecialLoad(title, {});
    return;
  }
  // Makes any move under way outdated: its fade callback no longer departs, and its scene is
  // unloaded once it has loaded.
  ++navigation;
  isSceneLoading = true;
  chrome->fade->SetReach(PageFade::Reach::Screen);  // whatever another page has kept lit goes, too
  auto root = std::make_shared<SceneChain>();
  root->sceneName = sceneName;
  Depart({root, ScenesOfAllPages(), std::move(args)});
}

void ContentRoutes::Navigate(const std::string& target, std::function<Move()> plan) {
  if (isSceneLoading) return;
  if (!Knows(target)) {
    // This works only because isSceneLoading isn't set yet; otherwise ReplacePage would be turned
    // away.
    if (target != title) ReplacePage(title, {});
    return;
  }
  isSceneLoading = true;
  const int number = ++navigation;
  ReadPicturesAhead(target);
  // Comes before the plan, so arguments that the page sets in FadeStart already count for the next
  // frame.
  if (BaseContentPage* page = CurrentPage()) page->FadeStart();
  const ContentOption frame = FrameOf(target, plan().args);
  chrome->SceneFadeTo(frame, [this, number, plan = std::move(plan)] {
    // SpecialLoad may have taken over during the fade. Otherwise the plan is made again, with the
    // arguments as they are now.
    if (number == navigation) Depart(plan());
  });
}

/// The old page is over before the new one is made: what it frees at its end belongs to everybody. Of its frame
/// goes what the new one doesn't have: a story can appear while the dialog before it still closes.
void ContentRoutes::Depart(Move move) {
  chrome->PutAwayBut(FrameOf(move.target->sceneName, move.args));
  const BaseContentPage* last = CurrentPage();
  // Copied before the unloading, which takes the page and its name along.
  const std::string left = last ? last->pageName : "";
  for (const auto& scene : move.leaving) {
    if (scene) App::Get().scenes.Unload(*scene);
  }
  chain = move.target;
  // A step that is returned to still holds its former scene; clearing it keeps CurrentPage from
  // looking there.
  chain->scene = nullptr;
  App::Get().routines.Start(*this, LoadScene(navigation, chain, left, std::move(move.args)));
}

// The parameters are taken by value because the routine outlives the call that starts it.
Routine ContentRoutes::LoadScene(int number, std::shared_ptr<SceneChain> target, std::string left, std::any args) {
  const auto load = App::Get().scenes.Load(target->sceneName, LoadMode::Additive);
  const auto isDone = [load] { return load->isDone; };
  co_await Until(isDone);
  // A newer move is in charge, so this one removes only what it loaded itself and leaves
  // isSceneLoading to the other.
  if (number != navigation) {
    if (load->scene) App::Get().scenes.Unload(*load->scene);
    co_return;
  }
  if (!load->scene) {
    if (target->sceneName != title) SpecialLoad(title, {});
    co_return;
  }
  target->scene = load->scene;
  // Cleared before the introduction, since SceneFadeIn and Navigate do nothing while it is set.
  isSceneLoading = false;
  Introduce(*load->scene, left, std::move(args));
  pageCame.Emit();
}

void ContentRoutes::Introduce(engine::Scene& scene, const std::string& left, std::any args) {
  auto* page = scene.Root().GetFirstBelow<BaseContentPage>(true);
  if (!page) {
    LogError("The scene \"" + scene.name + "\" holds no page");
    page = &scene.Root().Add<BaseContentPage>();  // one that leads back
    page->option.visibleTitle = page->option.visiblePrevBtn = true;
  }
  // Set before the arguments arrive, so OnReceiveArgs can already use the routes and cameFrom.
  page->routes = this;
  page->cameFrom = left;
  Attempt(scene.name + ", arguments", [&] { page->OnReceiveArgs(std::move(args)); });
  // Reads what the page has kept rather than what was passed in, as a page started with OwnArgs
  // supplies its own.
  FrameByArgs::Apply(page->pageName, page->receivedArgs, page->option);
  page->isLoaded = true;
  page->OnLoaded(SystemScene::CommonCamera());
}

// ---------------------------------------------------------------- sub pages

void ContentRoutes::AddSubPage(const std::string& pageName, std::any args) {
  auto& names = ChainData().subSceneName;
  if (std::find(names.begin(), names.end(), pageName) != names.end()) return;
  if (!Knows(pageName)) return;
  // Listed before loading starts, so a second call for the same page is refused while the first
  // still loads.
  names.push_back(pageName);
  App::Get().routines.Start(*this, LoadSubScene(chain, pageName, std::move(args)));
}

Routine ContentRoutes::LoadSubScene(std::shared_ptr<SceneChain> beside, std::string pageName, std::any args) {
  const auto load = App::Get().scenes.Load(pageName, LoadMode::Additive);
  // Stored before the wait, so that RemoveSubPage can withdraw a page that is still loading.
  beside->subScenes[pageName] = load;
  const auto isDone = [load] { return load->isDone; };
  co_await Until(isDone);
  if (!load->scene) co_return;
  // Meanwhile the page may have moved on, or have removed this one, and even added it anew.
  const auto wanted = beside->subScenes.find(pageName);
  // Comparing the loads tells apart two rounds of one name: after add, remove and add, the entry
  // holds the second load, so the first one's scene is unloaded.
  if (beside != chain || wanted == beside->subScenes.end() || wanted->second != load) {
    UnloadSubScene(*load->scene);
    co_return;
  }
  Introduce(*load->scene, beside->sceneName, std::move(args));
}

void ContentRoutes::RemoveSubPage(const std::string& pageName) {
  SceneChain& step = ChainData();
  // Nothing was erased, so the page isn't open here.
  if (std::erase(step.subSceneName, pageName) == 0) return;
  const auto sub = step.subScenes.extract(pageName);
  // Without a scene yet, taking the entry out is enough: LoadSubScene misses it later and unloads
  // the scene itself.
  if (sub && sub.mapped()->scene) UnloadSubScene(*sub.mapped()->scene);
}

/// The newest of the pages that are left is the present one then.
void ContentRoutes::UnloadSubScene(engine::Scene& scene) {
  App::Get().scenes.Unload(scene);
  // The list always holds the step's own scene, so its end can be stepped back by one. Sub scenes
  // S1 and S2 with own scene M turn from S1, S2, M into M, S1, S2, and the last page set, that of
  // S2, stays current.
  auto left = ScenesOf(ChainData());
  std::ranges::rotate(left, left.end() - 1);  // the one beside which they stand comes first
  for (const auto& one : left) {
    auto* page = one ? one->Root().GetFirstBelow<BaseContentPage>(true) : nullptr;
    if (page) DialogManager::Instance()->SetCurrentContentPage(page);
  }
}

// ---------------------------------------------------------------- fades

void ContentRoutes::SceneFade(Action cb) {
  if (BaseContentPage* page = CurrentPage()) page->FadeStart();
  chrome->SceneFade(std::move(cb));
}

void ContentRoutes::SceneFadeIn(Action cb) {
  // Uncovering now would show the screen before the next page is there; that page's own fade in
  // follows later.
  if (isSceneLoading) return;
  chrome->SceneFadeIn([this, number = navigation, cb = std::move(cb)] {
    // If another move has begun meanwhile, the callback belongs to a page that is being left and
    // is dropped.
    if (number == navigation) Run(cb);
  });
}

}  // namespace Zeph::System
