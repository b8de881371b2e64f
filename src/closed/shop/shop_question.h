#pragma once

#include "ui/dialogs/base_dialog_content.h"

namespace engine {
class Button;
}

namespace Zeph::Shop {

/// A question of the shop on a sheet of its own. Each answer closes it, and then runs the caller's action.
class ShopQuestion : public BaseDialogContent {
 public:
  Ref<Button> btnOk, btnCancel;

  void SetAnswers(Action ok, Action cancel);
  void OnOk() { CloseAnd(callbackOk); }
  void OnCancel() { CloseAnd(callbackCancel); }
  void OnClickBackKey() override { OnCancel(); }

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  Action callbackOk, callbackCancel;
};

}  // namespace Zeph::Shop
