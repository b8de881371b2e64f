/*
 * Connects a text field with its counter and with the callbacks of its user. Awake subscribes to
 * the field, and Start shows the first count and keeps the starting text. From then on each change
 * refreshes the counter before the change callback runs, and the end of editing compares the text
 * with the kept one.
 */
#include "ui/input/input_field_controller.h"

#include "core/util_string.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/text/utf.h"
#include "engine/widgets/label.h"
#include "engine/widgets/text_input.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/input_ng_dialog.h"

namespace Zeph {
namespace {

const Kind<InputFieldController> kind("InputFieldController");

}  // namespace

void InputFieldController::Wire(Wires& w) {
  w(inputField, "inputField").Optional(inputFieldWordCount, "inputFieldWordCount");
  w.Set(isCanInputNewLineWord, "isCanInputNewLineWord");
}

void InputFieldController::Awake() {
  // The field gets the flag here, after Wire has read it from the layout; a later change of the
  // flag affects only SetInputText.
  inputField->SetTakesLineEnds(isCanInputNewLineWord);
  inputField->valueChanged.Subscribe(*this, [this](const std::string&) { OnValueChange(); });
  inputField->editEnded.Subscribe(*this, [this](const std::string&) { EndEdit(); });
}

void InputFieldController::Start() {
  SetDefaultCountText();
  // The text that EndEdit compares with, so a text set before Start doesn't count as a change.
  prevInputText = GetInputText();
}

// ---------------------------------------------------------------- the text

std::string InputFieldController::GetInputText() const { return inputField->Text(); }

void InputFieldController::SetInputText(const std::string& text) {
  std::string allowed = text;
  // Text set by code follows the same rule as typing: "a\nb" becomes "ab", without a space in
  // between.
  if (!isCanInputNewLineWord) std::erase(allowed, '\n');
  inputField->SetText(allowed);
}

// A character outside the basic plane, as most emoji are, counts as two.
int InputFieldController::GetInputTextLength() const { return Utf16Length(inputField->Text()); }

int InputFieldController::GetMaxInputTextWordCount() const { return inputField->CharacterLimit(); }

void InputFieldController::SetWordCountLimit(int limit) {
  inputField->SetCharacterLimit(limit);
  // The limit is part of the counter's text, so it has to be written anew although the text is the
  // same.
  SetDefaultCountText();
}

void InputFieldController::SetInputTextFontSize(int size) {
  inputField->label->SetFontSize(static_cast<float>(size));
}

void InputFieldController::SetDefaultCountText() {
  // Five units with a limit of 20 show as "5/20文字".
  SetWordCountText(UtilString::Format(DEFAULT_WORD_COUNT_FORMAT, GetInputTextLength(), GetMaxInputTextWordCount()));
}

void InputFieldController::SetWordCountText(const std::string& text) {
  if (inputFieldWordCount) inputFieldWordCount->SetText(text);
}

// ---------------------------------------------------------------- writing

void InputFieldController::OnValueChange() {
  SetDefaultCountText();
  Run(onValueChangeCallback);
}

void InputFieldController::EndEdit() {
  Run(endEditCallback);
  // The kept text isn't replaced here, so returning to the starting text makes this false again.
  isChanged = prevInputText != GetInputText();
}

void InputFieldController::CreateNGWordDialog() {
  DialogManager* dialogs = DialogManager::Instance();
  const auto dialog = dialogs->CreateCustomDialog<InputNGDialog>("InputField/InputNGDialog");
  if (!dialog) return;
  // Set before the dialog is shown, so that it can be closed from the start.
  dialog->SetCallback([dialogs] { dialogs->Dismiss(); });
  dialogs->Show(dialog);
}

}  // namespace Zeph
