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
  /// For a scene that holds no page: one that leads back.
  static PlainPage& AddTo(Node& root);

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;
  void OnFadeComplete() override;
  void OnClickBackKey() override;

 private:
  Routine StartSound();

  /// Where a page leads on to that nobody can use yet.
  std::string next;
};

}  // namespace Zeph
