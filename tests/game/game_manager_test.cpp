#include "game/game_manager.h"

#include "engine/platform/view.h"
#include "engine/scene/graphic.h"
#include "engine/scene/input.h"
#include "tests/support/running_game.h"

using namespace Zeph;

namespace {

class GameManagerTest : public GameAtPage {
 protected:
  GameManager& game = *GameManager::Instance();
};

TEST_F(GameManagerTest, ABlockKeepsAllTouchesFromItsPage) {
  Node& page = *Page("A")->node;
  page.FillParent();
  const Node* block = game.CreateBlockObject(&page);
  const Box screen = app.view.Bounds();
  for (const Vec2 place : {Vec2{screen.left + 1, screen.bottom + 1}, {}, {screen.right - 1, screen.top - 1}}) {
    ASSERT_TRUE(app.input.Hit(place));
    EXPECT_EQ(app.input.Hit(place)->node, block);
  }
}

TEST_F(GameManagerTest, AWaitRunsItsActionOnceAtItsEnd) {
  int ends = 0;
  game.StartRoutine(game.WaitTime(0.5, [&] { ++ends; }));
  Run(0.4);
  EXPECT_EQ(ends, 0);
  Run(1);
  EXPECT_EQ(ends, 1);
}

}  // namespace
