#pragma once

#include <string>
#include <string_view>

namespace engine {

/// Text that is being written: the caret, what is selected, and what an input method still works on. Places count
/// UTF-16 units and always lie between whole characters.
class Draft {
 public:
  struct Range {
    int begin = 0, end = 0;
    bool IsEmpty() const { return begin == end; }
  };

  /// How much can be typed; 0: no end.
  int limit = 0;
  /// Line ends can be typed.
  bool hasLines = false;

  std::string Text() const;
  /// Puts in a text as it is, however long.
  void SetText(std::string_view utf8);

  /// Replaces the selection. What exceeds the limit is dropped.
  void Type(std::string_view utf8);
  /// Shows at the caret what isn't typed yet; the cursor counts characters in it.
  void Compose(std::string_view utf8, int cursor);
  bool IsComposing() const { return !composing.empty(); }
  /// Types what is still shown only, and answers it.
  std::string EndComposing();

  // These erase the selection, or else the character beside the caret.
  void EraseBefore();
  void EraseAfter();

  void GoBack();
  void GoOn();
  void GoToLineBegin();
  void GoToLineEnd();
  void GoTo(int place);
  void SelectAll();
  std::string Selected() const;

  // The text as it is shown, with the composed part at the caret:
  std::string Shown() const;
  int Caret() const { return caret + composingCaret; }
  Range Selection() const;
  Range Composed() const { return {caret, caret + static_cast<int>(composing.size())}; }

 private:
  void Replace(Range range, std::u16string_view typed);
  int Before() const;
  int After() const;

  std::u16string content;
  std::u16string composing;
  int composingCaret = 0;
  int caret = 0;
  int anchor = 0;  // the selection's other end
};

}  // namespace engine
