#pragma once

#include "ui/dialogs/base_dialog_content.h"

namespace Zeph {

/// Shown while the game readies itself. The player can't close it: the code that shows it has to.
class ConnectDialog : public BaseDialogContent {
 public:
  void OnClickBackKey() override {}
};

}  // namespace Zeph
