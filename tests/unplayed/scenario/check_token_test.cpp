/*
 * Checks that a saved bookmark survives the token check while its files can be read, and is reset
 * once they can't.
 */
#include "unplayed/scenario/check_token.h"

#include <fstream>

#include "net/cache/util_file.h"
#include "scenario/state/novel_save.h"
#include "tests/support/running_game.h"

using namespace Zeph;

namespace {

class CheckToken : public GameAtPage {};

TEST_F(CheckToken, ForgetsABookmarkThatCannotBeRead) {
  NovelSave& bookmark = NovelSave::Instance();
  bookmark.SaveToken("tide");
  bookmark.SaveData(100101001, 3, false);
  CheckTokenAPI();
  EXPECT_EQ(bookmark.GetStageId(), 100101001) << "nobody answers in this edition";
  // Both files are spoiled, so neither is left to restore the stage from, and the log gets two
  // entries.
  for (const char* file : {"NovelData", "NovelData.next"}) {
    std::ofstream(UtilFile::LocalPersistentCachePath() + file) << "somebody else's";
  }
  CheckTokenAPI();
  EXPECT_EQ(bookmark.GetStageId(), 0);
  EXPECT_EQ(TakeLog().size(), 2u);
}

}  // namespace
