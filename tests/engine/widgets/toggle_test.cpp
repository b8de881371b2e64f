#include "engine/widgets/toggle.h"

#include "engine/scene/node.h"
#include "tests/engine/widgets/touched_app.h"

using namespace engine;

namespace {

class ToggleTest : public TouchedApp {
 protected:
  Toggle& Add(float x, Node* parent = nullptr) { return Put({x, 0}, {80, 80}, {}, parent).Add<Toggle>(); }
};

TEST_F(ToggleTest, ATapSwitchesItOnAndOff) {
  Toggle& toggle = Add(0);
  std::vector<bool> heard;
  toggle.changed.Subscribe(toggle, [&](bool on) { heard.push_back(on); });
  Tap({0, 0});
  Tap({0, 0});
  EXPECT_EQ(heard, (std::vector{true, false}));
}

TEST_F(ToggleTest, OneOfAGroupIsChosen) {
  Node& row = Put({0, 0}, {400, 80});
  auto& group = row.Add<ToggleGroup>();
  Toggle* toggles[] = {&Add(-100, &row), &Add(0, &row), &Add(100, &row)};
  EXPECT_EQ(group.Chosen(), nullptr);

  toggles[0]->SetOn(true);
  Tap({100, 0});
  EXPECT_EQ(group.Chosen(), toggles[2]);
  EXPECT_FALSE(toggles[0]->IsOn());

  // A tap on the chosen one leaves it so; code may empty the group.
  Tap({100, 0});
  EXPECT_EQ(group.Chosen(), toggles[2]);
  toggles[2]->SetOn(false);
  EXPECT_EQ(group.Chosen(), nullptr);
}

}  // namespace
