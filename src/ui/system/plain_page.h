#pragma once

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

 protected:
  void OnStart() override;
};

}  // namespace Zeph
