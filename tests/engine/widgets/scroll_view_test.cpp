#include "engine/widgets/scroll_view.h"

#include "engine/scene/node.h"
#include "engine/widgets/button.h"
#include "tests/engine/widgets/touched_app.h"

using namespace engine;

namespace {

/// A view of 400 on rows of 100 that are 1000 high together.
class ScrollViewTest : public TouchedApp {
 protected:
  ScrollViewTest() {
    Node& content = node.AddChild("Rows");
    content.SetPlacement({{0, 1}, {1, 1}, {0.5f, 1}, {}, {0, 1000}});
    for (int i = 0; i < 10; ++i) {
      Node& row = content.AddChild();
      row.SetPlacement({{0, 1}, {1, 1}, {0.5f, 1}, {0, -100.f * static_cast<float>(i)}, {0, 100}});
      row.Add<Button>().clicked.Subscribe(view, [this, i] { tapped.push_back(i); });
    }
    view.SetContent(content);
    app.Frame(frame);
  }

  Node& node = Put({0, 0}, {600, 400});
  ScrollView& view = node.Add<ScrollView>();
  std::vector<int> tapped;
};

TEST_F(ScrollViewTest, FollowsTheFingerAndTapsNothing) {
  Down({0, -50});
  const auto* row = view.Content()->Children()[2]->Get<Button>();
  EXPECT_EQ(row->GetState(), Control::State::Pressed);
  MoveTo({0, -38});
  MoveTo({0, 62}, 10);
  EXPECT_FLOAT_EQ(view.Offset().y, 100);
  EXPECT_EQ(row->GetState(), Control::State::Normal);
  Frames(10);
  Up();
  EXPECT_TRUE(tapped.empty());
  EXPECT_FLOAT_EQ(view.Offset().y, 100) << "a finger that rested throws nothing";
}

TEST_F(ScrollViewTest, GlidesOnAndComesToRestInside) {
  Down({0, -100});
  MoveTo({0, 20}, 3);
  Up();
  const float released = view.Offset().y;
  Run(0.3);
  EXPECT_GT(view.Offset().y, released + 50);
  Run(5);
  const float rest = view.Offset().y;
  EXPECT_LE(rest, 600);
  Run(1);
  EXPECT_FLOAT_EQ(view.Offset().y, rest);
}

/// A mouse reports many movements a frame, and the finger leaves at any moment of one.
TEST_F(ScrollViewTest, TheSameFlickGoesEquallyFar) {
  constexpr int parts = 8;
  constexpr float speed = 600;
  std::vector<float> glides;
  for (const int last : {0, 1, 4, 7}) {
    view.SetOffset({});
    Down({0, -100});
    for (int i = 1; i <= 5 * parts + last; ++i) {
      finger.y += speed * static_cast<float>(frame) / parts;
      app.input.PointerMove(0, finger);
      if (i % parts == 0) app.Frame(frame);
    }
    Up();
    const float released = view.Offset().y;
    Run(4);
    glides.push_back(view.Offset().y - released);
  }
  for (const float glide : glides) EXPECT_NEAR(glide, glides[0], glides[0] / 20);
  EXPECT_GT(glides[0], 200);

  // One that is over within a frame throws it, too.
  view.SetOffset({});
  app.input.PointerDown(0, {0, 0});
  for (const float y : {15.f, 35.f}) app.input.PointerMove(0, {0, y});
  app.input.PointerUp(0, {0, 35});
  Run(4);
  EXPECT_GT(view.Offset().y, 100);
}

TEST_F(ScrollViewTest, LetsGoWhenNobodyTellsOfTheFingerAnyMore) {
  Down({0, -100});
  MoveTo({0, 0}, 10);
  Frames(10);
  app.input.LosePlayer();
  Frames(2);
  const float left = view.Offset().y;
  MoveTo({0, 150}, 5);  // a mouse moves on
  EXPECT_FLOAT_EQ(view.Offset().y, left);
  Up();

  Down({0, 0});
  app.input.LosePlayer();
  Frames(2);
  Up();
  EXPECT_TRUE(tapped.empty());
  Tap({0, 0});
  EXPECT_EQ(tapped.size(), 1u);
}

TEST_F(ScrollViewTest, ATouchStopsAGlideAndMeansNoRow) {
  Down({0, -100});
  MoveTo({0, 50}, 3);
  Up();
  Frames(3);
  Tap({0, 0});
  const float stopped = view.Offset().y;
  Run(1);
  EXPECT_FLOAT_EQ(view.Offset().y, stopped);
  EXPECT_TRUE(tapped.empty());
  Tap({0, 0});
  EXPECT_EQ(tapped.size(), 1u);
}

TEST_F(ScrollViewTest, GivesWaySoftlyAtBothEnds) {
  for (const float end : {0.f, 600.f}) {
    view.SetOffset({0, end});
    Down({0, 0});
    MoveTo({0, end == 0 ? -12.f : 12.f});
    MoveTo({0, end == 0 ? -212.f : 212.f}, 5);
    const float beyond = std::abs(view.Offset().y - end);
    EXPECT_GT(beyond, 40);
    EXPECT_LT(beyond, 150);
    Up();
    // Back without swinging through.
    for (float last = beyond + 30; std::abs(view.Offset().y - end) > 0.01f; app.Frame(frame)) {
      const float now = end == 0 ? -view.Offset().y : view.Offset().y - end;
      ASSERT_GE(now, 0);
      ASSERT_LT(now, last);
      last = now + 30;
      ASSERT_LT(app.GameTime(), 20);
    }
  }
}

TEST_F(ScrollViewTest, PlacesByShareAndByWheelStayInside) {
  view.SetFactor(1);
  EXPECT_FLOAT_EQ(view.Offset().y, 600);
  view.OnWheel(-1);
  app.Frame(frame);
  view.OnWheel(-1);
  Run(0.5);
  EXPECT_FLOAT_EQ(view.Offset().y, 600 - 2 * 96);
  view.OnWheel(9);
  Run(0.5);
  EXPECT_FLOAT_EQ(view.Factor(), 1);

  // Rows go while one stands at the end.
  view.Content()->SetSize({600, 500});
  Run(2);
  EXPECT_FLOAT_EQ(view.Offset().y, 100);
}

}  // namespace
