/*
 * Gives callers one place from which to steer header, footer, title, background and covers.
 * Visibility calls set a property on the part concerned. For the covers, selectLoadTips decides
 * whether the plain fade alone hides a change of scenes or the tips screen takes over from it. The
 * loading overlay is separate from both and has its own calls.
 */
#include "ui/system/hftb_adapter.h"

#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "ui/system/back_ground.h"
#include "ui/system/fade.h"
#include "ui/system/footer.h"
#include "ui/system/header.h"
#include "ui/system/loading.h"
#include "ui/system/loading_tips.h"
#include "ui/system/title.h"

namespace Zeph::System {
namespace {

const Kind<HFTBAdapter> kind("HFTBAdapter");

}  // namespace

void HFTBAdapter::Wire(Wires& w) {
  w(header, "header")(footer, "footer")(title, "title")(bg, "bg")(fade, "fade")(load, "load")(loadTips, "loadTips");
}

// A handler set on the adapter is passed on to the part it belongs to.
void HFTBAdapter::Awake() {
  headerHandler.Subscribe(*this, [this](IHeaderHandler* handler) { header->SetHandler(handler); });
  footerHandler.Subscribe(*this, [this](IFooterHandler* handler) { footer->SetHandler(handler); });
  titleHandler.Subscribe(*this, [this](ITitleHandler* handler) { title->SetHandler(handler); });
  bgHandler.Subscribe(*this, [this](IBGHandler* handler) { bg->SetHandler(handler); });
}

void HFTBAdapter::SetHeaderVisible(bool visible) { header->visible.Set(visible); }
void HFTBAdapter::SetFooterVisible(bool visible) { footer->visible.Set(visible); }
void HFTBAdapter::SetTitleVisible(bool visible) { title->titleVisible.Set(visible); }
void HFTBAdapter::SetPrevVisible(bool visible) { title->btnVisible.Set(visible); }
void HFTBAdapter::SetBackGroundVisible(bool visible) { bg->visible.Set(visible); }
void HFTBAdapter::SetTitle(const std::string& name) { title->titleName = name; }

// The slide is started here, so it runs whether or not the caller waits on the returned routine.
Routine HFTBAdapter::ShowTitle() {
  Routine slide;
  StartRoutine(slide, title->Show());
  return slide;
}

Routine HFTBAdapter::CloseTitle() {
  Routine slide;
  StartRoutine(slide, title->Close());
  return slide;
}

// ---------------------------------------------------------------- covers

/// With the tips screen chosen, it comes up over the cover while the next page loads.
void HFTBAdapter::SceneFade(Action cb) {
  fade->SceneFade([this, cb = std::move(cb)] {
    // The choice is read once the screen is covered, not at the call. The plain cover opens after
    // the tips' fade has completed, while cb runs without waiting for that.
    if (selectLoadTips) loadTips->SceneFade([this] { fade->Open(); });
    Run(cb);
  });
}

void HFTBAdapter::SceneFadeIn(Action cb) {
  if (!selectLoadTips) return fade->SceneFadeIn(std::move(cb));
  // Tips that are not displaying may not have opened the plain cover yet, so it is opened here at
  // once.
  if (!loadTips->IsDisplaying()) fade->Open();
  loadTips->SceneFadeIn(std::move(cb));
}

void HFTBAdapter::SetFadeInTiming() {
  // With the tips chosen SceneFadeIn doesn't fade the plain cover away, so it isn't put up here.
  if (!selectLoadTips) fade->SetFadeInTiming();
}

void HFTBAdapter::LoadingWithoutTransition() { load->StartLoading(); }
void HFTBAdapter::DovEdaLoadingEnd(Action action) { load->EndLoading(std::move(action)); }
void HFTBAdapter::TempHideDovEdaLoading(Action action) { load->TempHide(std::move(action)); }
void HFTBAdapter::TempShowDovEdaLoading() { load->TempShow(); }
void HFTBAdapter::SetDovEdaTempHideFlagFalse() { load->SetIsTempHidingFalse(); }

void HFTBAdapter::ReloadHeader() {
  // ReloadFooter has an empty body, so only the header changes.
  header->ReloadHeader();
  footer->ReloadFooter();
}

}  // namespace Zeph::System
