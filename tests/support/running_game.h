#pragma once

#include <any>
#include <filesystem>
#include <functional>
#include <map>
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
  explicit TestPage(std::string name);
  std::string GetPageName() const override;
  std::string GetPageTitle() const override;
  void OnStart() override;
  std::string ownName;
  static std::map<std::string, std::function<void(TestPage&)>> onStart;
};

/// The game with its real package, and pages "A" to "F" beside its own.
class RunningGame : public RunningApp {
 protected:
  explicit RunningGame(std::filesystem::path package = ShippedPackage(), std::filesystem::path home = {});

  void Open(const std::string& page);
  /// Plays on until it holds. What a server does takes real time, and a busy machine much of it.
  void Await(const std::function<bool()>& holds);
  /// The page of this name, wherever it is in its life.
  Zeph::BaseContentPage* Page(const std::string& name);
  /// Names of the loaded pages, in their order.
  std::string Loaded();
};

/// The game at a page without anything of its own; what a test finds in it can be a member.
class GameAtPage : public RunningGame {
 protected:
  explicit GameAtPage(std::filesystem::path package = ShippedPackage(), std::filesystem::path home = {});

  void Come(const std::string& page, std::any args = {});
  template <class Page>
  void Come(typename Page::Args args = {}) {
    Come(Page::PAGE, std::move(args));
  }
  /// Of the page that is there now.
  engine::Node& Part(const char* name);
};
