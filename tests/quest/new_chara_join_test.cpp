#include "data/user_data_pack.h"
#include "engine/scene/input.h"
#include "engine/widgets/label.h"
#include "game/game_manager.h"
#include "quest/quest_chara_select_canvas_controller.h"
#include "quest/quest_new_chara_join_canvas_controller.h"
#include "startup/download_step_args.h"
#include "tests/support/running_game.h"
#include "ui/dialogs/simple_dialog.h"

using namespace Zeph;
using namespace Zeph::Quest;

namespace {

class NewCharaJoinPage : public GameAtPage {
 protected:
  using Controller = NewCharaJoin::CanvasController;

  void Tap() {
    app.input.PointerDown(0, {0, 0});
    Frames(1);
    app.input.PointerUp(0, {0, 0});
    Frames(1);
  }
};

TEST_F(NewCharaJoinPage, LeadsOnThreeSecondsAfterTheFirstTap) {
  GameManager::Instance()->user->user_quest_main = {{.main_member_id = 1}, {.main_member_id = 3, .active_flg = 1}};
  Come<Controller>();
  EXPECT_EQ(Part("charaName").Get<Label>()->Text(), "蕗");
  Run(4);
  EXPECT_EQ(Loaded(), Controller::PAGE) << "without a tap it waits";
  Tap();
  Run(2);
  Tap();
  Run(0.8);
  EXPECT_FALSE(Page(Controller::PAGE)->IsLeaving());
  Run(2.2);
  ASSERT_EQ(Loaded(), "QuestCharaSelect");
  using CharaSelect::CharaSelectCanvasController;
  EXPECT_EQ(Page("QuestCharaSelect")->GetArgs<CharaSelectCanvasController::Args>().type,
            CharaSelect::CharaSelectType::NOVEL_END);
}

TEST_F(NewCharaJoinPage, WhoLeavesInTheMeantimeStaysWhereHeWent) {
  Come<Controller>();
  Tap();
  Run(1);
  Page(Loaded())->StartPrevScene();
  Run(5);
  EXPECT_EQ(Loaded(), "A");
}

TEST_F(NewCharaJoinPage, AResumedStoryLeadsBackToItsStartWhenThePlayerKnowsIt) {
  Come<Controller>({.args = DownloadStepArgs{.returnFlag = true}, .isResume = true});
  Tap();
  Run(6);
  auto* dialog = dynamic_cast<SimpleDialog*>(DialogManager::Instance()->Current());
  ASSERT_TRUE(dialog);
  EXPECT_EQ(dialog->Msg->Text(), "再開したストーリーが終了しました\nトップページに戻ります");
  EXPECT_EQ(Loaded(), Controller::PAGE);
  dialog->OnClickBackKey();
  Run(1);
  ASSERT_TRUE(Page("Download")) << Loaded();
  EXPECT_TRUE(Page("Download")->GetArgs<DownloadStepArgs>().returnFlag);
}

}  // namespace
