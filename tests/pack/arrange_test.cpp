#include "pack/arrange.h"

#include <gtest/gtest.h>

#include <random>

namespace {

using pack::Arrange;
using pack::Size;

TEST(Arrange, LaysBoxesTightlyAndApart) {
  std::mt19937 random(7);
  std::vector<Size> boxes;
  int needed = 0;
  for (int i = 0; i < 80; ++i) {
    boxes.push_back({static_cast<int>(8 + random() % 200), static_cast<int>(8 + random() % 150)});
    needed += boxes.back().width * boxes.back().height;
  }
  const auto found = Arrange(boxes, 2048);
  ASSERT_TRUE(found);
  EXPECT_LT(found->size.width * found->size.height, needed * 1.12);

  for (size_t a = 0; a < boxes.size(); ++a) {
    const auto [x, y] = found->places[a];
    ASSERT_TRUE(x >= 0 && y >= 0 && x + boxes[a].width <= found->size.width &&
                y + boxes[a].height <= found->size.height);
    for (size_t b = 0; b < a; ++b) {
      const auto [otherX, otherY] = found->places[b];
      const bool isApart = x + boxes[a].width <= otherX || otherX + boxes[b].width <= x ||
                           y + boxes[a].height <= otherY || otherY + boxes[b].height <= y;
      ASSERT_TRUE(isApart) << "boxes " << a << " and " << b;
    }
  }
}

TEST(Arrange, KnowsWhatDoesNotFit) {
  EXPECT_TRUE(Arrange({{100, 50}, {100, 50}}, 100));
  EXPECT_FALSE(Arrange({{100, 50}, {100, 51}}, 100));
  EXPECT_FALSE(Arrange({{101, 1}}, 100));
}

}  // namespace
