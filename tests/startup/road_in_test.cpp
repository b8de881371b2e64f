/*
 * Follows a player from page "A" through the download page to where he belongs: home, an
 * unfinished story, a step of the tutorial, or the title when something is broken. Come lays a
 * profile into the home folder and has to be first; Enter then sets out from "A", and Place and
 * Asked tell where he stands and what he is asked. Do changes the database files directly, while
 * SavedStep reads the game's memory and CopiedStep the newest copy of the save, so a test can tell
 * the three apart.
 */
#include <SDL.h>

#include "core/message_config.h"
#include "core/sound/app_audio_manager.h"
#include "core/sound/app_sound_cue_player.h"
#include "data/master_data_pack.h"
#include "data/records/sql.h"
#include "data/user_data_pack.h"
#include "data/user_info.h"
#include "engine/scene/node.h"
#include "engine/video/movie_player.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "game/app_connect.h"
#include "game/app_mgrs.h"
#include "game/game_manager.h"
#include "game/sound_manager.h"
#include "localserver/local_database.h"
#include "localserver/save_copy.h"
#include "menu/player_name_input.h"
#include "scenario/page/novel_canvas_controller.h"
#include "scenario/state/novel_save.h"
#include "startup/download_canvas_controller.h"
#include "startup/tutorial_step_controller.h"
#include "tests/startup/start_fixture.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/system/footer.h"
#include "ui/system/page_fade.h"

using namespace Zeph;

namespace {

using Step = GameConfig::Download::Step;
using TutorialStep = GameConfig::Tutorial::Step;

class RoadInTest : public StartFixture {
 protected:
  /// Somebody who has played, or never has, stands before the door.
  void Come(const char* profile, const std::string& sql = {}) {
    LocalDatabase::Place(app.package, profile, home.path / "data");
    if (!sql.empty()) Do(sql);
    Open("A");
    AppConnect::UserInit({}, {});
  }
  void Enter(std::any args = {}) {
    Page("A")->StartNextScene("Download", std::move(args));
    Run(2.5);
  }
  // Opens the files for itself. What the game holds in memory stays as it was until it reads them
  // again.
  void Do(const std::string& sql) { LocalDatabase(home.path / "data").ExecuteNonQuery(sql, {}); }
  int SavedStep() { return GameManager::Instance()->user->user_tutorial.At(0)->tutorial_id; }

  // Stays 0 when the copy has no row.
  int CopiedStep() {
    int step = 0;
    LocalDatabase(SaveCopy::Newest(home.path / "data"))
        .ExecuteQuery("SELECT tutorial_id FROM user_tutorial", {}, [&](const SqlRow& row) { step = row.Int64(0); });
    return step;
  }

  /// The page, and of a story its stage.
  std::string Place() {
    const auto* story = dynamic_cast<Novel::NovelCanvasController*>(Page("Novel"));
    return Loaded() + (story ? " " + story->app->novelShareDataArgs->stage_id : "");
  }
  // Empty both without a dialog and for a dialog without a title.
  static std::string Asked() { return Dialog() ? Dialog()->Title->Text() : ""; }
};

TEST_F(RoadInTest, WhoHasPlayedComesHome) {
  Come("played");
  Enter();
  EXPECT_EQ(Place(), "Home");
}

/// As from a bad sector below the package. Without its words a story can't be read, and he is told.
TEST_F(RoadInTest, NobodyWaitsForAPartThatCannotBeRead) {
  // Takes the parts away as soon as the page exists, then lets it run: whatever the page does with
  // them afterwards has to get by without them.
  const auto comeWithout = [this](const char* page, std::initializer_list<const char*> parts) {
    Await([&] { return Page(page) != nullptr; });
    for (const char* part : parts) Page(page)->node->FindBelow(part)->Destroy();
    Run(2.5);
  };
  Come("played");
  Page("A")->StartNextScene("Download");
  comeWithout("Download", {"slider", "counts", "bar", "text"});
  ASSERT_EQ(Place(), "Home");
  auto story = std::make_shared<Novel::NovelShareDataArgs>();
  story->stage_id = "100101001";
  story->prevScene = "Home";
  Page("Home")->GoTo<Novel::NovelCanvasController>(story);
  comeWithout("Novel", {"Window"});
  EXPECT_EQ(Asked(), MessageConfig::NETWORK_ERROR_TITLE);
  Answer(1);
  Run(2);
  EXPECT_EQ(Place(), "Home");
  EXPECT_FALSE(TakeLog().empty());
}

TEST_F(RoadInTest, ThePhoneMaySleepOnceAPageIsLeftThatKeptItAwake) {
  // The hint has to be set before the video subsystem starts, since the driver is chosen then. The
  // dummy driver needs no display, yet the screen saver's state can be asked for.
  SDL_SetHint(SDL_HINT_VIDEODRIVER, "dummy");
  ASSERT_EQ(SDL_InitSubSystem(SDL_INIT_VIDEO), 0);
  Come("played");
  // The saved story makes the download page stop at its question, so the page is still there for
  // the check.
  NovelSave::Instance().SaveData(100101001, 3, false);
  Enter();
  EXPECT_FALSE(SDL_IsScreenSaverEnabled());
  Answer(2);
  Run(2);
  EXPECT_TRUE(SDL_IsScreenSaverEnabled());
  auto* story = dynamic_cast<Novel::NovelCanvasController*>(Page("Novel"));
  ASSERT_TRUE(story);
  story->app->GetReading()->UIStore.Dispatch(Novel::AutoAction{});
  Run(0.3);
  EXPECT_FALSE(SDL_IsScreenSaverEnabled());
  story->StartNextScene("A");
  Run(2);
  EXPECT_TRUE(SDL_IsScreenSaverEnabled());
  SDL_QuitSubSystem(SDL_INIT_VIDEO);
  SDL_ResetHint(SDL_HINT_VIDEODRIVER);
}

TEST_F(RoadInTest, AnUnfinishedStoryIsOfferedInTheLight) {
  // First he declines, which drops the save and leads home; then he accepts. The profile is placed
  // only once, but the story is saved anew each time, and page "A" has to be back before the
  // second Enter.
  for (const bool goesOn : {false, true}) {
    if (!goesOn) Come("played");
    NovelSave::Instance().SaveData(100101001, 3, false);
    Enter();
    EXPECT_EQ(Asked(), "途中のストーリーがあります");
    EXPECT_FALSE(Page("Download")->IsFade());
    Answer(goesOn ? 2 : 0);
    Run(2);
    EXPECT_EQ(Place(), goesOn ? "Novel 100101001" : "Home");
    if (!goesOn) {
      EXPECT_FALSE(NovelSave::Instance().IsSaveData());
      Page("Home")->StartNextScene("A");
      Run(1);
    }
  }
  // The story leads back to the step after the question.
  const auto& story = *dynamic_cast<Novel::NovelCanvasController*>(Page("Novel"))->app->novelShareDataArgs;
  EXPECT_EQ(story.nextScene, "Download");
  // The story carries the args for the page that follows it. With them the download goes on to
  // Home and doesn't ask about a story again.
  Page("Novel")->StartNextScene(story.nextScene, story.args);
  const auto part = [this](const char* name) { return Page("Download")->node->FindBelow(name); };
  Await([&] { return Page("Download") && part("text")->Get<Label>()->Text() == "100%"; });
  EXPECT_GT(part("boat")->WorldBounds().Middle().x, 0) << "the boat has arrived, too";
  Run(2.5);
  EXPECT_EQ(Place(), "Home");
}

/// He has pressed the back key while the boat was still on its way.
TEST_F(RoadInTest, AnUnfinishedStoryIsOfferedAfterAnotherQuestion) {
  Come("played");
  NovelSave::Instance().SaveData(100101001, 3, false);
  Page("A")->StartNextScene("Download");
  Await([this] { return Page("Download") && Page("Download")->IsStarted(); });
  CommonDialog::AppEndOnClickBackKey();
  Run(3);
  // The question about leaving has no title, so an empty text means that the story's question
  // hasn't come over it.
  EXPECT_EQ(Asked(), "");
  Answer(0);
  Run(1);
  EXPECT_EQ(Asked(), "途中のストーリーがあります");
  Answer(0);
  Run(2);
  EXPECT_EQ(Place(), "Home");
}

TEST_F(RoadInTest, AllVoicesAreAskedForBeforeAnythingElse) {
  Come("played");
  Enter(DownloadStepArgs{.voiceDownload = true});
  EXPECT_EQ(Asked(), "一括ダウンロード確認");
  Dialog()->OnClickBackKey();
  Run(1);
  EXPECT_EQ(Loaded(), "Title");
}

TEST_F(RoadInTest, WhoCannotBeReadIsToldAndLedToTheTitle) {
  Come("played");
  Do("ALTER TABLE user_status RENAME TO lost");
  Enter();
  EXPECT_EQ(Asked(), "通信エラー");
  // The table gets its name back before he answers, so the way to the title finds it again.
  Do("ALTER TABLE lost RENAME TO user_status");
  Answer(1);
  Run(1);
  EXPECT_EQ(Loaded(), "Title");
  EXPECT_FALSE(TakeLog().empty());
}

TEST_F(RoadInTest, TheTutorialGoesOnAfterTheSavedStep) {
  // Each row gives a saved step, the place it leads to and the music there. No music given means
  // any but the title's; an empty text means that no piece is current. So 3 leads to the tutorial
  // page without music, and 6 to the same page with bgm_system_001.
  const struct {
    int saved;
    const char* place;
    const char* music = nullptr;  // a story has its own
  } evenings[] = {
      {1, "Novel 990000010"},
      {3, "Tutorial", ""},
      {4, "Novel 990000020"},
      {6, "Tutorial", "bgm_system_001"},
      {10, "Novel 990000030"},
      {11, "Novel 990000050"},
      {21, "Novel 990000060"},
      {22, "QuestCharaSelect", "bgm_system_001"},
      {30, "Novel 100100001"},
      {41, "Novel 100100001"},
      {100, "Novel 100100001"},
      // These lie beside the road.
      {0, "Novel 990000010"},
      {5, "Novel 990000020"},
      {31, "Novel 100100001"},
  };
  Come("new");
  for (const auto& [saved, place, music] : evenings) {
    Do("UPDATE user_tutorial SET tutorial_id = " + std::to_string(saved));
    Do("UPDATE user_status SET finish_flg = 0");
    // This save has to be dropped without a question, for the tutorial goes before it.
    NovelSave::Instance().SaveData(100101001, 3, false);
    // Started on purpose: without it the check below couldn't show that the title's music has
    // given way.
    SoundManager::Instance().PlayBgm("bgm_title_001", true);
    Enter();
    EXPECT_EQ(Place(), place) << "after " << saved;
    const std::string heard = AppMgrs::Audio()->sourceBgm->currentName;
    EXPECT_TRUE(music ? heard == music : heard != "bgm_title_001") << heard << " after " << saved;
    EXPECT_EQ(Asked(), "");
    EXPECT_FALSE(NovelSave::Instance().IsSaveData());
    GameManager::Instance()->ChangeScene("A");
    Run(1);
  }
}

TEST_F(RoadInTest, TheTabsLeadNowhereBeforeTheTutorialIsOver) {
  Come("new");
  for (const bool isOver : {false, true}) {
    // The value in memory is enough; the files aren't touched.
    GameManager::Instance()->user->user_status = {{.finish_flg = isOver ? 1 : 0}};
    app.scenes.FindFirst<System::Footer>(true)->btns.at(int(System::FooterTab::LIBRARY)).btn->clicked.Emit();
    Run(2);
    EXPECT_EQ(Loaded(), isOver ? "Library" : "A");
  }
}

TEST_F(RoadInTest, TheSheetForANameComesWithItsPlace) {
  Come("new", "INSERT INTO user_tutorial (user_id, tutorial_id) VALUES (9999, 6)");
  Page("A")->StartNextScene("Download");
  // Stops at the first frame in which the page shows through the fade; a later look would miss a
  // picture that comes late.
  Await([this] { return Page("Tutorial") && app.scenes.FindFirst<System::PageFade>()->FadeAlpha() < 1; });
  EXPECT_TRUE(app.scenes.FindFirst<Profile::PlayerNameInput>()->bgImage->GetTexture());
}

TEST_F(RoadInTest, TheOpeningsLastPictureStaysUntilTheStoryComes) {
  Come("new", "INSERT INTO user_tutorial (user_id, tutorial_id) VALUES (9999, 3)");
  Page("A")->StartNextScene("Download");
  Await([this] { return Page("Tutorial") && !Page("Tutorial")->IsFade(); });
  // Taken while the page stands, then asked again as its fade begins: the player must still be
  // there and its film over.
  const engine::Ref<engine::MoviePlayer> film = app.scenes.FindFirst<engine::MoviePlayer>();
  Await([this] { return Page("Tutorial")->IsFade(); });
  EXPECT_TRUE(film && film->IsOver());
}

TEST_F(RoadInTest, DevelopersTakeTheShortWayIntoTheTutorial) {
  Come("new");
  const struct {
    void (TutorialStepController::*go)();
    int saved;
    const char* place;
  } ways[] = {{&TutorialStepController::TutorialName, 6, "Tutorial"},
              {&TutorialStepController::TutorialQuest, 22, "QuestCharaSelect"}};
  for (const auto& [go, saved, place] : ways) {
    (TutorialStepController::Instance().*go)();
    Run(3);
    EXPECT_EQ(SavedStep(), saved);
    EXPECT_EQ(CopiedStep(), saved) << "damage costs this step at most";
    EXPECT_EQ(Place(), place);
  }
}

/// Whichever page shows the partners.
TEST_F(RoadInTest, AFirstPartnerIsChosenAmongTheCoversToo) {
  Come("new");
  Page("A")->StartNextScene("DownloadCharaSelect");
  Run(2);
  EXPECT_EQ(TutorialStepController::Instance().GetStep(), TutorialStep::MEMBER_SELECT);
  const Node& page = *Page("DownloadCharaSelect")->node;
  // The third button, at index 2, stands for member 3, whose first story is stage 100300001.
  page.FindBelow("charaPanels")->GetBelow<Button>().at(2)->OnPointerClick({});
  Run(2);
  page.FindBelow("btnSelect")->Get<Button>()->OnPointerClick({});
  Run(1);
  Answer(2);
  Run(3);
  EXPECT_EQ(GameManager::Instance()->user->user_tutorial.At(0)->select_main_member_id, 3);
  EXPECT_EQ(Place(), "Novel 100300001");
}

TEST_F(RoadInTest, TheTutorialEndsFromWhereverItIsLeft) {
  Come("new", "INSERT INTO user_tutorial (user_id, tutorial_id) VALUES (9999, 3)");
  Enter();
  auto& tutorial = TutorialStepController::Instance();
  // Sub-steps count within a step: two calls make 2, and the next step begins at 0 again.
  tutorial.NextSubStep();
  tutorial.NextSubStep();
  EXPECT_EQ(tutorial.GetSubStep(), 2);
  tutorial.NextDialog("", "", TutorialStep::BEGINNER);
  Run(1);
  tutorial.SetTutorialNowStep(TutorialStep::OP);
  Run(1);
  EXPECT_EQ(SavedStep(), 4) << "nothing begins";
  TutorialStep heardAt{};
  // heardAt is taken inside the callback, since a look afterwards couldn't tell whether the step
  // had changed before it ran.
  tutorial.NextStep({}, [&](const auto&) { heardAt = tutorial.GetStep(); });
  EXPECT_EQ(heardAt, TutorialStep::STORY2) << "which has begun by then";
  EXPECT_EQ(tutorial.GetStep(), TutorialStep::STORY2) << "whatever a dialog says";
  EXPECT_EQ(tutorial.GetSubStep(), 0);
  bool isOver = false;
  Run(3);
  CommonDialog::OkOnly("", "");
  Run(0.5);
  tutorial.TutorialEnd([&isOver] { isOver = true; }, true);
  Run(1);
  EXPECT_FALSE(isOver) << "he is being told something";
  Answer(1);
  EXPECT_TRUE(isOver);
  EXPECT_FALSE(GameManager::Instance()->userInfo->IsTutorial());
  EXPECT_EQ(SavedStep(), 100);
}

TEST_F(RoadInTest, AFirstStoryReadInTheTutorialCountsAsRead) {
  Come("new");
  Do("UPDATE user_tutorial SET select_main_member_id = 2");
  // SQLite reads the first = as the assignment and the second as a comparison: the row of member 2
  // gets 1, the others 0.
  Do("UPDATE user_quest_main SET active_flg = main_member_id = 2");
  // Do has changed the files behind the game's back, so the step is begun from ReadPlayer's
  // callback.
  TutorialStepController::ReadPlayer(
      [] { TutorialStepController::Instance().Begin(TutorialStep::MEMBER_SELECT_NOVEL); });
  Run(3);
  EXPECT_EQ(Place(), "Novel 100200001");
  const auto& story = *dynamic_cast<Novel::NovelCanvasController*>(Page("Novel"))->app->novelShareDataArgs;
  Page("Novel")->StartNextScene(story.nextScene, story.args);
  Run(3);
  EXPECT_EQ(Place(), "Novel 100201001") << "his second one, and the tutorial is over";
  EXPECT_EQ(SavedStep(), 100);
}

TEST_F(RoadInTest, ATutorialThatDoesNotEndIsToldOnce) {
  Come("new", "INSERT INTO user_tutorial (user_id, tutorial_id) VALUES (9999, 41)");
  // Puts finish_flg back to 0 after each update, so the tutorial can't be finished however often
  // it is tried. By SQLite's default the update inside doesn't set off the trigger again.
  Do("CREATE TRIGGER never AFTER UPDATE ON user_status BEGIN UPDATE user_status SET finish_flg = 0; END");
  Enter();
  EXPECT_EQ(Place(), "Download");
  EXPECT_EQ(Asked(), "通信エラー");
  // One answer has to be enough to reach the title; a page that tried again would ask again.
  Answer(1);
  Run(1);
  EXPECT_EQ(Loaded(), "Title");
}

/// In his first evening he doesn't come home, and would lose all of it.
TEST_F(RoadInTest, DamageIsToldBeforeTheNextStepBegins) {
  Come("new", "INSERT INTO user_tutorial (user_id, tutorial_id) VALUES (9999, 6)");
  Enter();
  ASSERT_EQ(Place(), "Tutorial");
  // Dropped only now, when he has come in and the page is up, so it is NextStep that meets the
  // damage.
  Do("DROP TABLE user_content_release");
  TutorialStepController::Instance().NextStep();
  Run(2);
  EXPECT_EQ(Asked(), "セーブデータの破損");
  // The page that comes next is loaded, but held until he has answered.
  EXPECT_FALSE(Page(Loaded())->IsStarted()) << Loaded();
  Answer(1);
  EXPECT_EQ(Loaded(), "Title");
  TakeLog();
}

/// The movie ends behind a dialog that leaves only the title.
TEST_F(RoadInTest, NoStepFollowsToTheTitle) {
  Come("new", "INSERT INTO user_tutorial (user_id, tutorial_id) VALUES (9999, 3)");
  const Action ways[] = {[] { TutorialStepController::Instance().NextStep(); },
                         [] { TutorialStepController::Instance().TutorialEnd({}); }};
  for (const Action& goOn : ways) {
    Open("A");
    Enter();
    ASSERT_EQ(Place(), "Tutorial");
    CommonDialog::TitleOnly("", "");
    // Gives the dialog time to open, so that the step is asked for behind it.
    Run(0.5);
    goOn();
    Answer(1);
    Run(3);
    EXPECT_EQ(Loaded(), "Title");
    // The step that was asked for is dropped, not put off: the saved one is the same after the
    // answer.
    EXPECT_EQ(SavedStep(), 3);
  }
}

TEST_F(RoadInTest, StepsThatWaitForADialogAreOne) {
  Come("new", "INSERT INTO user_tutorial (user_id, tutorial_id) VALUES (9999, 3)");
  Enter();
  ASSERT_EQ(Place(), "Tutorial");
  CommonDialog::OkOnly("", "");
  Run(0.5);
  TutorialStepController::Instance().NextStep();
  // Both are asked for while the dialog is open; after the answer the tutorial moves once, from 3
  // to 4.
  TutorialStepController::Instance().NextStep();
  Run(1);
  EXPECT_EQ(SavedStep(), 3);
  Answer(1);
  Run(2);
  EXPECT_EQ(SavedStep(), 4);
  EXPECT_EQ(Place(), "Novel 990000020");
}

}  // namespace
