#include <benchmark/benchmark.h>

#include <algorithm>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <string>
#include <string_view>

#include "bench/at_home.h"
#include "engine/platform/memory.h"
#include "engine/scene/input.h"
#include "engine/scene/scene.h"
#include "engine/sound/sound.h"
#include "engine/window/offscreen.h"
#include "scenario/novel_app.h"
#include "scenario/page/novel_canvas_controller.h"
#include "scenario/story_start.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/system/base_content_page.h"

using namespace Zeph;

namespace {

constexpr int chapter = 100102001, chapterWithManyPictures = 100202002;

/// Of this process: "Private_Dirty:" is its own, "Rss:" has the code of libraries, too, as a task manager shows it.
double Megabytes(std::string_view kind) {
  std::ifstream figures("/proc/self/smaps_rollup");
  for (std::string word; figures >> word;) {
    if (word == kind && figures >> word) return std::stod(word) / 1024;
  }
  return 0;
}

/// A story, opened from home.
struct AtStory : AtHome {
  explicit AtStory(int stage = chapter) : screen(app, 640, 1136) {
    app.draw = [this] { screen.Draw(); };
    Novel::StoryStart::Read(stage, nullptr, [](const Novel::NovelShareData& story) {
      DialogManager::Instance()->CurrentContentPage()->GoTo<Novel::NovelCanvasController>(story);
    });
  }
  /// Answers how long it took.
  double PlayTo(std::string_view tag) {
    const double begin = ProcessorTime();
    while (!Reading() || !Reading()->CurrentTag().Is(tag)) app.Frame(frame);
    return ProcessorTime() - begin;
  }
  Novel::Reading* Reading() const {
    const auto* root = app.scenes.FindFirst<Novel::NovelApp>();
    return root ? root->GetReading() : nullptr;
  }
  engine::Offscreen screen;
};

/// From the tap to the picture that opens the chapter: what the processor does for it.
void OpenStory(benchmark::State& state) {
  for (auto _ : state) state.SetIterationTime(AtStory().PlayTo("title_show"));
}
BENCHMARK(OpenStory)->Unit(benchmark::kMillisecond)->UseManualTime();

/// A page of dialogue, while its reader thinks: as many frames a second as the window has, with music.
void DialogueAtRest(benchmark::State& state) {
  AtStory story;
  story.app.sound.listener = [](const float*, size_t) {};
  story.PlayTo("p");
  const double step = 1.0 / story.app.frameRate;
  for (int i = 0; i < 120; ++i) story.app.Frame(step);
  const double begin = ProcessorTime();
  for (auto _ : state) story.app.Frame(step);
  const double played = static_cast<double>(state.iterations()) * step;
  state.counters["of one core"] = (ProcessorTime() - begin) / played;
}
BENCHMARK(DialogueAtRest)->Unit(benchmark::kMicrosecond)->Iterations(3000);

/// Pages that are turned with a finger, a second on each: frames that keep the main thread for longer than 12 ms.
void ReadPages(benchmark::State& state) {
  AtStory story;
  story.PlayTo("p");
  const auto& reading = *story.Reading();
  int frames = 0, late = 0;
  const auto step = [&] {
    const double begin = ProcessorTime(CLOCK_THREAD_CPUTIME_ID);
    story.app.Frame(1.0 / story.app.frameRate);
    late += ProcessorTime(CLOCK_THREAD_CPUTIME_ID) - begin > 0.012;
  };
  for (auto _ : state) {
    for (const size_t page = reading.Store.GetState().next;
         reading.Store.GetState().next == page || !reading.CurrentTag().Is("p");) {
      if (++frames % 60 == 1) story.app.input.PointerDown(0, {});
      if (frames % 60 == 5) story.app.input.PointerUp(0, {});
      step();
    }
  }
  state.counters["late frames"] = late;
}
BENCHMARK(ReadPages)->Unit(benchmark::kMillisecond)->Iterations(22);

/// From the first line to the end of a story: tags a second.
void SkipStory(benchmark::State& state) {
  size_t tags = 0;
  for (auto _ : state) {
    AtStory story;
    story.PlayTo("p");
    const auto& reading = *story.Reading();
    const size_t from = reading.Store.GetState().next;
    const double begin = ProcessorTime();
    story.Reading()->Skip(true, {1});
    while (reading.IsCatchingUp()) story.app.Frame(frame);
    state.SetIterationTime(ProcessorTime() - begin);
    tags += reading.Store.GetState().next - from;
  }
  state.SetItemsProcessed(static_cast<int64_t>(tags));
}
BENCHMARK(SkipStory)->Unit(benchmark::kMillisecond)->UseManualTime()->Iterations(5);

/// What this program is called with to print the figure of `StoryMemory`.
constexpr const char* memoryAlone = "--story-memory";

/// The most that it holds on any of the first pages, in a process of its own: what other benchmarks leave behind
/// would count, too.
void StoryMemory(benchmark::State& state) {
  const std::string program = std::filesystem::read_symlink("/proc/self/exe");
  for (auto _ : state) {
    FILE* said = popen(('"' + program + "\" " + memoryAlone).c_str(), "r");
    double most = 0, resident = 0;
    const bool isRead = said && fscanf(said, "%lf %lf", &most, &resident) == 2;
    if ((said && pclose(said) != 0) || !isRead) return state.SkipWithError("the story can't be measured");
    state.counters["MB"] = most;
    state.counters["MB resident"] = resident;
  }
}
BENCHMARK(StoryMemory)->Unit(benchmark::kMillisecond)->Iterations(1);

}  // namespace

bool PrintStoryMemory(int argc, char** argv) {
  if (argc != 2 || argv[1] != std::string_view(memoryAlone)) return false;
  BeThrifty();
  double most = 0, resident = 0;
  AtStory story(chapterWithManyPictures);
  for (int page = 0; page < 15; ++page) {
    story.PlayTo("p");
    ReturnMemory();
    most = std::max(most, Megabytes("Private_Dirty:"));
    resident = std::max(resident, Megabytes("Rss:"));
    story.Reading()->ReadOnFrom("p");
    story.app.Frame(frame);
    story.app.Frame(frame);
  }
  printf("%.1f %.1f\n", most, resident);
  return true;
}
