/*
 * Holds the program's entry point and benchmarks for basic work: building a layout, laying out
 * text, running a frame, reading tables and storing the end of a story. Each prepares its data
 * before the timed loop, so only the loop's body counts. The entry point first handles the call
 * that prints a story's memory use, and otherwise runs the benchmarks that were registered at
 * start-up.
 */
#include <benchmark/benchmark.h>

#include "bench/at_home.h"
#include "data/master_data_pack.h"
#include "data/records/json.h"
#include "data/tables/master_tables.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/store/json.h"
#include "engine/widgets/label.h"
#include "engine/window/offscreen.h"
#include "game/game_manager.h"
#include "net/cache/util_file.h"
#include "net/cache/util_security.h"
#include "net/connect_container.h"

using namespace engine;

namespace {

/// The one with the most nodes: the system scene.
void InstantiateLargestLayout(benchmark::State& state) {
  AtHome home;
  for (auto _ : state) benchmark::DoNotOptimize(home.app.templates.Make("Scenes/System"));
}
BENCHMARK(InstantiateLargestLayout)->Unit(benchmark::kMillisecond);

void LayOutPageOfText(benchmark::State& state) {
  AtHome home;
  std::string text;
  // Counts bytes, not signs: each sign takes three in UTF-8, so a round adds 47 signs or 141
  // bytes, and the loop ends after nine rounds with 1269 bytes.
  while (text.size() < 1200)
    text += "灯台の島には、海のむこうから手紙が届きます。だれにも読まれなかった手紙は、夜の書庫で眠ります。";
  Label& label = home.app.scenes.Active().Root().AddChild().Add<Label>();
  label.SetStyle("article");
  float width = 540;
  for (auto _ : state) {
    // Width and text both differ from the round before, so a layout kept from there can't serve
    // again.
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
// Real time, because waiting in Finish for the drawing needn't cost this thread any processor
// time.
BENCHMARK(RedrawnFrame)->Unit(benchmark::kMillisecond)->UseRealTime();

/// Ten thousand rows in the tables that ship, from the stored files to what the game reads.
void ReadMasterTables(benchmark::State& state) {
  Zeph::MasterTables tables;
  std::vector<std::string> files;
  for (size_t i = 0; i < tables.startCount; ++i) {
    const auto& [name, type, rows] = tables.Tables()[i];
    nlohmann::json row;
    for (const Zeph::Column& column : type.columns) {
      row[column.name] = 20112010;
      if (column.kind == Zeph::Column::Kind::Text) row[column.name] = "灯台の島には、手紙が届きます";
    }
    // The division rounds down, and the added row makes up for it: with 40 tables each gets 251
    // rows, 10040 in all.
    const nlohmann::json file = {{name, std::vector<nlohmann::json>(10000 / tables.startCount + 1, row)}};
    // Encrypted here, untimed, because the loop starts from the stored form and has to decrypt it.
    files.push_back(Zeph::UtilSecurity::EncryptionString(file.dump()));
  }
  for (auto _ : state) {
    for (size_t i = 0; i < tables.startCount; ++i) {
      const auto& [name, type, rows] = tables.Tables()[i];
      const std::string text = Zeph::UtilFile::JsonShaping(Zeph::UtilSecurity::DecryptionString(files[i]));
      rows = Zeph::ReadJsonTable(text, name, type);
    }
  }
}
BENCHMARK(ReadMasterTables)->Unit(benchmark::kMillisecond);

/// An episode with questions, read by somebody who has played before: its rules, its databases and the answer.
void EndStory(benchmark::State& state) {
  AtHome home;
  Zeph::GameManager& game = *Zeph::GameManager::Instance();
  // Master data without any question gives no stage to end, so the benchmark is skipped with a
  // message.
  const auto question = game.master->m_novel_select_main.At(0);
  if (!question) return state.SkipWithError("there are no stories");
  Zeph::ConnectContainer request("quest/novel/end");
  request.argParams["stage_id"] = question->stage_id;
  request.argParams["selection"] = {"1", "1"};
  request.errorCallBack = [&](const Zeph::Answer&) { state.SkipWithError("the story can't be stored"); };
  for (auto _ : state) game.AccessRequest(request);
}
BENCHMARK(EndStory)->Unit(benchmark::kMillisecond);

}  // namespace

int main(int argc, char** argv) {
  // Has to come before the library looks at the arguments: --story-memory isn't one of its own and
  // would be refused below. The calling benchmark also expects the exit code 0.
  if (PrintStoryMemory(argc, argv)) return 0;
  benchmark::Initialize(&argc, argv);
  if (benchmark::ReportUnrecognizedArguments(argc, argv)) return 1;
  benchmark::RunSpecifiedBenchmarks();
  benchmark::Shutdown();
}
