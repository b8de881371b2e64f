/*
 * Fills glyph pages first over many frames, then within a single one, to see when old pages are
 * reused and when new ones are added.
 */
#include "engine/text/glyphs.h"

#include <gtest/gtest.h>

#include "engine/text/fonts.h"

using namespace engine;

namespace {

Glyphs::Key Large(uint32_t glyph) {
  return {&Fonts::Get().Find(TextStyle::Face::Sans, 400), 1000 + glyph, 120 * 64, 0, 0};
}

}  // namespace

TEST(Glyphs, BeginsFullPagesAnewButNeverUnderTheEyesOfAFrame) {
  Glyphs glyphs;
  for (uint32_t i = 0; i < 600; ++i) glyphs.Find(Large(i), i);  // about sixty a page
  EXPECT_EQ(glyphs.PageCount(), 4);
  EXPECT_GT(glyphs.Generation(), 0);

  const int before = glyphs.Generation();
  std::vector<Glyphs::Picture> frame;
  // One frame number for all 400: at about sixty a page they need some seven pages, and none may
  // be emptied while this frame still uses it.
  for (uint32_t i = 0; i < 400; ++i) frame.push_back(glyphs.Find(Large(i), 1000));
  EXPECT_GT(glyphs.PageCount(), 4);
  for (uint32_t i = 0; i < 400; ++i) {
    const Glyphs::Picture& again = glyphs.Find(Large(i), 1000);
    ASSERT_EQ(again.page, frame[i].page);
    ASSERT_EQ(again.uv, frame[i].uv);
  }
  EXPECT_GT(glyphs.Generation(), before);  // other frames' glyphs had to go
}
