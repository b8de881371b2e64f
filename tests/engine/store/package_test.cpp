#include "engine/store/package.h"

#include <gtest/gtest.h>

using namespace engine;

namespace {

/// Linux itself has a file that fails: nobody knows how fast a machine talks to itself.
TEST(PackageTest, AFileThatCannotBeReadIsNoEmptyOne) {
  const Package files("/sys/class/net/lo");
  if (!files.Has("speed")) GTEST_SKIP() << "this machine has no such file";
  EXPECT_FALSE(files.Read("speed"));
}

}  // namespace
