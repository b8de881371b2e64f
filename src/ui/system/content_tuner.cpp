/*
 * Joins the ContentRoutes it creates to the footer and the title. Footer taps become page
 * replacements, the back button a step back, and outside requests a SpecialLoad. When a page has
 * come, the routes' signal makes the footer mark a tab found from the way back. Without an adapter
 * at construction there are no routes and no subscriptions.
 */
#include "ui/system/content_tuner.h"

#include <map>

#include "engine/app.h"
#include "engine/scene/scene.h"
#include "ui/system/base_content_page.h"
#include "ui/system/chrome_adapter.h"
#include "ui/system/content_routes.h"
#include "ui/system/footer.h"
#include "ui/system/title.h"

namespace Zeph::System {
namespace {

const std::map<FooterTab, std::string> footerList = {{FooterTab::HOME, "Home"},
                                                     {FooterTab::PARTNER, "PartnerStory"},
                                                     {FooterTab::LIBRARY, "Library"},
                                                     {FooterTab::SHOP, "Shop"},
                                                     {FooterTab::MENU, "Menu"}};

}  // namespace

ContentTuner::ContentTuner() : adapter(App::Get().scenes.FindFirst<ChromeAdapter>(true)) {
  if (!adapter) return;
  routes = std::make_unique<ContentRoutes>(*adapter);
  routes->pageCame.Subscribe(*this, [this] { adapter->GetFooter()->ShowPlace(Place()); });
  adapter->GetFooter()->tapped.Subscribe(*this, [this](FooterTab type) { OnFooterBtnClick(type); });
  adapter->title->prevTapped.Subscribe(*this, [this] { OnClickPrev(); });
}

// Defined here, where ContentRoutes is a complete type, because the unique_ptr has to delete it.
ContentTuner::~ContentTuner() = default;

void ContentTuner::LoadContent(const std::string& sceneName, std::any args) {
  // Whatever is shown goes at once, and the next page fades itself in. The first one of all is there at once.
  if (routes->CurrentPage()) adapter->SetFadeInTiming();
  routes->SpecialLoad(sceneName, std::move(args));
}

void ContentTuner::OnFooterBtnClick(FooterTab type) {
  const auto tab = footerList.find(type);
  if (tab == footerList.end()) return;
  const BaseContentPage* current = routes->CurrentPage();
  const std::string left = current ? current->pageName : "";
  // While a page is on its way there is no current one, so left is empty, equals no tab's page and
  // the tap goes on to ReplacePage.
  if (left == tab->second) return;
  // The partners' page is a detour from wherever one is: its arrow leads back there.
  routes->ReplacePage(tab->second, type == FooterTab::PARTNER ? std::any(left) : std::any());
  if (routes->IsSceneLoading()) adapter->GetFooter()->ShowPlace(type);
}

// The first name in the way back that belongs to a tab wins: with Library listed before Home the
// answer is LIBRARY.
FooterTab ContentTuner::Place() const {
  for (const std::string& name : routes->WayBack()) {
    for (const auto& [type, page] : footerList) {
      if (page == name) return type;
    }
  }
  return FooterTab::NUN;
}

void ContentTuner::OnClickPrev() {
  if (BaseContentPage* current = routes->CurrentPage()) routes->NavigatePrevPage(current, {});
}

}  // namespace Zeph::System
