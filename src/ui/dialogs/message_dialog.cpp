/*
 * Builds a dialog from a layout and sets its message. Create sets the size first and the text
 * second: SetSize doesn't fit the paper, the two text setters do. SetSize and SetMessage return
 * the dialog for chaining.
 */
#include "ui/dialogs/message_dialog.h"

#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/label.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/dialog_paper.h"

namespace Zeph {
namespace {

const Kind<MessageDialog> kind("MessageDialog");

/// In the order of the sizes.
constexpr Vec2 MessageDialogSizeDict[] = {{600, 360}, {600, 540}, {600, 600}, {600, 900}};

}  // namespace

void MessageDialog::Wire(Wires& w) {
  DialogExtension::Wire(w);
  w(Msg, "Msg")(paper, "paper");
}

Ref<MessageDialog> MessageDialog::Create(const std::string& message) {
  const auto dialog = DialogManager::Instance()->CreateCustomDialog<MessageDialog>("Dialog/MessageDialog");
  return dialog ? dialog->SetSize(MessageDialogSize::S)->SetMessage(message) : nullptr;
}

MessageDialog* MessageDialog::SetSize(MessageDialogSize size) {
  // The enum's number is the index: S is 1 and gives 600 by 540. A new size needs its entry at the
  // same place in the table.
  node->SetSize(MessageDialogSizeDict[static_cast<size_t>(size)]);
  return this;
}

MessageDialog* MessageDialog::SetMessage(const std::string& msg) {
  Msg->SetText(msg);
  paper->Fit();
  return this;
}

void MessageDialog::SetMessageFontSize(int size) {
  Msg->SetFontSize(static_cast<float>(size));
  paper->Fit();
}

}  // namespace Zeph
