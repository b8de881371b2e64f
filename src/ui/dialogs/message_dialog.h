#pragma once

#include "ui/dialogs/dialog_extension.h"

namespace engine {
class Label;
}

namespace Zeph {

class DialogPaper;

/// A dialog with nothing but a message.
class MessageDialog : public DialogExtension {
 public:
  enum class MessageDialogSize { SS = 0, S = 1, M = 2, L = 3 };

  Ref<Label> Msg;

  /// Not shown yet; none when the layout is missing.
  static Ref<MessageDialog> Create(const std::string& message);

  MessageDialog* SetSize(MessageDialogSize size);
  MessageDialog* SetMessage(const std::string& msg);
  void SetMessageFontSize(int size);

  void Wire(Wires& w) override;

 private:
  Ref<DialogPaper> paper;
};

}  // namespace Zeph
