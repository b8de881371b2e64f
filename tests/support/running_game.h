#pragma once

#include <any>
#include <functional>
#include <map>
#include <memory>
#include <string>

#include "engine/scene/node.h"
#include "engine/scene/scene.h"
#include "startup/game_start.h"
#include "tests/support/running_app.h"
#include "tests/support/shipped_package.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/system/base_content_page.h"

/// A page that a test fills in.
struct TestPage : Zeph::BaseContentPage {
  explicit TestPage(std::string name) : ownName(std::move(name)) {}
  std::string GetPageName() const override { return ownName; }
  std::string GetPageTitle() const override { return "「" + ownName + "」"; }
  void OnStart() override {
    if (onStart.contains(ownName)) onStart[ownName](*this);
  }
  std::string ownName;
  static inline std::map<std::string, std::function<void(TestPage&)>> onStart;
};

/// The game with its real package, and pages "A" to "F" beside its own.
class RunningGame : public RunningApp {
 protected:
  explicit RunningGame(engine::App::Setup setup = WithPackage()) : RunningApp(std::move(setup)) {
    TestPage::onStart.clear();
    app.scenes.AddMaker({[](const std::string& name) { return name.size() == 1 && name >= "A" && name <= "F"; },
                         [](const std::string& name) {
                           auto top = std::make_unique<engine::Node>(name);
                           top->Add<TestPage>(name);
                           return top;
                         }});
  }
  static engine::App::Setup WithPackage() {
    engine::App::Setup setup = Plain();
    setup.package = ShippedPackage();
    return setup;
  }

  void Open(const std::string& page) {
    Zeph::StartGame(app, page);
    // It comes with the game's tables.
    for (double t = 0; t < 10 && !app.scenes.FindFirst<Zeph::BaseContentPage>(true); t += 1.0 / 30) Frames(1);
    Run(1);
  }
  /// The page of this name, wherever it is in its life.
  Zeph::BaseContentPage* Page(const std::string& name) {
    for (auto* page : app.scenes.FindAll<Zeph::BaseContentPage>(true)) {
      if (page->pageName == name) return page;
    }
    return nullptr;
  }
  /// Names of the loaded pages, in their order.
  std::string Loaded() {
    std::string names;
    for (const auto& scene : app.scenes.All()) names += scene->name == "System" ? "" : scene->name;
    return names;
  }
};

/// The game at a page without anything of its own; what a test finds in it can be a member.
class GameAtPage : public RunningGame {
 protected:
  explicit GameAtPage(engine::App::Setup setup = WithPackage()) : RunningGame(std::move(setup)) { Open("A"); }

  void Come(const std::string& page, std::any args = {}) {
    Page(Loaded())->StartNextScene(page, std::move(args));
    Run(2);
    ASSERT_EQ(Loaded(), page);
  }
  template <class Page>
  void Come(typename Page::Args args = {}) {
    Come(Page::PAGE, std::move(args));
  }
  /// Of the page that is there now.
  engine::Node& Part(const char* name) { return *Page(Loaded())->node->FindBelow(name); }
};
