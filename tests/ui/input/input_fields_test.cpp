/*
 * Checks the controls that take text, choices and values, and the two views that show pages of
 * text. Touches and keys go in through app.input and a frame follows, after which the tests read
 * texts, places and callbacks. Most tests build their control on a bare node in the middle of the
 * screen; the counted text has a fixture of its own, since its controller must be wired to an
 * input and a label first.
 */
#include "engine/platform/view.h"
#include "engine/scene/input.h"
#include "engine/scene/template.h"
#include "engine/widgets/dropdown.h"
#include "engine/widgets/label.h"
#include "engine/widgets/scroll_view.h"
#include "engine/widgets/text_input.h"
#include "tests/support/widget_test.h"
#include "ui/input/custom_slider.h"
#include "ui/input/input_field_controller.h"
#include "ui/widgets/text_page.h"
#include "ui/widgets/web_view_object.h"

using namespace Zeph;

namespace {

class InputFieldsTest : public WidgetTest {
 protected:
  void Tap(Vec2 place) {
    app.input.PointerDown(0, place);
    app.input.PointerUp(0, place);
    app.Frame(0.1);
  }
  Node& Put(Vec2 middle, Vec2 size) {
    Node& node = root.AddChild();
    // Both anchors and the pivot are in the middle, so places count from the parent's centre, with
    // y growing upwards.
    node.SetPlacement({{0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 0.5f}, middle, size});
    return node;
  }
};

// ---------------------------------------------------------------- a counted text

class CountedFieldTest : public InputFieldsTest {
 protected:
  CountedFieldTest() {
    Node& node = Put({0, 0}, {500, 200});
    // The node sleeps until the controller has its input, its label, its limit and its first text,
    // so that it wakes with all of them in place.
    node.SetActive(false);
    node.Add<TextInput>().SetStyle("field");
    node.Get<TextInput>()->SetMultiline(true);
    field = node.Add<InputFieldController>();
    field->inputField = node.Get<TextInput>();
    field->inputFieldWordCount = node.AddChild().Add<Label>();
    field->SetWordCountLimit(20);
    field->SetInputText("海野");
    node.SetActive(true);
    app.Frame(0.1);
    field->inputField->Focus();
  }
  std::string Count() const { return field->inputFieldWordCount->Text(); }
  void Type(const std::string& text) {
    app.input.Text(text);
    app.Frame(0.1);
  }

  Ref<InputFieldController> field;
};

TEST_F(CountedFieldTest, CountsWhatAnInputMethodHasFinished) {
  EXPECT_EQ(Count(), "2/20文字");
  // What is still being composed doesn't count yet, so the label stays at 2.
  app.input.Composing("みお", 2);
  app.Frame(0.1);
  EXPECT_EQ(Count(), "2/20文字");
  app.input.Composing("", 0);
  Type("澪𠮷");  // the second sign takes two units
  EXPECT_EQ(field->GetInputText(), "海野澪𠮷");
  // Two signs from the start, one for the first new one and two for the other, which takes a
  // surrogate pair in UTF-16.
  EXPECT_EQ(Count(), "5/20文字");
}

TEST_F(CountedFieldTest, TakesNoLineEndsUnlessAllowed) {
  int changes = 0;
  field->SetOnTextChangeCallback([&] { ++changes; });
  Type("み\nお");
  app.input.Key(TextListener::Key::Enter);
  app.Frame(0.1);
  EXPECT_EQ(field->GetInputText(), "海野みお");
  EXPECT_EQ(Count(), "4/20文字");
  // The typed text is one change although a line end was taken out of it; the Enter key adds
  // nothing and so tells nothing.
  EXPECT_EQ(changes, 1);
  field->SetInputText("一\n二");
  EXPECT_EQ(field->GetInputText(), "一二");
}

TEST_F(CountedFieldTest, KnowsWhetherItsTextHasChanged) {
  std::string told;
  field->SetEndEditCallback([&] { told = field->GetInputText(); });
  const auto leave = [&] { app.input.Focus(nullptr); };
  Type("。");
  EXPECT_EQ(told, "");
  leave();
  EXPECT_EQ(told, "海野。");
  EXPECT_TRUE(field->isChanged);
  field->inputField->Focus();
  // This brings back the text that SetInputText gave. The comparison is with that one and not with
  // the text at the last focus, which was one sign longer.
  app.input.Key(TextListener::Key::Backspace);
  app.Frame(0.1);
  leave();
  EXPECT_FALSE(field->isChanged);
}

TEST_F(CountedFieldTest, ItsTextCanHaveAnotherSize) {
  for (const int size : {20, 40}) {
    field->SetInputTextFontSize(size);
    // These signs are as wide as the font is high, so two of them measure twice the size.
    EXPECT_NEAR(field->inputField->label->PreferredSize().x, 2 * size, 0.1) << "two signs";
  }
}

// ---------------------------------------------------------------- a dropdown, by touch

TEST_F(InputFieldsTest, ADropdownOpensAboveEverythingAndCloses) {
  // In a window that would cut its list off.
  Node& window = Put({0, 0}, {500, 100});
  window.Add<Window>();
  Node& node = window.AddChild();
  node.SetSize({300, 76});
  auto& dropdown = node.Add<Dropdown>();
  dropdown.SetStyle("field");
  dropdown.SetOptions({"春", "夏", "秋", "冬"});
  app.Frame(0.1);
  std::string told;
  dropdown.changed.Subscribe(dropdown, [&](int value) { told += std::to_string(value); });
  // Half the field's height of 76, gaps of 4 and 10, then rows of 68: the middle of row 2 is at
  // -52 - 170 = -222. That is far below the window, which ends at -50.
  const auto row = [](int index) { return Vec2{0, -38 - 4 - 10 - 68 * (static_cast<float>(index) + 0.5f)}; };

  Tap({0, 0});
  EXPECT_TRUE(dropdown.IsOpen());
  Tap(row(2));
  EXPECT_EQ(dropdown.label->Text(), "秋");
  EXPECT_FALSE(dropdown.IsOpen());
  Tap({0, 0});
  Tap(row(2));  // the same one
  Tap({0, 0});
  Tap({0, 400});  // beside it
  EXPECT_FALSE(dropdown.IsOpen());
  Tap(row(0));
  // Only the first choice was news: the same row again, a tap beside the list and a tap where the
  // closed list had been tell nothing.
  EXPECT_EQ(told, "2");

  Tap({0, 0});
  node.SetActive(false);
  app.Frame(0.1);
  EXPECT_FALSE(root.Find("Dropdown List")) << "a list stays behind without its dropdown";
}

TEST_F(InputFieldsTest, ALongListStaysOnTheScreenAndShowsTheChoice) {
  // Forty rows are more than the screen can hold, and the field stands low. The list has to open
  // upwards, end at the screen's edge and scroll to row 30.
  auto& dropdown = Put({0, -300}, {300, 76}).Add<Dropdown>();
  dropdown.SetStyle("field");
  dropdown.SetOptions(std::vector<std::string>(40, "話"));
  dropdown.SetValue(30);
  dropdown.Open();
  const Node& paper = *root.Find("Dropdown List/Paper");
  const Box place = paper.WorldBounds(), view = app.view.Bounds();
  EXPECT_GE(place.bottom, dropdown.node->WorldBounds().top);
  EXPECT_LE(place.top, view.top);
  const Box chosen = paper.Find("Window/Rows")->Children()[30]->WorldBounds();
  EXPECT_TRUE(place.Contains(chosen.Middle()));
}

// ---------------------------------------------------------------- the others

TEST_F(InputFieldsTest, ASliderTellsWhenItIsLetGo) {
  auto& slider = Put({0, 0}, {500, 84}).Add<CustomSlider>();
  slider.SetStyle("bare");
  app.Frame(0.1);
  std::vector<float> heard;
  slider.SetOnPointerUpCallback([&] { heard.push_back(slider.Value()); });
  app.input.PointerDown(0, {0, 0});
  app.input.PointerMove(0, {20, 0});
  app.input.PointerMove(0, {400, 0});
  app.Frame(0.1);
  EXPECT_TRUE(heard.empty());
  app.input.PointerUp(0, {400, 0});
  app.Frame(0.1);
  // The finger ends at 400, beyond the slider's right end at 250, so the value stops at 1. It is
  // told once, at the release and not during the moves.
  EXPECT_EQ(heard, std::vector{1.f});
}

TEST_F(InputFieldsTest, AWebViewShowsThePackagesPagesOnly) {
  std::string loaded, failed;
  auto& view = Put({100, 0}, {200, 200}).AddChild("WebViewObject").Add<WebViewObject>();
  view.SetVisibility(true);
  // Before Init the view can't be made visible, so the call has to be repeated afterwards.
  EXPECT_FALSE(view.GetVisibility());
  view.Init(
      false, [&](const std::string& address) { failed = address; },
      [&](const std::string& address) { loaded = address; });
  view.SetVisibility(true);
  view.LoadURL("https://any.example/faq?from=menu");
  // The callback gets the address just as it was given, query included, though the text comes from
  // the package.
  EXPECT_EQ(loaded, "https://any.example/faq?from=menu");
  const auto title = [&] { return view.node->GetFirstBelow<Label>()->Text(); };
  EXPECT_EQ(title(), "よくあるおたずね");
  // An empty address is passed over and leaves the page that is there.
  view.LoadURL("");
  EXPECT_EQ(title(), "よくあるおたずね");
  for (const char* address :
       {"https://any.example/nowhere", "https://any.example/../style.xml", "javascript:alert(1)"}) {
    view.LoadURL(address);
    EXPECT_EQ(failed, address);
    EXPECT_EQ(TakeLog().size(), 1u);
    EXPECT_EQ(title(), "このページは、まだ届いていません");
  }

  view.SetMargins(0, 100, 40, 136);
  const Box place = view.node->WorldBounds();
  // Margins are left, top, right and bottom, and count from the screen and not from the parent,
  // which is off centre. On 640 by 1136 that gives -320 + 0, -568 + 136, 320 - 40 and 568 - 100.
  EXPECT_EQ(place, (Box{-320, -432, 280, 468}));
}

TEST_F(InputFieldsTest, APageHasABlockForEachKindOfText) {
  Node* page = app.templates.Instantiate("page/TextPage");
  auto* text = page->Get<TextPage>();
  text->Show("# 題\n\n一行目\n二行目\n\n\n---\n\n## 章\n\n<img src=\"seal\"/>\n");
  app.Frame(0.1);
  std::string words;
  for (const Label* label : text->blocks->GetBelow<Label>()) words += label->Text() + "|";
  EXPECT_EQ(words, "題|一行目\n二行目|章|");
  // Title, paragraph, rule, chapter and picture. A single line end stays inside its paragraph, and
  // several empty lines part blocks no more than one does.
  EXPECT_EQ(text->blocks->Children().size(), 5u);
  // One below the other.
  float last = 1000;
  for (const auto& block : text->blocks->Children()) {
    EXPECT_GE(block->Size().y, 2);
    EXPECT_LE(block->WorldBounds().top, last);
    last = block->WorldBounds().bottom;
  }
}

}  // namespace
