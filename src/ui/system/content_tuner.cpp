#include "ui/system/content_tuner.h"

#include "engine/app.h"
#include "engine/scene/scene.h"
#include "ui/system/chrome_adapter.h"
#include "ui/system/content_routes.h"
#include "ui/system/footer.h"

namespace Zeph::System {

ContentTuner::ContentTuner(IContentReadHandler* readHandler) : handler(readHandler) {}
ContentTuner::~ContentTuner() = default;

void ContentTuner::SetUp() {
  routes = std::make_unique<ContentRoutes>(this);
  adapter = App::Get().scenes.FindFirst<ChromeAdapter>(true);
  inited = static_cast<bool>(adapter);
  if (inited) {
    adapter->headerHandler.Set(this);
    adapter->footerHandler.Set(this);
    adapter->titleHandler.Set(this);
    adapter->bgHandler.Set(this);
  }
  handler->OnContentReaderInited(this);
}

void ContentTuner::LoadContent(const std::string& sceneName, std::any args) {
  // Whatever is shown goes at once, and the next page fades itself in. The first one of all is there at once.
  if (routes->CurrentPage()) adapter->SetFadeInTiming();
  routes->SpecialLoad(sceneName, std::move(args));
}

void ContentTuner::OnFooterBtnClick(FooterTab type) {
  const auto tab = footerList.find(type);
  if (tab == footerList.end()) return;
  const IPage* current = routes->CurrentPage();
  if (current && current->pageName == tab->second) return;
  std::any args;
  if (type == FooterTab::PARTNER && current) args = current->pageName;
  routes->ReplacePage(tab->second, std::move(args));
  if (routes->IsSceneLoading()) adapter->GetFooter()->ShowPlace(type);
}

FooterTab ContentTuner::Place() const {
  for (const std::string& name : routes->WayBack()) {
    for (const auto& [type, page] : footerList) {
      if (page == name) return type;
    }
  }
  return FooterTab::NUN;
}

void ContentTuner::OnClickPrev() {
  if (IPage* current = routes->CurrentPage()) routes->NavigatePrevPage(current, {});
}

void ContentTuner::SetHeaderVisible(bool visible) { adapter->SetHeaderVisible(visible); }
void ContentTuner::SetFooterVisible(bool visible) {
  adapter->SetFooterVisible(visible);
  if (visible) adapter->GetFooter()->ShowPlace(Place());
}
void ContentTuner::SetTitleVisible(bool visible) { adapter->SetTitleVisible(visible); }
void ContentTuner::SetPrevVisible(bool visible) { adapter->SetPrevVisible(visible); }
void ContentTuner::SetBackGroundVisible(bool visible) { adapter->SetBackGroundVisible(visible); }
void ContentTuner::SetTouchEffectVisible(bool visible) { adapter->SetTouchEffectVisible(visible); }
void ContentTuner::SetTitle(const std::string& titleName) { adapter->SetTitle(titleName); }
void ContentTuner::SceneFade(Action cb) { adapter->SceneFade(std::move(cb)); }
void ContentTuner::SceneFadeIn(Action cb) { adapter->SceneFadeIn(std::move(cb)); }
Routine ContentTuner::ShowTitle() { return adapter->ShowTitle(); }
Routine ContentTuner::CloseTitle() { return adapter->CloseTitle(); }

}  // namespace Zeph::System
