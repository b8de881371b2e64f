#include "engine/widgets/text_input.h"

#include <fstream>

#include "engine/platform/clipboard.h"
#include "engine/platform/view.h"
#include "engine/scene/input.h"
#include "engine/scene/node.h"
#include "engine/scene/scene.h"
#include "engine/widgets/label.h"
#include "tests/support/running_app.h"
#include "tests/support/temporary_folder.h"

using namespace engine;
using Key = TextListener::Key;

namespace {

/// Outlives the game: a field that is being written in ends with it, and says so.
struct Surroundings {
  Surroundings() {
    std::ofstream(folder.path / "style.xml") << "<style><text name=\"t\" size=\"20\" color=\"black\"/>"
                                                "<input name=\"field\" text=\"t\" margin=\"10\"/></style>";
  }
  TemporaryFolder folder;
  std::string heard;
  bool isKeyboardOpen = false;
};

/// A field for five signs in the middle of the screen.
class TextInputTest : protected Surroundings, public RunningApp {
 protected:
  TextInputTest() : RunningApp(folder.path) {
    Node& node = app.scenes.Active().Root().AddChild("Field");
    node.SetSize({120, 80});
    field = &node.Add<TextInput>();
    field->SetStyle("field");
    field->valueChanged.Subscribe(*field, [this](const std::string& text) { heard += text + "|"; });
    field->editEnded.Subscribe(*field, [this](const std::string& text) { heard += "end " + text; });
    app.input.showKeyboard = [this](bool isOpen, Box) { isKeyboardOpen = isOpen; };
  }

  void Tap(Vec2 place) {
    app.input.PointerDown(0, place);
    app.input.PointerUp(0, place);
    app.Frame(0.1);
  }
  void Type(const std::string& text) {
    app.input.Text(text);
    app.Frame(0.1);
  }
  void Press(Key key) {
    app.input.Key(key);
    app.Frame(0.1);
  }
  /// Behind how many signs, from the field's left edge, the caret stands.
  long Caret() const { return std::lround((app.input.textPlace.left + 50) / 20); }

  Ref<TextInput> field;
};

}  // namespace

TEST_F(TextInputTest, IsWrittenInFromTapToTap) {
  Type("nobody listens");
  Tap({0, 0});
  EXPECT_TRUE(field->IsFocused());
  EXPECT_TRUE(isKeyboardOpen);
  Type("みお");
  Press(Key::Backspace);
  EXPECT_EQ(field->label->Text(), "み");
  Tap({200, 400});
  EXPECT_FALSE(field->IsFocused());
  EXPECT_FALSE(isKeyboardOpen);
  EXPECT_EQ(heard, "みお|み|end み");
}

TEST_F(TextInputTest, TakesWholeCharactersUpToItsLimit) {
  field->SetCharacterLimit(6);
  field->Focus();
  Type("𠮷野\n家の子ら");  // the first sign counts two; a field of one line takes no line end
  EXPECT_EQ(field->Text(), "𠮷野家の子");
  Type("も");
  Press(Key::Home);
  Press(Key::Delete);
  Type("👩‍🚀");  // five units, room for two
  EXPECT_EQ(field->Text(), "野家の子");
  Press(Key::SelectAll);
  Type("海野");
  EXPECT_EQ(heard, "𠮷野家の子|野家の子|海野|");
  field->SetText("長い名前を持つ人");
  EXPECT_EQ(field->Text(), "長い名前を持つ人");  // the game's own
}

TEST_F(TextInputTest, CarriesTextOverTheClipboard) {
  field->SetMultiline(true);
  field->Focus();
  Type("一行目\n二行目");
  Press(Key::Home);
  Press(Key::Backspace);  // the line end
  Press(Key::SelectAll);
  Press(Key::Cut);
  EXPECT_EQ(field->Text(), "");
  Press(Key::Copy);  // nothing selected: keeps what there is
  Press(Key::Paste);
  Press(Key::Enter);
  Press(Key::Paste);
  EXPECT_EQ(field->Text(), "一行目二行目\n一行目二行目");
}

TEST_F(TextInputTest, HidesAPassword) {
  field->SetText("前から");
  field->Focus();
  Press(Key::SelectAll);
  Press(Key::Copy);
  field->SetSecret(true);
  Press(Key::SelectAll);
  Type("se𠮷");  // the last sign counts two
  app.input.Composing("ret", 3);
  app.Frame(0.1);
  EXPECT_EQ(field->label->Text(), "●●●●●●●");
  app.input.Composing("", 0);
  Press(Key::SelectAll);
  Press(Key::Copy);
  Press(Key::Cut);
  EXPECT_EQ(field->Text(), "se𠮷");
  EXPECT_EQ(Clipboard(), "前から");
}

TEST_F(TextInputTest, ShowsInPlaceWhatIsStillBeingComposed) {
  field->SetText("海の家");
  field->Focus();
  Press(Key::Left);
  app.input.Composing("とりで", 2);
  app.Frame(0.1);
  EXPECT_EQ(field->label->Text(), "海のとりで家");
  EXPECT_EQ(field->Text(), "海の家");
  EXPECT_EQ(Caret(), 4);
  Press(Key::Backspace);  // the input method's, not ours
  app.input.Composing("", 0);
  Type("砦");
  EXPECT_EQ(field->Text(), "海の砦家");
  EXPECT_EQ(Caret(), 3);
}

TEST_F(TextInputTest, TakesWhatIsUnderlinedWhenOneLeaves) {
  field->Focus();
  Type("海の");
  app.input.Composing("とりでのかげ", 6);
  Tap({200, 400});
  EXPECT_EQ(field->Text(), "海のとりでのかげ");
  EXPECT_EQ(heard, "海の|海のとりでのかげ|end 海のとりでのかげ");

  field->SetCharacterLimit(9);
  field->Focus();
  app.input.Composing("みお", 2);
  Tap({200, 400});
  EXPECT_EQ(field->Text(), "海のとりでのかげみ");
  field->Focus();
  Press(Key::SelectAll);
  Tap({200, 400});
  EXPECT_EQ(field->Text(), "海のとりでのかげみ") << "what is only selected stays";
}

/// Some input methods forget a word with the focus, and others send it when it is long typed.
TEST_F(TextInputTest, AWordThatComesLateStandsOnce) {
  const auto press = [this] { app.input.Key(Key::Other); };
  const struct {
    const char* what;
    std::string composed;
    std::vector<std::string> comes;  // a key, what is composed in brackets, or text
    std::string text;
  } cases[] = {
      {"forgotten", "みお", {"()"}, "みお"},
      {"sent late", "みお", {"()", "みお", "()"}, "みお"},
      {"in pieces", "みおつくしのゆめ", {"みおつくし", "のゆめ"}, "みおつくしのゆめ"},
      {"sent late, then written again", "みお", {"みお", "(み)", "(みお)", "みお"}, "みおみお"},
      {"forgotten, then written again", "みお", {"()", "(み)", "(みお)", "みお", "()"}, "みおみお"},
      {"forgotten, then typed by keys", "io", {"key", "i", "key", "o"}, "ioio"},
      {"another word, then the same one", "みお", {"海", "みお"}, "みお海みお"},
  };
  for (const auto& each : cases) {
    for (const bool isOtherWindow : {false, true}) {
      SCOPED_TRACE(each.what + std::string(isOtherWindow ? ", another window" : ", beside it"));
      field->SetText("");
      field->Focus();
      app.input.Composing(each.composed, 1);
      app.Frame(0.1);
      isOtherWindow ? app.input.LosePlayer() : app.input.Focus(nullptr);
      app.Frame(0.1);
      EXPECT_EQ(field->Text(), each.composed);
      field->Focus();
      for (const std::string& next : each.comes) {
        if (next == "key") {
          press();
        } else if (next.starts_with('(')) {
          app.input.Composing(next.substr(1, next.size() - 2), 1);
        } else {
          app.input.Text(next);
        }
      }
      app.Frame(0.1);
      EXPECT_EQ(field->Text(), each.text);
      app.input.Focus(nullptr);
    }
  }
}

TEST_F(TextInputTest, KeepsTheCaretInSight) {
  field->Focus();
  Type("一二三四五六七八九十");
  EXPECT_EQ(Caret(), 5);
  Press(Key::Home);
  EXPECT_EQ(Caret(), 0);
  Tap({12, 0});  // nearest to the third gap
  Press(Key::Backspace);
  EXPECT_EQ(field->Text(), "一二四五六七八九十");
  Press(Key::End);
  Press(Key::SelectAll);
  Press(Key::Delete);
  EXPECT_EQ(Caret(), 0);
}

TEST_F(TextInputTest, BlinksWithoutDrawingMoreThanThat) {
  int pictures = 0;
  app.draw = [&] { ++pictures; };
  field->Focus();
  Run(0.4);
  pictures = 0;
  Run(3);
  EXPECT_EQ(pictures, 6);
  app.input.Focus(nullptr);
  Run(0.1);
  pictures = 0;
  Run(3);
  EXPECT_EQ(pictures, 0);
}
