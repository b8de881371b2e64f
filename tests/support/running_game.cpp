#include "tests/support/running_game.h"

#include <chrono>
#include <memory>
#include <thread>
#include <utility>

#include "scenario/state/novel_save.h"

std::map<std::string, std::function<void(TestPage&)>> TestPage::onStart;

TestPage::TestPage(std::string name) : ownName(std::move(name)) {}
std::string TestPage::GetPageName() const { return ownName; }
std::string TestPage::GetPageTitle() const { return "「" + ownName + "」"; }
void TestPage::OnStart() {
  if (onStart.contains(ownName)) onStart[ownName](*this);
}

RunningGame::RunningGame(std::filesystem::path package, std::filesystem::path home)
    : RunningApp(std::move(package), std::move(home)) {
  TestPage::onStart.clear();
  Zeph::NovelSave::Instance() = {};  // what a former test has read
  app.scenes.AddMaker({[](const std::string& name) { return name.size() == 1 && name >= "A" && name <= "F"; },
                       [](const std::string& name) {
                         auto top = std::make_unique<engine::Node>(name);
                         top->Add<TestPage>(name);
                         return top;
                       }});
}

void RunningGame::Open(const std::string& page) {
  Zeph::StartGame(app, page);
  // It comes with the game's tables.
  for (double t = 0; t < 10 && !app.scenes.FindFirst<Zeph::BaseContentPage>(true); t += 1.0 / 30) Frames(1);
  Run(1);
}

void RunningGame::Await(const std::function<bool()>& holds) {
  const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(2);
  while (!holds() && std::chrono::steady_clock::now() < end) {
    Frames(1);
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  EXPECT_TRUE(holds()) << "There is " << Loaded();
}

Zeph::BaseContentPage* RunningGame::Page(const std::string& name) {
  for (auto* page : app.scenes.FindAll<Zeph::BaseContentPage>(true)) {
    if (page->pageName == name) return page;
  }
  return nullptr;
}

std::string RunningGame::Loaded() {
  std::string names;
  for (const auto& scene : app.scenes.All()) names += scene->name == "System" ? "" : scene->name;
  return names;
}

GameAtPage::GameAtPage(std::filesystem::path package, std::filesystem::path home)
    : RunningGame(std::move(package), std::move(home)) {
  Open("A");
}

void GameAtPage::Come(const std::string& page, std::any args) {
  Page(Loaded())->StartNextScene(page, std::move(args));
  Run(2);
  ASSERT_EQ(Loaded(), page);
}

engine::Node& GameAtPage::Part(const char* name) { return *Page(Loaded())->node->FindBelow(name); }
