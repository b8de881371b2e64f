#include <benchmark/benchmark.h>

#include "core/game_start.h"
#include "engine/app.h"
#include "engine/platform/offscreen.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/widgets/label.h"

using namespace engine;

namespace {

constexpr double frame = 1.0 / 30;

/// The game at home, on its own clock, with the page faded in.
struct AtHome {
  AtHome() : app(Setup()) {
    Zeph::StartGame(app);
    for (int i = 0; i < 60; ++i) app.Frame(frame);
  }
  static App::Setup Setup() {
    App::Setup setup;
    setup.package = Zeph::PackageFolder();
    return setup;
  }
  App app;
};

/// The one with the most nodes: the system scene.
void InstantiateLargestLayout(benchmark::State& state) {
  AtHome home;
  for (auto _ : state) benchmark::DoNotOptimize(home.app.templates.Make("Scenes/System"));
}
BENCHMARK(InstantiateLargestLayout)->Unit(benchmark::kMillisecond);

void LayOutPageOfText(benchmark::State& state) {
  AtHome home;
  std::string text;
  while (text.size() < 1200) text += "灯台の島には、海のむこうから手紙が届きます。だれにも読まれなかった手紙は、夜の書庫で眠ります。";
  Label& label = home.app.scenes.Active().Root().AddChild().Add<Label>();
  label.SetStyle("article");
  float width = 540;
  for (auto _ : state) {
    width = width == 540 ? 541 : 540;
    label.SetText(text + (width == 540 ? "" : "。"));
    benchmark::DoNotOptimize(label.PreferredSize(width));
  }
}
BENCHMARK(LayOutPageOfText)->Unit(benchmark::kMillisecond);

void UnchangedFrame(benchmark::State& state) {
  AtHome home;
  Offscreen screen(home.app, 640, 1136);
  home.app.draw = [&] { screen.Draw(); };
  home.app.Frame(frame);
  for (auto _ : state) home.app.Frame(frame);
}
BENCHMARK(UnchangedFrame)->Unit(benchmark::kMicrosecond);

/// Everything is drawn again, as while a page fades in.
void RedrawnFrame(benchmark::State& state) {
  AtHome home;
  Offscreen screen(home.app, 640, 1136);
  home.app.draw = [&] {
    screen.Draw(true);
    screen.Finish();
  };
  for (auto _ : state) {
    home.app.Redraw();
    home.app.Frame(frame);
  }
}
BENCHMARK(RedrawnFrame)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace

BENCHMARK_MAIN();
