#pragma once

#include <array>
#include <string>

#include "ui/dialogs/base_dialog_content.h"

namespace engine {
class Button;
}

namespace Zeph {

/// A dialog with three fixed buttons. Each is hidden until it gets a name, and dismisses until it gets an action.
class DialogExtension : public BaseDialogContent {
 public:
  Ref<Button> Negative;
  Ref<Button> Neutral;
  Ref<Button> Positive;

  void SetNegativeBtn(const std::string& btnName, Action callback) { Set(0, btnName, std::move(callback)); }
  void SetNeutralBtn(const std::string& btnName, Action callback) { Set(1, btnName, std::move(callback)); }
  void SetPositiveBtn(const std::string& btnName, Action callback) { Set(2, btnName, std::move(callback)); }

  void OnClick(size_t idx);
  /// Does the same as the negative button.
  void OnClickBackKey() override;
  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  void Set(size_t idx, const std::string& btnName, Action callback);
  std::array<Button*, 3> AllButtons() const { return {Negative.Get(), Neutral.Get(), Positive.Get()}; }

  std::array<Action, 3> CallBackArray;
};

}  // namespace Zeph
