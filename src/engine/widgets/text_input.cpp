/*
 * Edits a line or several lines of text. Input goes to the draft, which holds text, caret,
 * selection and the word being composed, and then Follow brings the label, the scroll, the caret's
 * reported place and the public text into line with it. Places in the text are counted in UTF-16
 * units and turned into boxes by the label, so the label must show the draft's present text before
 * anything is measured. Focus is held by the app's input; the caret and the other marks are drawn
 * only while this field has it.
 */
#include "engine/widgets/text_input.h"

#include <algorithm>
#include <cmath>

#include "engine/app.h"
#include "engine/base/timers.h"
#include "engine/pictures/sprite.h"
#include "engine/platform/clipboard.h"
#include "engine/platform/view.h"
#include "engine/render/brush.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/text/utf.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "engine/widgets/look.h"

namespace engine {
namespace {

constexpr double blinkSeconds = 0.5;
constexpr float caretWidth = 4;
/// The caret stands out of the letters by this share of their size.
constexpr float caretRise = 0.14f;
constexpr float selectionAlpha = 0.25f;
constexpr float underlineHeight = 2;
constexpr char16_t dot = u'●';
constexpr float dotSpacing = 5;

/// How far text is scrolled so that the caret lies inside its room, and never farther than there is text.
float Scroll(float now, float caretBegin, float caretEnd, float textEnd, float room) {
  // In a room of 200 with text up to 300, a caret at 290 to 294 scrolls from 0 to 94. When the
  // caret goes back to 50, the scroll falls to 50. Text that fits gives 0.
  const float most = std::min(caretBegin, std::max(0.f, textEnd + caretWidth - room));
  return std::max({0.f, caretEnd - room, std::min(now, most)});
}

}  // namespace

/// What lies under the letters: the selection, the line below composed text, the caret.
class TextInput::Marks : public Graphic {
 public:
  explicit Marks(TextInput& owner) : field(owner) {}
  void Draw(Brush& brush) override {
    if (field) field->DrawMarks(brush);
  }

 private:
  Ref<TextInput> field;
};

// ---------------------------------------------------------------- its look

void TextInput::SetStyle(const std::string& name) {
  style = name;
  const Look look("input", name);
  // The parts are made once, so the margin of the first style stays when another follows.
  if (!label) Furnish(look.Number("margin", 24));
  for (Label* each : {label.Get(), hint.Get()}) each->SetStyle(look.Text("text", "dialog-text"));
  label->SetColor(look.Tint("ink", Black));
  hint->SetColor(look.Tint("hint", label->GetColor()));
  markColor = look.Tint("caret", Black);
  Show(GetState());
}

void TextInput::Furnish(float margin) {
  frame = &node->GetOrAdd<Image>();
  frame->SetStaysClear(true);
  Node& area = node->AddChild("Area").FillParent({margin, margin / 2});
  area.Add<Window>();
  hint = &area.AddChild("Hint").FillParent().Add<Label>();
  Node& letters = area.AddChild("Text").FillParent();
  // Shares the label's node, so the marks scroll with the letters and use the same units as the
  // character boxes.
  letters.Add<Marks>(*this);
  label = &letters.Add<Label>();
  label->SetPlain(true);
  // A call made before the labels existed only stored the flag; this applies it to them.
  SetMultiline(isMultiline);
}

void TextInput::SetMultiline(bool next) {
  isMultiline = draft.hasLines = next;
  // Several lines start at the top, a single one stands in the middle.
  const TextFit fit{.align = {0, next ? 1 : 0.5f}, .wraps = next, .keepsPhrases = false};
  for (Label* each : {label.Get(), hint.Get()}) {
    if (each) each->SetFit(fit);
  }
}

void TextInput::SetSecret(bool hides) {
  isSecret = hides;
  if (label) label->SetSpacing(hides ? dotSpacing : 0);
  Follow();
}

void TextInput::Show(State next) {
  // A disabled field can't keep the focus. It returns here because OnFocusLost calls Show again,
  // by then without the focus.
  if (next == State::Disabled && IsFocused()) return App::Get().input.Focus(nullptr);
  if (!frame) return;
  const Look look("input", style);
  const SpriteRef sheet = look.Picture(next == State::Disabled ? "disabled" : IsFocused() ? "focus" : "sheet");
  if (sheet) frame->SetSprite(sheet);
}

// ---------------------------------------------------------------- writing

void TextInput::SetText(const std::string& next) {
  // Compares with the text last made public, so a listener of valueChanged may set that same text
  // again without effect.
  if (next == text) return;
  draft.SetText(next);
  Follow();
}

void TextInput::OnText(const std::string& utf8) {
  draft.Type(utf8);
  Follow();
}

void TextInput::OnComposing(const std::string& utf8, int cursor) {
  draft.Compose(utf8, cursor);
  Follow();
}

std::string TextInput::EndComposing() {
  std::string word = draft.EndComposing();
  Follow();
  return word;
}

void TextInput::OnKey(Key key) {
  // While a word is being composed, these keys must not change the draft beneath it.
  if (draft.IsComposing()) return;  // the input method's affair
  switch (key) {
    case Key::Backspace:
      draft.EraseBefore();
      break;
    case Key::Delete:
      draft.EraseAfter();
      break;
    case Key::Left:
      draft.GoBack();
      break;
    case Key::Right:
      draft.GoOn();
      break;
    case Key::Home:
      draft.GoToLineBegin();
      break;
    case Key::End:
      draft.GoToLineEnd();
      break;
    case Key::SelectAll:
      draft.SelectAll();
      break;
    case Key::Paste:
      draft.Type(Clipboard());
      break;
    case Key::Copy:
    case Key::Cut:
      // A secret text must not reach the clipboard. Nothing has changed here, so Follow isn't
      // needed.
      if (isSecret || draft.Selection().IsEmpty()) return;
      SetClipboard(draft.Selected());
      if (key == Key::Cut) draft.EraseBefore();
      break;
    case Key::Enter:
      // In a single line Enter ends the editing instead of adding a break.
      if (!draft.hasLines) return App::Get().input.Focus(nullptr);
      draft.Type("\n");
      break;
    case Key::Other:
      return;
  }
  Follow();
}

std::string TextInput::Shown() const {
  const std::string shown = draft.Shown();
  // One dot for each UTF-16 unit, not for each character, so that the draft's places fit the dots
  // too: a character of two units shows as two dots.
  return isSecret ? ToUtf8(std::u16string(static_cast<size_t>(Utf16Length(shown)), dot)) : shown;
}

void TextInput::Follow() {
  if (label) {
    const std::string shown = Shown();
    // Comes before the scroll and the caret's place, both of which measure the label's letters.
    label->SetText(shown);
    hint->SetEnabled(shown.empty());
    ScrollToCaret();
  }
  if (IsFocused()) {
    App::Get().input.textPlace = CaretInView();
    BlinkAnew();
  }
  std::string next = draft.Text();
  if (next == text) return;
  // Stored before the signal, so listeners that read the field or set it again meet the new text.
  text = std::move(next);
  valueChanged.Emit(text);
}

// ---------------------------------------------------------------- coming and going

bool TextInput::IsFocused() const { return App::Get().input.Focused() == static_cast<const TextListener*>(this); }

void TextInput::Focus() {
  if (!label || !IsInteractable() || IsFocused()) return;
  // The caret's place is reported before the focus is taken, so it is already there when typing
  // begins.
  App::Get().input.textPlace = CaretInView();
  App::Get().input.Focus(this);
  Show(GetState());
  // Measures once more, since the text scrolls to the caret only with the focus.
  Follow();
}

void TextInput::OnFocusLost() {
  draft.GoTo(draft.Caret());
  blinking.End();
  Show(GetState());
  Follow();
  App::Get().Redraw();
  // Comes last, when Follow has already made the final text public.
  editEnded.Emit(text);
}

void TextInput::OnDisable() {
  // Gives the focus back before the control goes, so that input isn't sent to a disabled field.
  if (IsFocused()) App::Get().input.Focus(nullptr);
  Control::OnDisable();
}

void TextInput::OnPointerClick(const PointerEvent& event) {
  Focus();
  // Focus may have been refused, and a composed word isn't in the text whose places are searched
  // below.
  if (!IsFocused() || draft.IsComposing()) return;
  const Vec2 touched = label->node->ToLocal(event.position);
  const auto distance = [&](int place) {
    const Box square = label->CharacterBox(place);
    const float lines = std::round(std::abs(touched.y - square.Middle().y) / square.Height());
    // A line's difference weighs as much as the view's width, so a character in the touched line
    // wins over nearer ones above or below.
    return lines * View::width + std::abs(touched.x - square.left);
  };
  int nearest = 0;
  // Tries only the ends of characters, with 0 for the beginning, so the caret can't land inside a
  // character of two units.
  for (const int end : CharacterEnds(ToUtf16(text))) {
    if (distance(end) < distance(nearest)) nearest = end;
  }
  draft.GoTo(nearest);
  Follow();
}

// ---------------------------------------------------------------- caret and marks

Box TextInput::CaretBox() const {
  const Box square = label->CharacterBox(draft.Caret());
  const float rise = square.Height() * caretRise;
  // The caret is centred on the letter's left side, but at the start of a line it would stick out
  // by half its width, so it is held at the edge.
  const float left = std::max(square.left - caretWidth / 2, label->node->GetRect().left);
  return {left, square.bottom - rise, left + caretWidth, square.top + rise};
}

Box TextInput::CaretInView() const {
  const Box box = CaretBox();
  const Affine& matrix = label->node->WorldMatrix();
  // Two opposite corners are enough for a field that isn't rotated.
  const Vec2 low = matrix.Apply(Vec2{box.left, box.bottom}), high = matrix.Apply(Vec2{box.right, box.top});
  return {low.x, low.y, high.x, high.y};
}

/// Moves the text under its window just as far as the caret needs; one who only reads sees its beginning.
void TextInput::ScrollToCaret() {
  Vec2 offset;
  if (IsFocused()) {
    const Box room = label->node->GetRect(), box = CaretBox();
    const Box end = label->CharacterBox(Utf16Length(draft.Shown()));
    const Vec2 now = label->node->AnchoredPosition();
    if (isMultiline) {
      // Up is positive here, so depths are measured down from the top, and a positive offset lifts
      // the text.
      offset.y = Scroll(now.y, room.top - box.top, room.top - box.bottom, room.top - end.bottom, room.Height());
    } else {
      // Text moves left to show what lies further right, so a scroll of 94 is an offset of -94.
      offset.x = -Scroll(-now.x, box.left - room.left, box.right - room.left, end.right - room.left, room.Width());
    }
  }
  label->node->SetAnchoredPosition(offset);
}

void TextInput::BlinkAnew() {
  isCaretShown = true;
  App::Get().Redraw();
  // Ends the old timer, so that after typing the caret stays visible for a full half second.
  blinking.End();
  blinking = App::Get().timers.Every(*this, blinkSeconds, [this] {
    isCaretShown = !isCaretShown;
    App::Get().Redraw();
  });
}

std::vector<Box> TextInput::BoxesOf(Draft::Range range) const {
  std::vector<Box> boxes;
  for (int place = range.begin; place < range.end; ++place) {
    const Box square = label->CharacterBox(place);
    // Neighbours in a line are joined into one box, so a range across two lines gives two boxes,
    // and an empty range none.
    const bool isSameLine = !boxes.empty() && boxes.back().bottom == square.bottom;
    if (isSameLine) {
      boxes.back().right = square.right;
    } else {
      boxes.push_back(square);
    }
  }
  return boxes;
}

void TextInput::DrawMarks(Brush& brush) const {
  if (!IsFocused()) return;
  for (const Box& box : BoxesOf(draft.Selection())) {
    // Grows by half the caret's rise: a box 50 high gains 3.5 on each side.
    brush.Flat(box.Grown(box.Height() * caretRise / 2), markColor.WithAlpha(selectionAlpha));
  }
  for (const Box& box : BoxesOf(draft.Composed())) {
    // The line is 2 thick and begins 2 below the letters' box.
    brush.Flat({box.left, box.bottom - 2 * underlineHeight, box.right, box.bottom - underlineHeight}, markColor);
  }
  if (isCaretShown) brush.Flat(CaretBox(), markColor);
}

// ---------------------------------------------------------------- in layouts

namespace {

const ElementKind element("input", [](ElementBuild& build) {
  auto& input = build.node.Add<TextInput>();
  // Must come first: it makes the labels, and hint is null until then.
  input.SetStyle(build.Text("style", "field"));
  input.SetMultiline(build.Flag("lines"));
  input.SetCharacterLimit(static_cast<int>(build.Number("limit")));
  input.SetSecret(build.Flag("secret"));
  input.hint->SetText(build.Text("hint"));
  input.SetText(build.Text("text"));
});

}  // namespace
}  // namespace engine
