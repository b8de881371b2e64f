/*
 * Times a story message with readings above its words: laying it out anew, and revealing it sign
 * by sign. Both put a label into the running home scene and give it the same marked text; the
 * second one's argument separates the cost of revealing from that of the frame and of drawing.
 */
#include <benchmark/benchmark.h>

#include "bench/at_home.h"
#include "engine/scene/node.h"
#include "engine/scene/scene.h"
#include "engine/widgets/label.h"
#include "engine/window/offscreen.h"

using namespace engine;

namespace {

/// Three lines of fifteen signs.
constexpr auto message =
    "この{便箋:びんせん}は、{標:しるべ}が海から拾った。\nだれにも読まれずに、七年もの間、\n{硝子:ガラス}"
    "の瓶で波に揺られていた。";

Label& MessageOf(App& app) {
  Node& node = app.scenes.Active().Root().AddChild();
  node.SetSize({532, 222});
  Label& label = node.Add<Label>();
  label.SetStyle("story");
  label.SetFit({.wraps = true});
  return label;
}

MarkedText Read() {
  MarkedText text = Label::Read(message);
  TakeReadings(text);
  return text;
}

void LayOutMessage(benchmark::State& state) {
  AtHome home;
  Label& label = MessageOf(home.app);
  for (auto _ : state) {
    // Emptied first, so that the label is never given the text it already shows.
    label.SetText("");
    label.SetText(Read());
    benchmark::DoNotOptimize(label.LineCount());
  }
}
BENCHMARK(LayOutMessage)->Unit(benchmark::kMicrosecond);

/// One more sign in every frame, over a page that stands still. 0: nothing is drawn; 1: nothing is new either, to
/// compare; 2: with drawing.
void RevealMessage(benchmark::State& state) {
  AtHome home;
  Label& label = MessageOf(home.app);
  label.SetText(Read());
  Offscreen screen(home.app, 640, 1136);
  home.app.draw = [&] {
    if (state.range(0) == 2) screen.Draw(), screen.Finish();
  };
  home.app.Frame(frame);
  int signs = 0;
  for (auto _ : state) {
    // Runs from 1 to the number of signs and then starts over: with 45 signs, 44 leads to 45 and
    // 45 to 1. It never shows none.
    if (state.range(0) != 1) label.ShowOnly(signs = signs % label.SignCount() + 1);
    home.app.Frame(frame);
  }
}
BENCHMARK(RevealMessage)->Arg(0)->Arg(1)->Arg(2)->Unit(benchmark::kMicrosecond);

}  // namespace
