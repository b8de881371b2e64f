#include "scenario/page/story_end.h"
#include "data/records/json.h"
#include "data/user_data_pack.h"
#include "engine/widgets/label.h"
#include "game/app_connect.h"
#include "localserver/local_database.h"
#include "scenario/page/novel_canvas_controller.h"
#include "startup/download_step_args.h"
#include "tests/startup/start_fixture.h"

using namespace Zeph;
using namespace Zeph::Novel;

namespace {

/// Somebody has taken up an ending again when the game was started, and reads it out.
class ResumedEnding : public StartFixture {
 protected:
  ResumedEnding() {
    LocalDatabase::Place(app.package, "played", home.path / "data");
    Open("A");
    AppConnect::UserInit({}, {});
  }

  /// What his list says before, and what a server answers.
  void ReadOut(const User_Quest_Main& before, const User_Quest_Main& told) {
    const auto story = std::make_shared<NovelShareDataArgs>();
    story->stage_id = "100309302";
    story->args = DownloadStepArgs{.returnFlag = true};
    story->nextScene = "Download";
    Page(Loaded())->GoTo<NovelCanvasController>(story);
    Run(3);
    const auto* page = dynamic_cast<NovelCanvasController*>(Page("Novel"));
    ASSERT_TRUE(page && page->app->GetReading()) << Loaded();
    story->isResume = true;  // no bookmark is needed
    page->app->GetReading()->Skip(false, {});
    GameManager::Instance()->user->user_quest_main = {before};
    page->node->GetFirstBelow<StoryEnd>()->CallApiNovelEndSuccess(
        nlohmann::json{{"token_status", 0}, {"table", {{"user_quest_main", Rows<User_Quest_Main>{told}}}}});
    Run(3);
  }
};

TEST_F(ResumedEnding, IntroducesAPartnerWhoStaysFromNowOn) {
  const User_Quest_Main before{.main_member_id = 3, .active_flg = 1, .clear_bad_flg = 1};
  User_Quest_Main told = before;
  told.clear_normal_flg = 1;
  ReadOut(before, told);
  EXPECT_EQ(Loaded(), "QuestNewCharaJoin");
}

TEST_F(ResumedEnding, IntroducesNobodyTwice) {
  const User_Quest_Main before{.main_member_id = 3, .active_flg = 1, .clear_normal_flg = 1};
  User_Quest_Main told = before;
  told.clear_happy_flg = 1;
  ReadOut(before, told);
  EXPECT_EQ(Loaded(), "Novel");
  ASSERT_TRUE(Dialog());
  EXPECT_EQ(Dialog()->Msg->Text(), "再開したストーリーが終了しました\nトップページに戻ります");
}

}  // namespace
