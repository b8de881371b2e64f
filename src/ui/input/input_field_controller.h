#pragma once

#include <string>

#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class Label;
class TextInput;
}  // namespace engine

namespace Zeph {

/// A text field with a counter beside it. Both count UTF-16 units.
///
///   <node is="InputFieldController">
///     <input name="inputField" limit="20"/> <label name="inputFieldWordCount"/>
///   </node>
class InputFieldController : public Component {
 public:
  static constexpr const char* DEFAULT_WORD_COUNT_FORMAT = "{0}/{1}文字";

  Ref<TextInput> inputField;
  /// May be missing.
  Ref<Label> inputFieldWordCount;
  /// Whether the player can type line ends. Without them a text can still fill several lines.
  bool isCanInputNewLineWord = false;
  /// The player has left the field with another text than before.
  bool isChanged = false;

  std::string GetInputText() const;
  void SetInputText(const std::string& text);
  void ClearInputText() { SetInputText({}); }
  int GetInputTextLength() const;
  int GetMaxInputTextWordCount() const;
  void SetWordCountLimit(int limit);
  void SetInputTextFontSize(int size);

  void SetDefaultCountText();
  void SetWordCountText(const std::string& text);

  void SetOnTextChangeCallback(Action callback) { onValueChangeCallback = std::move(callback); }
  void SetEndEditCallback(Action callback) { endEditCallback = std::move(callback); }

  /// The notice that a text can't be sent.
  static void CreateNGWordDialog();

  void Wire(Wires& w) override;

 protected:
  void Awake() override;
  void Start() override;

 private:
  void OnValueChange();
  void EndEdit();

  std::string prevInputText;
  Action onValueChangeCallback;
  Action endEditCallback;
};

}  // namespace Zeph
