/*
 * Replaces a file twice while a link to another file occupies the name beside it, and checks that
 * the other file keeps its text.
 */
#include "engine/store/whole_file.h"

#include <gtest/gtest.h>

#include "engine/store/package.h"
#include "tests/support/temporary_folder.h"

using namespace engine;

namespace fs = std::filesystem;

namespace {

/// What a kill has left there, or somebody else has put there.
TEST(WholeFileTest, WritesIntoNothingThatStandsBesideIt) {
  const TemporaryFolder folder;
  const Package files(folder.path);
  const fs::path letter = folder.path / "letter", other = folder.path / "other",
                 beside = folder.path / "letter.new";
  ASSERT_TRUE(WriteWhole(other, "somebody else's"));
  fs::create_symlink(other, beside);
  EXPECT_TRUE(WriteWhole(letter, "dear reader"));
  // Throws if the name is still taken, so the first write must have cleared the symbolic link
  // away. Writing into this one in place would change the other file too.
  fs::create_hard_link(other, beside);
  EXPECT_TRUE(WriteWhole(letter, "dear reader"));
  EXPECT_EQ(files.Read("letter"), "dear reader");
  EXPECT_EQ(files.Read("other"), "somebody else's");
  EXPECT_FALSE(fs::is_symlink(letter));
  EXPECT_FALSE(fs::exists(fs::symlink_status(beside)));
}

}  // namespace
