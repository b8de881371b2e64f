#include "devtools/performance_view.h"

#include "core/util_string.h"
#include "engine/app.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/label.h"

namespace Zeph {
namespace {

const Kind<PerformanceView> kind("PerformanceView");

}  // namespace

void PerformanceView::Wire(Wires& w) { w(txt, "txt"); }

void PerformanceView::OnEnable() {
  frameCount = 0;
  nexttime = App::Get().RealTime() + 1;
}

void PerformanceView::Update() {
  ++frameCount;
  if (App::Get().RealTime() < nexttime) return;
  // How much memory is used nobody asks in this edition, and nothing collects what is left of it.
  txt->SetText(UtilString::Format("{0}fps\n{1}KB {2}MB\nGC回数 {3}\n", frameCount, 0, 0, 0));
  frameCount = 0;
  ++nexttime;
}

}  // namespace Zeph
