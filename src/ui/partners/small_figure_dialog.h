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

/// A partner in small, large. At each tap he does something else.
class SDCharaDialog : public BaseDialogContent {
 public:
  Ref<Label> Title;
  Ref<SmallFigure> figure;
  Ref<Button> btnClick, btnClose;

  /// Not shown yet. None when he isn't drawn in small.
  static Ref<SDCharaDialog> Create(const m_Member& member);
  /// Also what the back key does.
  void SetCloseButton(const std::string& text, const Action& callback);

  void Wire(Wires& w) override;

 protected:
  void Awake() override;
};

}  // namespace Zeph
