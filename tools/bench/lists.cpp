/*
 * Scrolls the list of a sample scene and reports the time of a frame, with and without drawing,
 * and how often new rows come in. It starts the app itself, since the fixture would open the home
 * page instead.
 */
#include <benchmark/benchmark.h>

#include "bench/at_home.h"
#include "engine/scene/scene.h"
#include "engine/widgets/recycling_list.h"
#include "engine/window/offscreen.h"

using namespace engine;

namespace {

/// A list of 500 rows with pictures, half a row further every frame. Without drawing: what the rows themselves
/// cost.
void ScrollList(benchmark::State& state) {
  App app(AtHome::Setup());
  app.waitsForWorkers = true;
  Zeph::StartGame(app, "ListSamples");
  for (int i = 0; i < 60; ++i) app.Frame(frame);
  Offscreen screen(app, 640, 1136);
  if (state.range(0)) {
    app.draw = [&] {
      screen.Draw();
      screen.Finish();
    };
  }
  auto& list = *app.scenes.FindAll<RecyclingList>().back();
  int rows = 0;
  for (auto _ : state) {
    const int last = list.EndDataIndex();
    const float next = list.Offset().y + 44;
    list.SetOffset({0, next < list.Reach().y ? next : 0});
    app.Frame(frame);
    // Adds at most one a frame, however far the end index has moved; the jump back to the top can
    // count, too.
    rows += list.EndDataIndex() != last;
  }
  // Divided by the number of frames: 50 changes in 100 frames are shown as 0.5.
  state.counters["rows a frame"] = benchmark::Counter(rows, benchmark::Counter::kAvgIterations);
}
BENCHMARK(ScrollList)->ArgName("drawn")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
