#include "engine/widgets/label.h"
#include "tests/ui/widgets/widget_test.h"
#include "ui/widgets/custom_text_component.h"

using namespace Zeph;

namespace {

class Typewriter : public WidgetTest {
 protected:
  Typewriter() {
    Node& node = root.AddChild();
    label = &node.Add<Label>();
    typewriter = &node.Add<CustomTextComponent>();
    typewriter->textComponent = label;
  }

  /// What stands there, one character's time after the other, until the end.
  std::vector<std::string> Write(const std::string& message) {
    bool isEnded = false;
    typewriter->Activate(message, 0.05f, [&] { isEnded = true; });
    std::vector<std::string> seen;
    for (int step = 0; step < 20 && !isEnded; ++step) {
      seen.push_back(label->Text());
      app.Frame(0.05);
    }
    EXPECT_EQ(isEnded, !message.empty());
    return seen;
  }

  Label* label;
  CustomTextComponent* typewriter;
};

TEST_F(Typewriter, ShowsWholeCharactersAndKeepsTags) {
  using Seen = std::vector<std::string>;
  EXPECT_EQ(Write("ab<b>cd</b>e"), (Seen{"a<b></b>", "ab<b></b>", "ab<b>c</b>", "ab<b>cd</b>", "ab<b>cd</b>e"}));
  EXPECT_EQ(Write("<b>灯</b>"), (Seen{"<b>灯</b>"}));
  EXPECT_EQ(
      Write("𠮷が👨‍👩‍👧1 < 2"),
      (Seen{"𠮷", "𠮷が", "𠮷が👨‍👩‍👧", "𠮷が👨‍👩‍👧1", "𠮷が👨‍👩‍👧1 ",
            "𠮷が👨‍👩‍👧1 <", "𠮷が👨‍👩‍👧1 < ", "𠮷が👨‍👩‍👧1 < 2"}));
  EXPECT_EQ(Write(""), Seen(20));
}

TEST_F(Typewriter, HurriesAtItsNextStep) {
  int ends = 0;
  typewriter->Activate("長い手紙", 0.1f, [&] { ++ends; });
  typewriter->SetTextPlaySpeed(0);
  EXPECT_EQ(label->Text(), "長");
  Run(1);
  EXPECT_EQ(label->Text(), "長い手紙");
  EXPECT_EQ(ends, 1);
}

TEST_F(Typewriter, WritesOneMessageAtATime) {
  std::string ended;
  typewriter->Activate("はじめの手紙", 0.1f, [&] { ended += "first "; });
  Run(0.2);
  typewriter->Activate("つぎ", 0.1f, [&] {
    ended += "second ";
    typewriter->Activate("さいご", 0, [&] { ended += "third"; });
  });
  EXPECT_EQ(label->Text(), "つ");
  Run(2);
  EXPECT_EQ(label->Text(), "さいご");
  EXPECT_EQ(ended, "second third");
}

}  // namespace
