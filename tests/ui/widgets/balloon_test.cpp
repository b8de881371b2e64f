/*
 * Creates a balloon of each type, checks that its message fits the paper, and checks that the
 * paper grows with larger letters.
 */
#include "engine/widgets/label.h"
#include "tests/support/widget_test.h"
#include "ui/widgets/balloon_manager.h"

using namespace Zeph;

namespace {

TEST_F(WidgetTest, ABalloonIsAloneAndHoldsItsWords) {
  Node& speaker = root.AddChild("speaker");
  for (int type = Balloon::PARTNER; type < Balloon::MAX; ++type) {
    Balloon* balloon = BalloonManager::Create(static_cast<Balloon::Type>(type),
                                              "おかえり。君の灯りは、消さずにおいた。", &speaker);
    Frames(1);
    ASSERT_EQ(speaker.GetBelow<Balloon>(), std::vector<Balloon*>{balloon});
    const auto needed = [&] {
      // The height is that of the text wrapped at the label's present width, so it has to be
      // measured anew after each change.
      const Vec2 room = balloon->txtMessage->node->Size(), words = balloon->txtMessage->PreferredSize(room.x);
      EXPECT_GE(room.y + 0.1f, words.y);
      return words.y;
    };
    const float usual = needed();
    balloon->SetMessage(balloon->txtMessage->Text(), 60);
    EXPECT_GT(needed(), 2 * usual) << "larger words take more paper";
    // Clears the speaker for the next type, which must again find itself alone.
    speaker.Children().front()->Destroy();
  }
  // MAX only bounds the types and makes no balloon.
  EXPECT_EQ(BalloonManager::Create(Balloon::MAX, "", &speaker), nullptr);
}

}  // namespace
