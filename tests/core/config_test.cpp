/*
 * Compares configuration helpers with literal values: bit masks, lookup tables and the paths built
 * for assets and media. Lookups are also asked for keys they don't hold, where they must give null
 * or a default. Only the media folders need a running app, as their paths begin at the package
 * folder it was given.
 */
#include <gtest/gtest.h>

#include "core/config/game_config.h"
#include "core/define_app.h"
#include "core/message_config.h"
#include "data/item_data.h"
#include "tests/support/running_app.h"

using namespace Zeph;

namespace {

TEST(GameConfigTest, PointsBecomeBits) {
  using namespace GameConfig::DownloadData;
  // The two points set bits 1 and 3, and 2 + 8 = 10.
  EXPECT_EQ(GetBitNum({Point::TUTORIAL, Point::NOVEL_BASIC}), 10);
  // The shift wraps at 32 bits: 33 leaves 1, and 1 << 1 is 2.
  EXPECT_EQ(GetBitNum(std::vector{33}), 2);
  EXPECT_EQ(GetBitNum({}), 0);
}

TEST(GameConfigTest, TablesAnswerForWhatTheyHoldOnly) {
  using namespace GameConfig;
  std::string way;
  // Follows the chain to its end; a step without a stage adds nothing to the text, but it must
  // have a successor, because the result of Find is dereferenced below.
  for (Tutorial::Step step = Tutorial::Step::SERVICE; step != Tutorial::END_STEP;) {
    const char* const* stage = Tutorial::scenarioStage.Find(step);
    if (stage) way += std::string(*stage) + " ";
    step = *Tutorial::nextStepList.Find(step);
  }
  EXPECT_EQ(way, "990000010 990000020 990000030 990000050 990000060 ");
  EXPECT_EQ(Tutorial::nextStepList.Find(Tutorial::Step::DOWNLOAD), nullptr);
  EXPECT_STREQ(SDChara::GetAnimationName(SDChara::AnimIndex::SP1), "sp_touch1");
  // Numbers beyond either end of the table fall back to "stay" instead of reading outside it.
  EXPECT_STREQ(SDChara::GetAnimationName(static_cast<SDChara::AnimIndex>(12)), "stay");
  EXPECT_STREQ(SDChara::GetAnimationName(static_cast<SDChara::AnimIndex>(-1)), "stay");
}

TEST(GameConfigTest, NamesPersonasInLowerCase) {
  EXPECT_EQ(GameConfig::GetAssetBundlePersonas("Title1", "Alice"), "asset_bundle/android/personas/title1/alice");
  EXPECT_EQ(GameConfig::GetAssetBundlePersonasOffset("Title1", "Alice"), "data/personas/title1/alice");
}

TEST(MessageConfigTest, TheShortageNamesTheStones) {
  EXPECT_EQ(MessageConfig::Shop::ShortageStone(), "ベラムストーンが不足しています。\n購入しますか？");
}

class DefineAppTest : public RunningApp {
 protected:
  DefineAppTest() : RunningApp("/games/package") {}
};

TEST_F(DefineAppTest, EachKindOfMediaHasItsFolder) {
  using namespace DEFINE_APP::FILE;
  EXPECT_EQ(STREAMING_ASSET_TOP_PATH(), "/games/package/");
  EXPECT_EQ(GetTempPathCueSheet("a.acb"), "/games/package/data/mwtemp/sound_acb/a.acb");
  EXPECT_EQ(GetTempPathWaveBank("a.awb"), "/games/package/data/mwtemp/sound_awb/a.awb");
  EXPECT_EQ(GetTempPathPackArchive("a.cpk"), "/games/package/data/mwtemp/pack_cpk/a.cpk");
}

}  // namespace
