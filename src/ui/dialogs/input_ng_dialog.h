#pragma once

#include "ui/dialogs/base_dialog_content.h"

namespace engine {
class Button;
}

namespace Zeph {

/// The notice that what was written can't be used.
class InputNGDialog : public BaseDialogContent {
 public:
  Ref<Button> next;

  /// Sets what the button does; without an action it does nothing.
  void SetCallback(Action action) { callback = std::move(action); }

  bool IsNotice() const override { return true; }
  void Wire(Wires& w) override;

 protected:
  void Start() override;

 private:
  Action callback;
};

}  // namespace Zeph
