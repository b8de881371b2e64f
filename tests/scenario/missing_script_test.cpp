#include <gtest/gtest.h>

#include "core/game_manager.h"
#include "data/user_data_pack.h"
#include "engine/widgets/button.h"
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

}  // namespace
