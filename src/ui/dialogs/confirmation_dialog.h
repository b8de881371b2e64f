#pragma once

#include <string>

#include "ui/dialogs/base_dialog_content.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Zeph {

/// Asks whether a name is written as it should be.
class ConfirmationDialog : public BaseDialogContent {
 public:
  Ref<Label> txtName;
  Ref<Button> btnPositive;
  Ref<Button> btnNegative;

  /// Without its own action the negative button dismisses.
  void Initialize(const std::string& name, Action cb, Action cancelCb = {});

  void Wire(Wires& w) override;
};

}  // namespace Zeph
