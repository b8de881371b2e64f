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
    const Vec2 room = balloon->txtMessage->node->Size();
    EXPECT_GE(room.y + 0.1f, balloon->txtMessage->PreferredSize(room.x).y);
    speaker.Children().front()->Destroy();
  }
  EXPECT_EQ(BalloonManager::Create(Balloon::MAX, "", &speaker), nullptr);
}

}  // namespace
