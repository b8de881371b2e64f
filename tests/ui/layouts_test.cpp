#include "engine/scene/template.h"
#include "tests/support/running_game.h"

namespace {

/// Every layout there is finds its components, its references, its colours and its pictures.
TEST_F(RunningGame, AllLayoutsBind) {
  const engine::Templates::Words words = {{"icon", "home"}, {"text", "灯台"},  {"ground", "ground-sea"},
                                          {"page", "Page"}, {"title", "書庫"}, {"chrome", "title"},
                                          {"side", "left"}, {"shelf", "main"}};
  const auto all = app.templates.All();
  EXPECT_GT(all.size(), 10u);
  for (const std::string& layout : all) {
    SCOPED_TRACE(layout);
    EXPECT_TRUE(app.templates.Make(layout, words));
    for (const std::string& line : TakeLog()) ADD_FAILURE() << line;
  }
}

}  // namespace
