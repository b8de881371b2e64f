/*
 * Checks the page "Fade", which stands between two pages. Given a callback, it runs it and leaves
 * the next step to it; given nothing, it goes on to "Title".
 */
#include "tests/support/running_game.h"
#include "ui/system/fade_canvas_controller.h"

namespace {

TEST_F(RunningGame, PageFadeRunsWhatItWasGivenOnceTheLastPageIsGone) {
  Open("A");
  std::string loaded;
  Page("A")->StartNextScene("Fade", Zeph::FadeArgs{.fadeCallback =
                                                       [&] {
                                                         // Read inside the callback, this shows that "A" had
                                                         // already gone when it ran.
                                                         loaded = Loaded();
                                                         Page("Fade")->StartNextScene("B");
                                                       },
                                                   .nextSceneName = {}});
  Run(3);
  EXPECT_EQ(loaded, "Fade");
  EXPECT_EQ(Loaded(), "B");
}

TEST_F(RunningGame, PageFadeWithoutAnythingToDoLeadsToTheTitle) {
  Open("A");
  Page("A")->StartNextScene("Fade");
  Run(3);
  EXPECT_EQ(Loaded(), "Title");
  EXPECT_EQ(TakeLog().size(), 1u);
}

}  // namespace
