/*
 * Checks that a function wrapped by WhileThere runs while its owner lives and does nothing after
 * the owner is destroyed.
 */
#include "engine/base/object.h"

#include <functional>
#include <string>

#include "tests/support/running_app.h"

using namespace engine;

namespace {

TEST(Object, AStepForLaterIsTakenWhileItsOwnerIsThere) {
  auto owner = std::make_unique<Object>();
  std::string heard;
  const std::function<void(std::string)> hear = WhileThere(*owner, [&](std::string word) { heard += word; });
  hear("a");
  owner.reset();
  hear("b");
  EXPECT_EQ(heard, "a");
}

}  // namespace
