#pragma once

#include <string>

#include "ui/system/base_content_page.h"

namespace engine {
class App;
}

namespace Zeph {

/// A page that isn't furnished yet: its title, and the way back. Which ones there are stands in pages.xml.
class PlainPage : public BaseContentPage {
 public:
  /// Makes them known as scenes.
  static void Announce(App& app);

  void Wire(Wires& w) override;

 protected:
  std::string GetPageName() const override { return page; }
  std::string GetPageTitle() const override { return title; }
  void OnStart() override;
  void OnClickBackKey() override;

 private:
  Routine StartSound();

  std::string page;
  std::string title;
  /// Where a page leads on to that nobody can use yet.
  std::string next;
};

}  // namespace Zeph
