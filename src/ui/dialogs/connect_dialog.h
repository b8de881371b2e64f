#pragma once

#include "ui/dialogs/base_dialog_content.h"

namespace Zeph {

/// Shown while the game readies itself. The player can only wait: whoever shows it takes it away.
class ConnectDialog : public BaseDialogContent {
 public:
  void OnClickBackKey() override {}
};

}  // namespace Zeph
