#include <gtest/gtest.h>

#include "data/user_data_pack.h"
#include "engine/store/json.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "game/game_manager.h"
#include "scenario/novel_share_data_args.h"
#include "tests/support/running_game.h"
#include "ui/dialogs/simple_dialog.h"

using namespace engine;
using namespace Zeph;

namespace {

class MissingScript : public GameAtPage {};

TEST_F(MissingScript, TellsTheReaderAndLeadsBack) {
  GameManager::Instance()->user->user_status = {{.finish_flg = 1}};
  auto story = std::make_shared<Novel::NovelShareDataArgs>();
  story->stage_id = "1";
  story->prevScene = "A";
  Come("Novel", Novel::NovelShareData(story));
  Run(1);
  EXPECT_FALSE(Page("Novel")->IsFade());
  auto* told = dynamic_cast<SimpleDialog*>(DialogManager::Instance()->Current());
  ASSERT_TRUE(told);
  told->node->GetFirstBelow<Button>()->clicked.Emit();
  Run(2);
  EXPECT_EQ(Loaded(), "A");
  EXPECT_FALSE(TakeLog().empty());
}

TEST(HandOverTest, HasNoResourcesWhereAnAnswerListsNone) {
  const std::pair<const char*, size_t> cases[] = {
      {R"([{"category": 5, "storage": "a"}])", 1}, {"null", 0}, {"\"all\"", 0}, {"5", 0}, {R"({"a": 1})", 0}};
  for (const auto& [resources, count] : cases) {
    Novel::NovelShareDataArgs story;
    story.resources.resize(2);
    story.SetData(nlohmann::json{{"resources", nlohmann::json::parse(resources)}});
    EXPECT_EQ(story.resources.size(), count) << resources;
  }
}

/// Out of the developers' list, which may give none.
TEST_F(MissingScript, WithoutAStageOneChoosesTheScript) {
  auto story = std::make_shared<Novel::NovelShareDataArgs>();
  story->args = std::map<std::string, bool>{{"is_novel_list", true}};
  Come("Novel", Novel::NovelShareData(story));
  Run(1);
  auto* question = dynamic_cast<SimpleDialog*>(DialogManager::Instance()->Current());
  ASSERT_TRUE(question);
  EXPECT_EQ(question->Title->Text(), "７章５話");
  EXPECT_TRUE(TakeLog().empty());
  question->ButtonList.front()->clicked.Emit();
  Run(1);
  const auto told = TakeLog();
  ASSERT_FALSE(told.empty());
  EXPECT_NE(told[0].find("100107005"), told[0].npos) << "scripts that this game doesn't have";
}

}  // namespace
