#pragma once

#include <array>
#include <string>

#include "ui/dialogs/base_dialog_content.h"
#include "ui/dialogs/button_face.h"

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

  void SetNegativeBtn(const ButtonFace& face, Action callback) { Set(0, face, std::move(callback)); }
  void SetNeutralBtn(const ButtonFace& face, Action callback) { Set(1, face, std::move(callback)); }
  void SetPositiveBtn(const ButtonFace& face, Action callback) { Set(2, face, std::move(callback)); }

  void OnClick(size_t idx);
  /// Does the same as the negative button.
  void OnClickBackKey() override;
  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  void Set(size_t idx, const ButtonFace& face, Action callback);
  std::array<Ref<Button>, 3> AllButtons() const { return {Negative, Neutral, Positive}; }

  std::array<Action, 3> CallBackArray;
};

}  // namespace Zeph
