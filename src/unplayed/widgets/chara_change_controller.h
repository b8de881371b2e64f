#pragma once

#include <string>

#include "ui/dialogs/simple_dialog.h"

namespace Zeph {

/// A dialog whose only button is the neutral one.
class CharaChangeController : public SimpleDialog {
 public:
  void SetUpNeutralButton(const std::string& btnName, Action action);
};

}  // namespace Zeph
