/*
 * Checks that one file in the package is found and handed over as unchanged text, to place all
 * figures.
 */
#include "unplayed/scenario/local_persona_offset.h"

#include "tests/net/cache/small_package.h"

using namespace Zeph;

namespace {

TEST_F(WithSmallPackage, OneFileCanPlaceAllFigures) {
  package.Write("data/personaOfset.json", R"({"novel": {"scale": "1.2"}})");
  std::string text;
  ASSERT_TRUE(IsLocalPersonaOffset() && LoadLocalPersonaOffset(text));
  EXPECT_EQ(text, R"({"novel": {"scale": "1.2"}})");
}

}  // namespace
