#pragma once

#include <string>
#include <vector>

#include "core/config/tutorial.h"
#include "ui/dialogs/dialog_process.h"

namespace Zeph {

/// A guide speaks, above everything else.
class NavigationModalController : public DialogProcess {
 public:
  /// His sentences are a group of m_asset_navigation_message. The paths lead to the layouts of what he points out,
  /// page by page; an empty one is none. The callback hears true when the player has read all or has skipped it.
  static NavigationModalController* CreateModalController(GameConfig::Navigation::Group pageId, Node* parentObject,
                                                          std::function<void(bool)> endCallback,
                                                          std::vector<std::string> tutorialObjectPaths = {});

  void Init(GameConfig::Navigation::Group pageId, std::function<void(bool)> callback,
            std::vector<std::string> objPaths);
};

}  // namespace Zeph
