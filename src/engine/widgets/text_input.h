#pragma once

#include <string>
#include <vector>

#include "engine/base/geometry.h"
#include "engine/base/signal.h"
#include "engine/text/draft.h"
#include "engine/widgets/control.h"

namespace engine {

class Brush;
class Image;
class Label;

/// A field that the player writes in. A label below it shows the text and knows where each character stands.
class TextInput : public Control, public ClickListener, public TextListener {
 public:
  const std::string& Text() const { return text; }
  /// A text that the game sets isn't cut to the limit.
  void SetText(const std::string& next);

  /// How much can be typed, in UTF-16 units; 0: no end.
  int CharacterLimit() const { return draft.limit; }
  void SetCharacterLimit(int units) { draft.limit = units; }
  void SetMultiline(bool next);
  /// A text of several lines may still be one paragraph, without line ends of the player's own.
  void SetTakesLineEnds(bool takes) { draft.hasLines = takes; }
  /// For passwords: one sees dots, and nothing of it reaches the clipboard.
  void SetSecret(bool hides);

  /// Each change, whoever made it.
  Signal<std::string> valueChanged;
  /// The player has left the field.
  Signal<std::string> editEnded;

  /// The parts that a field of the style sheet has.
  Ref<Image> frame;
  Ref<Label> label;
  Ref<Label> hint;  // shown while there is no text

  /// Takes on a style of the style sheet (<input name="field" .../>): the pictures "sheet", "focus" and "disabled",
  /// the type "text", the colours "ink", "hint" and "caret", and the "margin" beside the text.
  void SetStyle(const std::string& name);

  /// Begins to write, as after a tap.
  void Focus();
  bool IsFocused() const;

  void OnPointerClick(const PointerEvent& event) override;
  void OnText(const std::string& utf8) override;
  void OnComposing(const std::string& utf8, int cursor) override;
  std::string EndComposing() override;
  void OnKey(Key key) override;
  void OnFocusLost() override;

 protected:
  void OnDisable() override;
  void Show(State next) override;

 private:
  class Marks;

  void Furnish(float margin);
  /// The text that the label shows; for a password as many dots.
  std::string Shown() const;
  /// Updates label, caret and selection from the draft.
  void Follow();
  void ScrollToCaret();
  void BlinkAnew();
  Box CaretBox() const;
  Box CaretInView() const;
  /// The rectangles that a part of the text fills, one for each line.
  std::vector<Box> BoxesOf(Draft::Range range) const;
  void DrawMarks(Brush& brush) const;

  Draft draft;
  std::string text;
  std::string style;
  bool isMultiline = false;
  bool isSecret = false;
  Color markColor;
  bool isCaretShown = false;
  Subscription blinking;
};

}  // namespace engine
