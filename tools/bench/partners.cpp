#include <benchmark/benchmark.h>

#include "bench/at_home.h"
#include "engine/window/offscreen.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/system/base_content_page.h"

namespace {

/// A page whose small figures are never quite still. A thirtieth of a second of it is one core's whole.
void FiguresAtRest(benchmark::State& state, const std::string& page) {
  AtHome home;
  engine::Offscreen screen(home.app, 640, 1136);
  home.DrawOn(screen);
  Zeph::DialogManager::Instance()->CurrentContentPage()->StartNextScene(page);
  for (int i = 0; i < 300; ++i) home.app.Frame(frame);  // until the welcome is over
  for (auto _ : state) home.app.Frame(frame);
}
BENCHMARK_CAPTURE(FiguresAtRest, partners, "Partner")
    ->MeasureProcessCPUTime()
    ->Unit(benchmark::kMicrosecond)
    ->Iterations(3000);
BENCHMARK_CAPTURE(FiguresAtRest, shop, "Shop")
    ->MeasureProcessCPUTime()
    ->Unit(benchmark::kMicrosecond)
    ->Iterations(3000);

}  // namespace
