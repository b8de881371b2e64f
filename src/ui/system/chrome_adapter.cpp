/*
 * Drives the parts that frame a page and the covers that hide a change of page, largely by
 * forwarding each call to the part concerned. Visibility is kept in those parts, and ReachBetween
 * reads it back to decide how much of the screen a fade may darken. Covering and uncovering take
 * one of two paths, chosen by selectLoadTips: the plain fade alone, or the tips screen, which
 * takes over once the fade has closed.
 */
#include "ui/system/chrome_adapter.h"

#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "ui/system/back_ground.h"
#include "ui/system/content_option.h"
#include "ui/system/footer.h"
#include "ui/system/header.h"
#include "ui/system/loading.h"
#include "ui/system/loading_tips.h"
#include "ui/system/page_fade.h"
#include "ui/system/title.h"

namespace Zeph::System {
namespace {

const Kind<ChromeAdapter> kind("ChromeAdapter");

/// Where both pages have tabs, those stay lit. So does the title board; a header comes and goes with its page.
PageFade::Reach ReachBetween(const ChromeAdapter& now, const ContentOption& next) {
  if (!now.footer->visible.Get() || !next.visibleFooter) return PageFade::Reach::Screen;
  // All three must agree for Reach::Page. If both pages have tabs and a title board but only the
  // next has a back button, btnVisible is false against true, and the fade covers everything below
  // the tabs.
  const bool isSameHead = now.header->visible.Get() == next.visibleHeader &&
                          now.title->titleVisible.Get() == next.visibleTitle &&
                          now.title->btnVisible.Get() == next.visiblePrevBtn;
  return isSameHead ? PageFade::Reach::Page : PageFade::Reach::BelowTabs;
}

}  // namespace

void ChromeAdapter::Wire(Wires& w) {
  w(header, "header")(footer, "footer")(title, "title")(bg, "bg")(fade, "fade")(load, "load")(loadTips, "loadTips");
}

void ChromeAdapter::SetHeaderVisible(bool visible) { header->visible.Set(visible); }
void ChromeAdapter::SetFooterVisible(bool visible) { footer->visible.Set(visible); }
void ChromeAdapter::SetTitleVisible(bool visible) { title->titleVisible.Set(visible); }
void ChromeAdapter::SetPrevVisible(bool visible) { title->btnVisible.Set(visible); }
void ChromeAdapter::SetBackGroundVisible(bool visible) { bg->visible.Set(visible); }

void ChromeAdapter::PutAwayBut(const ContentOption& next) {
  // This only hides. A part that the next page has but that is hidden now stays hidden here.
  if (!next.visibleHeader) SetHeaderVisible(false);
  if (!next.visibleFooter) SetFooterVisible(false);
  if (!next.visibleTitle) SetTitleVisible(false);
  if (!next.visiblePrevBtn) SetPrevVisible(false);
  if (!next.visibleBg) SetBackGroundVisible(false);
}

void ChromeAdapter::SetTitle(const std::string& name) { title->titleName.Set(name); }

Routine ChromeAdapter::ShowTitle() {
  Routine slide;
  StartRoutine(slide, title->Show());
  return slide;
}

Routine ChromeAdapter::CloseTitle() {
  Routine slide;
  StartRoutine(slide, title->Close());
  return slide;
}

// ---------------------------------------------------------------- covers

void ChromeAdapter::SceneFade(Action cb) { SceneFadeTo({}, std::move(cb)); }

/// With the tips screen chosen, it comes up over the cover while the next page loads.
void ChromeAdapter::SceneFadeTo(const ContentOption& next, Action cb) {
  // Compared before the fade begins, while the old frame still shows: the routes' callback hides
  // parts of it. The empty option from SceneFade has no footer, so it covers the whole screen.
  fade->SetReach(ReachBetween(*this, next));
  fade->SceneFade([this, cb = std::move(cb)] {
    // The callback below doesn't wait for the tips, so loading begins while they come up. The fade
    // opens beneath them only when they report back.
    if (selectLoadTips) loadTips->SceneFade([this] { fade->Open(); });
    Run(cb);
  });
}

void ChromeAdapter::SceneFadeIn(Action cb) {
  if (!selectLoadTips) return fade->SceneFadeIn(std::move(cb));
  // Tips that aren't up can't have opened the fade beneath them, so it is opened here.
  if (!loadTips->IsDisplaying()) fade->Open();
  loadTips->SceneFadeIn(std::move(cb));
}

void ChromeAdapter::SetFadeInTiming() {
  if (!selectLoadTips) fade->SetFadeInTiming();
}

void ChromeAdapter::LoadingWithoutTransition() { load->StartLoading(); }
void ChromeAdapter::EndLoading(Action action) { load->EndLoading(std::move(action)); }
void ChromeAdapter::HideLoadingForNow(Action action) { load->TempHide(std::move(action)); }
void ChromeAdapter::ShowLoadingAgain() { load->TempShow(); }
void ChromeAdapter::ForgetHiddenLoading() { load->SetIsTempHidingFalse(); }

void ChromeAdapter::ReloadHeader() {
  header->ReloadHeader();
  footer->ReloadFooter();
}

}  // namespace Zeph::System
