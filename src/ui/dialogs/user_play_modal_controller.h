#pragma once

#include <string>

#include "ui/dialogs/dialog_process.h"

namespace Zeph {

/// One step of the tutorial that the player does with his own hands, above everything else.
class UserPlayModalController : public DialogProcess {
 public:
  /// The thing to try is a layout. The callback hears true when the player has done it.
  static UserPlayModalController* CreateModalController(const std::string& objectPath, Node* parentObject,
                                                        std::function<void(bool)> endCallback);

  void Init(const std::string& objPath, std::function<void(bool)> callback);
};

}  // namespace Zeph
