/*
 * Reads stories to their end on the real novel page and checks where the player lands: home, the
 * next story, the page he came from, the introduction of a partner, or the title. The fixture lays
 * down a played save, opens page A and logs the user in. Begin then moves from whatever page is
 * loaded to the story. Some tests skip to the end and let it take its course, others hand StoryEnd
 * a server's answer directly. The result is read from the name of the loaded page and from the
 * dialog on top of it.
 */
#include "scenario/page/story_end.h"

#include <algorithm>

#include "core/config/sound.h"
#include "core/sound/app_audio_manager.h"
#include "core/sound/app_sound_cue_player.h"
#include "data/master_data_pack.h"
#include "data/records/json.h"
#include "data/user_data_pack.h"
#include "engine/sound/sound.h"
#include "engine/widgets/label.h"
#include "game/app_connect.h"
#include "game/app_mgrs.h"
#include "localserver/local_database.h"
#include "localserver/save_copy.h"
#include "scenario/page/novel_canvas_controller.h"
#include "scenario/stage/fade.h"
#include "startup/download_step_args.h"
#include "tests/startup/start_fixture.h"

using namespace Zeph;
using namespace Zeph::Novel;

namespace {

/// Somebody has taken up an ending again when the game was started, and reads it out.
class ResumedEnding : public StartFixture {
 protected:
  ResumedEnding() {
    // The save lies in the same directory where later tests count the copies and drop a table.
    LocalDatabase::Place(app.package, "played", home.path / "data");
    Open("A");
    AppConnect::UserInit({}, {});
  }

  /// None when it can't be read.
  NovelCanvasController* Begin(const NovelShareData& story) {
    Page(Loaded())->GoTo<NovelCanvasController>(story);
    Run(3);
    // A missing page and a page of another type both come out of the cast as null, so one check
    // covers them.
    auto* page = dynamic_cast<NovelCanvasController*>(Page("Novel"));
    return page && page->app->GetReading() ? page : nullptr;
  }

  /// One that asks nothing. Another one follows.
  static NovelShareData PartnersFirstStory() {
    GameManager& game = *GameManager::Instance();
    auto stages = game.master->m_quest_stage.Copy();
    // The result of the search is used at once, so the master data must hold stage 400201001.
    std::ranges::find(stages, 400201001, &m_Quest_Stage::stage_id)->novel_id = 100209302;
    game.master->m_quest_stage = stages;
    const auto story = std::make_shared<NovelShareDataArgs>();
    story->stage_id = "400201001";
    story->user_member = game.user->user_member.Find(&User_Member::member_id, 10105000);
    return story;
  }

  /// What his list says before, and what a server answers.
  void ReadOut(const User_Quest_Main& before, const User_Quest_Main& told, const char* from = "") {
    // An empty `from` stands for a story taken up again: its first character is the terminating
    // zero, so the next scene is Download and isResume is true. With "A" the next scene is B and
    // isResume is false.
    const auto story = std::make_shared<NovelShareDataArgs>();
    story->stage_id = "100309302";
    story->args = DownloadStepArgs{.returnFlag = true};
    story->prevScene = from;
    story->nextScene = *from ? "B" : "Download";
    const auto* page = Begin(story);
    // ASSERT_TRUE needs a function that returns void, and a failure leaves only this function: the
    // calling test still runs its own expectations.
    ASSERT_TRUE(page) << Loaded();
    story->isResume = !*from;  // no bookmark is needed
    page->app->GetReading()->Skip(true, {});
    // The list shrinks to this one row just ahead of the answer, so the difference between
    // `before` and `told` is all that the answer changes.
    GameManager::Instance()->user->user_quest_main = {before};
    page->node->GetFirstBelow<StoryEnd>()->CallApiNovelEndSuccess(
        nlohmann::json{{"token_status", 0}, {"table", {{"user_quest_main", Rows<User_Quest_Main>{told}}}}});
    Run(3);
  }
};

TEST_F(ResumedEnding, IntroducesAPartnerWhoStaysFromNowOn) {
  // A bad ending alone doesn't count as having joined: the normal flag is what is new in the
  // answer.
  const User_Quest_Main before{.main_member_id = 3, .active_flg = 1, .clear_bad_flg = 1};
  User_Quest_Main told = before;
  told.clear_normal_flg = 1;
  ReadOut(before, told);
  EXPECT_EQ(Loaded(), "QuestNewCharaJoin");
}

TEST_F(ResumedEnding, IntroducesNobodyTwice) {
  // The normal flag is set beforehand, so the happy ending adds a flag but no new partner, and the
  // closing dialog comes instead.
  const User_Quest_Main before{.main_member_id = 3, .active_flg = 1, .clear_normal_flg = 1};
  User_Quest_Main told = before;
  told.clear_happy_flg = 1;
  ReadOut(before, told);
  EXPECT_EQ(Loaded(), "Novel");
  ASSERT_TRUE(Dialog());
  EXPECT_EQ(Dialog()->Msg->Text(), "再開したストーリーが終了しました\nトップページに戻ります");
}

/// The end of the story begins it, and home goes on with it.
TEST_F(ResumedEnding, LeadsHomeToMusicThatBeginsOnce) {
  const struct {
    const char *name, *from;
    int nextQuest;
    int answer;  // its button's place; -1: nobody is asked
  } ways[] = {{"taken up again", "", 0, 1}, {"after an ending", "A", 0, -1}, {"not now", "A", 100300010, 0}};
  std::vector<std::string> begun;
  app.sound.began.Subscribe(*GameManager::Instance(), [&](const std::string& cue) { begun.push_back(cue); });
  for (const auto& [name, from, nextQuest, answer] : ways) {
    SCOPED_TRACE(name);
    const User_Quest_Main way{.main_member_id = 3, .active_flg = 1, .active_quest_id = nextQuest};
    // Emptied for each way, or the second would count the music of the first as well.
    begun.clear();
    // The same row before and after: nothing is won here, so no introduction gets in the way.
    ReadOut(way, way, from);
    if (answer >= 0) Answer(static_cast<size_t>(answer));
    // Waiting until the fade is over includes music that would be started a second time during the
    // change of pages.
    Await([this] { return Page("Home") && !Page("Home")->IsFade(); });
    EXPECT_EQ(std::ranges::count(begun, GameConfig::Sound::Bgm::COMMON_001), 1);
    EXPECT_TRUE(AppMgrs::Audio()->sourceBgm->IsPlaying());
  }
}

/// Whatever kind of story it is.
TEST_F(ResumedEnding, LeadsBackToTheCommunityWithoutAQuestion) {
  // The same open quest makes the end ask in the "not now" case above. Here the previous scene
  // alone makes the difference.
  const User_Quest_Main way{.main_member_id = 3, .active_flg = 1, .active_quest_id = 100300010};
  ReadOut(way, way, "Community");
  EXPECT_EQ(Loaded(), "B");
}

/// Whether he reads on at once or not, his way back is the same.
TEST_F(ResumedEnding, LeadsFromOneStoryOfAPartnerIntoTheNext) {
  const NovelShareData story = PartnersFirstStory();
  story->prevScene = "B";
  story->args = 7;
  // Declining comes first and ends on B, from where Begin starts the same story again. Reading on
  // comes last, because the checks after the loop need the novel page to be open.
  for (const bool goesOn : {false, true}) {
    const auto* page = Begin(story);
    ASSERT_TRUE(page) << Loaded();
    page->app->GetReading()->Skip(true, {});
    Run(3);
    ASSERT_TRUE(Dialog());
    EXPECT_TRUE(Dialog()->Msg->Text().starts_with("未読のストーリーがあります"));
    // One copy after the first round and still one after the second: another finished story
    // doesn't add to them.
    EXPECT_EQ(SaveCopy::AllIn(home.path / "data").size(), 1u) << "he may read on like this all evening";
    Answer(goesOn ? 2 : 0);
    Run(2);
    ASSERT_EQ(Loaded(), goesOn ? "Novel" : "B");
  }
  // The next story gets its own stage, 400201002 after 400201001, but inherits the partner, the
  // way back and the caller's argument. any_cast throws if that argument is no longer an int.
  const auto& next = *dynamic_cast<NovelCanvasController*>(Page("Novel"))->app->novelShareDataArgs;
  EXPECT_EQ(next.stage_id, "400201002");
  EXPECT_EQ(next.user_member->member_id, 10105000);
  EXPECT_EQ(next.prevScene, "B");
  EXPECT_EQ(std::any_cast<int>(next.args), 7);
}

/// He may read on like this all evening, and never come home.
TEST_F(ResumedEnding, TellsOfDamageBeforeTheNextStoryBegins) {
  const auto* page = Begin(PartnersFirstStory());
  ASSERT_TRUE(page) << Loaded();
  // Dropped after the story has begun, so that the damage is met at its end and not at its start.
  LocalDatabase(home.path / "data").ExecuteNonQuery("DROP TABLE user_content_release");
  page->app->GetReading()->Skip(true, {});
  Run(3);
  ASSERT_TRUE(Dialog());
  EXPECT_EQ(Dialog()->Title->Text(), "セーブデータの破損");
  Answer(1);
  EXPECT_EQ(Loaded(), "Title");
  TakeLog();
}

/// He hears why, and then only the title is left.
TEST_F(ResumedEnding, IsRefusedInWords) {
  const char* known = "ノベルはすでに読み終えています";
  // A missing, an empty and a null message all give the standard words, and a message with text
  // replaces them. Without a token_status the answer counts as a failed connection.
  const struct {
    const char *told, *title, *words;
  } cases[] = {
      {R"({"table": {}})", "通信エラー", "データの取得に失敗しました\nタイトルへ戻ります"},
      {R"({"token_status": 1})", "確認", known},
      {R"({"token_status": 1, "token_msg": ""})", "確認", known},
      {R"({"token_status": 1, "token_msg": null})", "確認", known},
      {R"({"token_status": 2, "token_msg": "別の端末で読まれました"})", "確認", "別の端末で読まれました"},
  };
  for (const auto& [told, title, words] : cases) {
    SCOPED_TRACE(told);
    const auto story = std::make_shared<NovelShareDataArgs>();
    story->stage_id = "100309302";
    // From the second case on this starts at the title, where the case before has ended.
    const auto* page = Begin(story);
    ASSERT_TRUE(page) << Loaded();
    page->node->GetFirstBelow<StoryEnd>()->CallApiNovelEndSuccess(nlohmann::json::parse(told));
    Run(1);
    ASSERT_TRUE(Dialog());
    EXPECT_EQ(Dialog()->Title->Text(), title);
    EXPECT_EQ(Dialog()->Msg->Text(), words);
    Answer(1);
    EXPECT_EQ(Loaded(), "Title");
  }
}

TEST_F(ResumedEnding, BehindAClosedScreenIsThereAtOnce) {
  const struct {
    const char* stage;
    double seconds;
  } cases[] = {{"990000100", 0}, {"100209302", 0.5}};
  for (const auto& [stage, seconds] : cases) {
    SCOPED_TRACE(stage);
    const auto story = std::make_shared<NovelShareDataArgs>();
    story->stage_id = stage;
    story->isHistory = true;
    story->nextScene = "B";
    const auto* page = Begin(story);
    ASSERT_TRUE(page) << Loaded();
    page->app->GetReading()->Resume({.historyCount = 9999});  // to its last words
    // Asked again until the reading accepts it.
    Await([&] { return page->app->GetReading()->ReadOnFrom("p"); });
    Await([&] { return page->app->GetReading()->CurrentTag().Is("scene"); });
    // The clock runs from the scene tag until the stage is gone, one frame at a time. The
    // tolerance of 0.11 seconds is a little more than three frames at thirty a second.
    const double begun = app.GameTime();
    while (page->node->FindBelow("Stage")) Frames(1);
    EXPECT_NEAR(app.GameTime() - begun, seconds, 0.11);
    // The stage is gone by now, so a cover that opened too early would show an empty screen.
    const auto* cover = page->app->node->GetFirstBelow<Fade>();
    EXPECT_TRUE(cover && cover->HidesAll()) << "until the next page covers it";
    Run(2);
    EXPECT_EQ(Loaded(), "B");
  }
}

}  // namespace
