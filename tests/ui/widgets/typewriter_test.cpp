/*
 * Checks the text that is written sign by sign. Activate sets the message, its pace and a callback
 * for the end; the frames that follow reveal the signs. The tests cover uneven frame lengths,
 * empty messages, a change of pace midway and a message that replaces another.
 */
#include "engine/widgets/label.h"
#include "tests/support/widget_test.h"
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

  Label* label;
  CustomTextComponent* typewriter;
};

TEST_F(Typewriter, WritesByTheTimeThatPasses) {
  const std::string message = "<b>灯</b>台に𠮷が👨‍👩‍👧1 < 2";
  // The tags do not count, the joined family is one sign, and the lone "<" and the spaces are
  // signs as well.
  constexpr int signs = 11;
  for (const double frame : {1. / 60, 1. / 30, 0.08}) {
    double time = 0, ended = 0;
    // The callback runs inside a frame, before the loop adds that frame to the time, so it is
    // added here.
    typewriter->Activate(message, 0.05f, [&] { ended = time + frame; });
    EXPECT_EQ(label->SignCount(), signs);
    for (; time < 1 && ended == 0; time += frame) {
      // The first sign is there at once: at 0.1 s it is 2 + 1 = 3. The 0.01 makes up for rounding
      // in the sum of frames.
      EXPECT_EQ(label->ShownCount(), std::min(signs, static_cast<int>(time / 0.05 + 0.01) + 1)) << time;
      app.Frame(frame);
    }
    EXPECT_EQ(label->ShownCount(), signs);
    EXPECT_NEAR(ended, signs * 0.05 + frame / 2, frame / 2 + 0.001);  // the last one has its time, too
  }
}

/// Nobody waits for the end of nothing.
TEST_F(Typewriter, DoesNotEndAnEmptyMessage) {
  typewriter->Activate("", 0.05f, [] { FAIL(); });
  Run(1);
  bool isEnded = false;
  typewriter->Activate("<b></b>", 0.05f, [&] { isEnded = true; });
  EXPECT_TRUE(isEnded) << "tags alone are a message";
}

TEST_F(Typewriter, SwitchedOffShowsAllAtOnceAndEnds) {
  typewriter->useTextSpeed = false;
  // Unlike above, even the empty message ends when the writing is switched off.
  for (const char* message : {"手紙", ""}) {
    bool isEnded = false;
    typewriter->Activate(message, 0.05f, [&] { isEnded = true; });
    EXPECT_TRUE(isEnded) << message;
    EXPECT_EQ(label->Text(), message);
  }
}

TEST_F(Typewriter, HurriesAtItsNextStep) {
  int ends = 0;
  typewriter->Activate("長い手紙", 0.1f, [&] { ++ends; });
  EXPECT_EQ(typewriter->GetTextPlaySpeed(), 0.1f);
  // The new pace shows nothing by itself. The next frame, though far shorter than the old 0.1 s,
  // brings all the remaining signs.
  typewriter->SetTextPlaySpeed(0);
  EXPECT_EQ(label->ShownCount(), 1);
  app.Frame(0.01);
  EXPECT_EQ(label->ShownCount(), 4);
  EXPECT_EQ(ends, 1);
}

TEST_F(Typewriter, WritesOneMessageAtATime) {
  std::string ended;
  typewriter->Activate("はじめの手紙", 0.1f, [&] { ended += "first "; });
  Run(0.2);
  // Replacing a message drops its callback, so "first" is never heard. The callback of the second
  // starts a third, which must not be disturbed by the one just ending.
  typewriter->Activate("つぎ", 0.1f, [&] {
    ended += "second ";
    typewriter->Activate("さいご", 0, [&] { ended += "third"; });
  });
  EXPECT_EQ(label->Text(), "つぎ");
  EXPECT_EQ(label->ShownCount(), 1);
  Run(2);
  EXPECT_EQ(label->Text(), "さいご");
  EXPECT_EQ(ended, "second third");
}

}  // namespace
