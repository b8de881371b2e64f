#include <algorithm>
#include <filesystem>
#include <fstream>
#include <random>
#include <sstream>

#include "engine/scene/template.h"
#include "scenario/novel_app.h"
#include "scenario/page/novel_canvas_controller.h"
#include "tests/support/running_game.h"
#include "tests/support/source_folder.h"

using namespace Zeph;
using namespace Zeph::Novel;

namespace {

/// The tour through all tags, as its writer left it.
std::string Reel() {
  std::ifstream file(SourceFolder() / "content/stories/scripts/reel.txt");
  std::ostringstream text;
  text << file.rdbuf();
  return text.str();
}

/// A bad copy: signs are missing, and lines stand where they don't belong.
std::string Mangled(const std::string& text, unsigned seed) {
  std::mt19937 random(seed);
  const auto below = [&](size_t end) { return std::uniform_int_distribution<size_t>(0, end - 1)(random); };
  std::vector<std::string> lines;
  std::istringstream stream(text);
  for (std::string line; std::getline(stream, line);) lines.push_back(line);
  for (int i = 0; i < 12; ++i) {
    std::string& line = lines[below(lines.size())];
    if (!line.empty()) line.erase(below(line.size()), 1 + below(6));
    std::swap(lines[below(lines.size())], lines[below(lines.size())]);
  }
  std::string mangled;
  for (const std::string& line : lines) mangled += line + "\n";
  return mangled;
}

class MangledStory : public GameAtPage, public testing::WithParamInterface<unsigned> {};

/// Whatever a script says: it ends, or says that it can't go on. It never just stands there.
TEST_P(MangledStory, ComesToAnEnd) {
  const std::string reel = Reel();
  ASSERT_GT(reel.size(), 1000u);
  engine::Node& top = app.scenes.Find("A")->Root().AddChild("Story").FillParent();
  top.Add<NovelCanvasController>();
  for (const char* layout : {"novel/Stage", "novel/Window", "novel/Menu"}) app.templates.Instantiate(layout, &top);
  auto& novel = top.AddChild("App").Add<NovelApp>();
  novel.novelShareDataArgs = std::make_shared<NovelShareDataArgs>();
  novel.novelShareDataArgs->isHistory = true;
  bool isOver = false;
  novel.failed.Subscribe(novel, [&] { isOver = true; });
  novel.SetText(Mangled(reel, GetParam()));

  Reading& reading = *novel.GetReading();
  for (int i = 0; i < 9000 && !isOver; ++i) {
    Frames(1, 0.1);
    reading.ReadOnFrom("p");
    isOver = isOver || reading.CurrentTag().Is("scene");
    if (!reading.CurrentTag().Is("dialog_show")) continue;
    const auto& read = *reading.Store.GetState().History;
    const auto answer =
        std::find_if(read.rbegin(), read.rend(), [](const TagRef& tag) { return tag->Is("dialog_load"); });
    if (answer == read.rend()) continue;
    reading.Store.Dispatch(JumpScenarioAction{(*answer)->Text("target"), reading.Store.GetState().turn});
  }
  EXPECT_TRUE(isOver) << "it stands at " << reading.CurrentTag().tagLine;
  TakeLog();
}
INSTANTIATE_TEST_SUITE_P(Copies, MangledStory, testing::Range(0u, 8u));

}  // namespace
