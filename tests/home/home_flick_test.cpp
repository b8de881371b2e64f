#include "engine/scene/node.h"
#include "engine/scene/scene.h"
#include "home/home_event_on_flick.h"
#include "tests/support/running_app.h"

using namespace Zeph::Home;
using engine::Vec2;

namespace {

class HomeFlick : public RunningApp {
 protected:
  HomeFlick() : detector(app.scenes.Active().Root().Add<HomeEventOnFlick>()) {
    detector.eventOnFlick.Subscribe(detector, [this](const Flick& way) { flicks.push_back(way); });
  }
  HomeEventOnFlick& detector;
  std::vector<Flick> flicks;
};

/// The ways of a finger, one a frame and each in several parts, and what is made of them when it leaves.
TEST_F(HomeFlick, TheLastRealMovementCounts) {
  const struct {
    std::vector<Vec2> ways;
    float angle, distance;  // 0: none
  } cases[] = {
      {{{9, 0}}, 0, 9},
      {{{0, 4}}, 90, 4},
      {{{-5, 0}}, 180, 5},
      {{{0, -6}}, 270, 6},
      {{{40, 0}, {-3, 4}, {0.5f, 0}}, 126.87f, 5},  // it stood for a frame
      {{{40, 0}, {0, 0}, {0, 0}, {0, 0}}, 0, 0},    // it stood for too long
      {{{1, 0}, {1, 0}, {0, 1}, {1, 0}}, 0, 0},     // it only crept
  };
  for (const auto& [ways, angle, distance] : cases) {
    SCOPED_TRACE(angle);
    flicks.clear();
    for (const Vec2 way : ways) {
      engine::PointerEvent event;
      event.delta = way * 0.125f;
      for (int part = 0; part < 8; ++part) detector.OnDrag(event);
      Frames(1);
    }
    detector.OnEndDrag({});
    ASSERT_EQ(flicks.size(), distance > 0 ? 1u : 0u);
    if (flicks.empty()) continue;
    EXPECT_NEAR(flicks[0].angle, angle, 0.01);
    EXPECT_NEAR(flicks[0].distance, distance, 0.01);
  }
}

}  // namespace
