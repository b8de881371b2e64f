/*
 * Builds every layout of the package once and measures whether the colours for warnings can be
 * read. What a layout can't find shows up as a line in the log, so each such line becomes a
 * failure.
 */
#include <algorithm>
#include <cmath>

#include "engine/scene/style.h"
#include "engine/scene/template.h"
#include "tests/support/running_game.h"

namespace {

/// Every layout there is finds its components, its references, its colours and its pictures.
TEST_F(RunningGame, AllLayoutsBind) {
  const engine::Templates::Words words = {{"icon", "home"}, {"text", "灯台"},  {"ground", "ground-sea"},
                                          {"page", "Page"}, {"title", "書庫"}, {"chrome", "title"},
                                          {"side", "left"}, {"shelf", "main"}};
  const auto all = app.templates.All();
  // An empty list would pass the loop without checking anything.
  EXPECT_GT(all.size(), 10u);
  for (const std::string& layout : all) {
    SCOPED_TRACE(layout);
    EXPECT_TRUE(app.templates.Make(layout, words));
    for (const std::string& line : TakeLog()) ADD_FAILURE() << line;
  }
}

/// How light it looks.
double LightOf(engine::Color color) {
  // Undoes the sRGB curve, since light adds up only in linear values.
  const auto part = [](double value) {
    return value > 0.04045 ? std::pow((value + 0.055) / 1.055, 2.4) : value / 12.92;
  };
  return 0.2126 * part(color.r) + 0.7152 * part(color.g) + 0.0722 * part(color.b);
}

/// They tell what is gone for good.
TEST_F(RunningGame, RedNotesAreRedAndReadWellOnPaper) {
  const double paper = LightOf(app.styles.ColorNamed("shiro"));
  for (const char* name : {"#ff3f5a", "#ff3f5aff", "#EA1515FF"}) {
    const engine::Color red = app.styles.ColorNamed(name);
    EXPECT_GT(red.r, 2 * std::max(red.g, red.b)) << name;
    // Taken as written, #ff3f5a would fail: its red part alone gives 0.2126, and even on pure
    // white 1.05 / 0.2626 is only about 4.0. ColorNamed therefore has to answer with a darker red.
    EXPECT_GT((paper + 0.05) / (LightOf(red) + 0.05), 4.5) << name;
  }
}

}  // namespace
