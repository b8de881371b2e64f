#pragma once

#include <string>

#include "ui/dialogs/base_dialog_content.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Zeph {

class SmallFigure;
struct m_Member;

/// Shows a partner's small figure enlarged. At each tap he does something else.
class SDCharaDialog : public BaseDialogContent {
 public:
  Ref<Label> Title;
  Ref<SmallFigure> figure;
  Ref<Button> btnClick, btnClose;

  /// Makes the dialog without showing it. None when the partner isn't drawn in small.
  static Ref<SDCharaDialog> Create(const m_Member& member);
  /// The back key does the same.
  void SetCloseButton(const std::string& text, const Action& callback);

  void Wire(Wires& w) override;

 protected:
  void Awake() override;
};

}  // namespace Zeph
