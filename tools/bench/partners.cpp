#include <benchmark/benchmark.h>

#include "bench/at_home.h"
#include "engine/platform/offscreen.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/system/base_content_page.h"

namespace {

/// The partners on duty, who are never quite still. A thirtieth of a second of it is one core's whole.
void PartnersAtRest(benchmark::State& state) {
  AtHome home;
  engine::Offscreen screen(home.app, 640, 1136);
  home.app.draw = [&] {
    screen.Draw();
    screen.Finish();
  };
  Zeph::DialogManager::Instance()->CurrentContentPage()->StartNextScene("Partner");
  for (int i = 0; i < 300; ++i) home.app.Frame(frame);  // until the welcome is over
  for (auto _ : state) home.app.Frame(frame);
}
BENCHMARK(PartnersAtRest)->MeasureProcessCPUTime()->Unit(benchmark::kMicrosecond)->Iterations(3000);

}  // namespace
