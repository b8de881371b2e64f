#include <algorithm>
#include <fstream>
#include <iterator>

#include "core/message_config.h"
#include "core/settings/util_player_prefs.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/user_data_pack.h"
#include "engine/scene/input.h"
#include "engine/store/settings.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "game/app_connect.h"
#include "game/game_manager.h"
#include "localserver/local_database.h"
#include "scenario/page/novel_canvas_controller.h"
#include "scenario/page/novel_dialog_button.h"
#include "scenario/state/novel_save.h"
#include "scenario/story_start.h"
#include "tests/startup/start_fixture.h"

using namespace Zeph;

namespace fs = std::filesystem;

namespace {

constexpr int chapter = 100101001;
constexpr int branching = 100102001;

/// Somebody has left a story in the middle.
class Bookmark : public StartFixture {
 protected:
  Bookmark() {
    LocalDatabase::Place(app.package, "played", home.path / "data");
    Open("A");
    AppConnect::UserInit({}, {});
  }
  ~Bookmark() override { bookmark.DeleteData(false, ""); }

  /// In the middle of a story that went on for longer then.
  void Leave(int stage, const std::string& answers) {
    bookmark.SaveSelection(answers, std::to_string(stage));
    bookmark.SaveData(stage, 9999, false);
    app.settings.Finish();
  }
  void Enter() {
    Page(Loaded())->StartNextScene("Download");
    Run(4);
  }
  Novel::Reading* Reading() {
    auto* page = dynamic_cast<Novel::NovelCanvasController*>(Page("Novel"));
    return page ? page->app->GetReading() : nullptr;
  }
  bool HasPassed(const std::string& words) {
    return std::ranges::any_of(*Reading()->Store.GetState().History,
                               [&](const auto& tag) { return tag->Text("val").starts_with(words); });
  }
  void Do(const std::string& sql) { LocalDatabase(home.path / "data").ExecuteNonQuery(sql, {}); }

  /// The settings can't be written.
  void SetDiskFull(bool isFull) {
    app.settings.Finish();
    const fs::path beside = home.path / "settings.json.new";
    isFull ? fs::create_directory(beside) : fs::remove(beside);
  }
  void Restart() {
    app.settings.Finish();
    app.settings = engine::Settings(home.path / "settings.json");
  }
  /// What the next start would find.
  int CountAfterAKill() {
    Restart();
    return bookmark.LoadResumeData() ? bookmark.GetHistoryCount() : -1;
  }

  NovelSave& bookmark = NovelSave::Instance();
};

TEST_F(Bookmark, TheOldOneGoesWhenTheNewOneCounts) {
  bookmark.SaveData(chapter, 3, false);
  SetDiskFull(true);
  for (const int count : {4, 5, 6}) bookmark.SaveData(chapter, count, false);
  EXPECT_EQ(CountAfterAKill(), 3);

  // There is room for a moment: long enough for the settings alone.
  bookmark.SaveData(chapter, 7, false);
  SetDiskFull(false);
  Run(1.5);
  SetDiskFull(true);
  for (const int count : {8, 9}) bookmark.SaveData(chapter, count, false);
  EXPECT_EQ(CountAfterAKill(), 7);
  EXPECT_FALSE(TakeLog().empty());

  SetDiskFull(false);
  bookmark.SaveData(chapter, 10, false);
  EXPECT_EQ(CountAfterAKill(), 10);
  const auto files = fs::directory_iterator(home.path / "data");
  EXPECT_EQ(std::ranges::count_if(
                files, [](const auto& file) { return file.path().filename().string().starts_with("NovelData"); }),
            1);
}

TEST_F(Bookmark, AStoryThatIsOverIsForgottenAtOnce) {
  bookmark.SaveData(chapter, 3, false);
  bookmark.DeleteData(true, std::to_string(chapter));
  Restart();
  EXPECT_FALSE(bookmark.IsSaveData());
}

/// What was said in other partners' stories, and in an ending's other forms, stays.
TEST_F(Bookmark, ForgetsTheAnswersOfOneMainStory) {
  const auto stages = {"100100001", "100101001", "100109302", "100109402", "100200001", "400101001"};
  for (const char* stage : stages) bookmark.SaveSelection("1", stage);
  bookmark.DeleteSaveMainSelectData(1);
  std::string kept;
  for (const char* stage : stages) {
    bookmark.nowReadNovelStageId = stage;
    if (!bookmark.GetSelection().empty()) kept += std::string(stage) + " ";
  }
  EXPECT_EQ(kept, "100109402 100200001 400101001 ");
}

/// The server has noted its end, and then there was no room for the settings.
TEST_F(Bookmark, AStoryThatEndsOnAFullDiskIsOver) {
  Leave(chapter, "1,1");
  Enter();
  Answer(2);
  Run(2);
  SetDiskFull(true);
  ASSERT_TRUE(Reading());
  Reading()->ReadOnFrom("p");
  Run(3);
  Restart();
  SetDiskFull(false);
  EXPECT_EQ(app.settings.GetInt("NovelStageID"), chapter) << "it still stands there";
  EXPECT_FALSE(bookmark.IsSaveData());
  EXPECT_FALSE(TakeLog().empty());
}

/// Also who reads a story without questions: else the next start would know of none.
TEST_F(Bookmark, WhoseDiskFillsWhileHeReadsHearsOfItOnce) {
  const std::string told =
      "ここまでの記録を\n端末に保存できません\n\n空き容量と\nフォルダーの権限を\nご確認ください";
  for (const bool isAtAnswer : {false, true}) {
    SCOPED_TRACE(isAtAnswer);
    bookmark.SaveData(chapter, 3, false);
    Enter();
    Answer(2);
    const auto isAsked = [this] { return Reading() && Reading()->CurrentTag().Is("dialog_show"); };
    const auto readOn = [&] { return (Reading() && Reading()->ReadOnFrom("p"), Dialog() || isAsked()); };
    const auto answer = [this] {
      app.scenes.FindFirst<Novel::NovelDialogButton>()->dialogButton->clicked.Emit();
      Run(1);
      Answer(2);
      Run(2);
    };
    if (isAtAnswer) Await(readOn);
    SetDiskFull(true);
    isAtAnswer ? answer() : Await(readOn);
    Run(1);
    ASSERT_TRUE(Dialog());
    EXPECT_EQ(Dialog()->Msg->Text(), told);
    EXPECT_EQ(isAsked(), isAtAnswer) << "the story waits for him";
    Answer(1);
    if (!isAtAnswer) Await(readOn), answer();
    EXPECT_FALSE(Dialog());
    Await(readOn);
    EXPECT_FALSE(Dialog()) << Dialog()->Msg->Text();

    SetDiskFull(false);
    Restart();
    bookmark.nowReadNovelStageId = std::to_string(chapter);
    EXPECT_TRUE(bookmark.LoadResumeData());
    EXPECT_EQ(bookmark.GetSelection(), "1") << "there was room again";
    Page("Novel")->StartNextScene("A");
    Run(1);
    bookmark.DeleteData(true, std::to_string(chapter));
  }
  EXPECT_FALSE(TakeLog().empty());
}

TEST_F(Bookmark, AStoryThatTurnsItsPagesWaitsWhileHeHearsOfAFullDisk) {
  bookmark.SaveData(chapter, 3, false);
  Enter();
  Answer(2);
  Await([this] { return Reading() && Reading()->CurrentTag().Is("p"); });
  SetDiskFull(true);
  Reading()->UIStore.Dispatch(Novel::AutoAction{});
  Await([] { return Dialog() != nullptr; });
  Run(1);
  const size_t read = Reading()->Store.GetState().History->size();
  Run(5);
  EXPECT_EQ(Reading()->Store.GetState().History->size(), read);
  Answer(1);
  Run(5);
  EXPECT_GT(Reading()->Store.GetState().History->size(), read);
  SetDiskFull(false);
  TakeLog();
}

/// Somebody has deleted them, or his disk has.
TEST_F(Bookmark, OutlivesTheSettings) {
  for (const bool isDamaged : {false, true}) {
    SCOPED_TRACE(isDamaged);
    Leave(chapter, "1,1");
    fs::remove(home.path / "settings.json");
    if (isDamaged) std::ofstream(home.path / "settings.json") << "sea water";
    app.settings = engine::Settings(home.path / "settings.json");
    bookmark.FindLost();
    Enter();
    Answer(2);
    Await([this] { return Reading() && Reading()->CurrentTag().Is("dialog_show"); });  // its first question
    Page("Novel")->StartNextScene("A");
    Run(1);
  }
  EXPECT_FALSE(TakeLog().empty());
}

/// It stands under two names there. Whoever has given it up has lost both at once, and it stays so.
TEST_F(Bookmark, OutlivesABitInTheSettings) {
  const fs::path settings = home.path / "settings.json";
  const auto loseBit = [&](const std::string& from, const std::string& to) {
    app.settings.Finish();
    std::ifstream stream(settings);
    std::string text(std::istreambuf_iterator<char>(stream), {});
    ASSERT_NE(text.find(from), text.npos);
    std::ofstream(settings) << text.replace(text.find(from), from.size(), to);
    app.settings = engine::Settings(settings);
    bookmark.FindLost();
  };
  const std::pair<const char*, const char*> bits[] = {
      {"\"NovelStageID", "\"NovelStageIE"}, {"\"NovelData", "\"NovelDatb"}, {"int", "jnt"}};
  for (const auto& [from, to] : bits) {
    SCOPED_TRACE(to);
    app.settings.DeleteAll();
    Leave(chapter, "1,1");
    loseBit(from, to);
    EXPECT_TRUE(bookmark.IsSaveData());
    EXPECT_EQ(bookmark.GetHistoryCount(), 9999);
    bookmark.nowReadNovelStageId = std::to_string(chapter);
    EXPECT_EQ(bookmark.GetSelection(), "1,1");
  }
  // The disk keeps its file, and then a bit goes elsewhere.
  fs::copy(home.path / "data", home.path / "kept");
  bookmark.DeleteData(false, "");
  UtilPlayerPrefs::SetInt("else", 1);
  app.settings.Finish();
  for (const char* file : {"NovelData", "NovelData.next"}) {
    if (fs::exists(home.path / "kept" / file)) fs::copy(home.path / "kept" / file, home.path / "data");
  }
  loseBit("int", "jnt");
  EXPECT_FALSE(bookmark.IsSaveData());
  TakeLog();
}

/// The next evening, whatever an update has made of the story. The back key isn't an answer.
TEST_F(Bookmark, LeadsBackToWhatIsStillThere) {
  const struct {
    const char* what;
    int stage;
    const char* answers;
    const char* place;
    const char* passed;
  } cases[] = {
      {"the story has become shorter", branching, "", "Novel p", "標が出したのは葉書だった。"},
      {"the answer has gone", chapter, "9,1", "Novel dialog_show", ""},
      {"the story has gone", 100101999, "", "Home", ""},
  };
  for (const auto& each : cases) {
    SCOPED_TRACE(each.what);
    Leave(each.stage, each.answers);
    Enter();
    app.input.BackKey();
    Run(1);
    if (Dialog()) Answer(2);
    Run(2);
    const auto* story = Reading();
    EXPECT_EQ(Loaded() + (story ? " " + story->CurrentTag().Name : ""), each.place);
    EXPECT_TRUE(!story || HasPassed(each.passed));
    EXPECT_EQ(bookmark.IsSaveData(), story != nullptr);
    Page(Loaded())->StartNextScene("A");
    Run(1);
  }
}

/// Whatever he reads meanwhile, but for another main story.
TEST_F(Bookmark, StaysWhenItsStoryCannotBeReadForOnce) {
  auto& stages = GameManager::Instance()->master->m_quest_stage;
  const int partnersStage = 400201001;
  const auto with = [&](int stage, int novel) {
    auto changed = stages.Copy();
    std::ranges::find(changed, stage, &m_Quest_Stage::stage_id)->novel_id = novel;
    stages = changed;
    return stages;
  };
  const auto whole = with(partnersStage, 100209302);  // which asks nothing
  const auto unreadable = with(chapter, 1);
  for (const bool isLacking : {false, true}) {
    SCOPED_TRACE(isLacking);
    Leave(chapter, "1");
    stages = unreadable;
    if (isLacking) stages = whole.Where([](const m_Quest_Stage& stage) { return stage.stage_id != chapter; });
    Enter();
    if (!isLacking) {
      Answer(2);
      Run(2);
      ASSERT_TRUE(Dialog());
      EXPECT_EQ(Dialog()->Msg->Text(), MessageConfig::NETWORK_DATA_ERROR);
      Answer(1);
      Run(4);
    }
    EXPECT_EQ(Loaded(), "Home");

    const auto partners = std::make_shared<Novel::NovelShareDataArgs>();
    partners->stage_id = std::to_string(partnersStage);
    partners->token = "token";
    partners->user_member = User().user_member.Find(&User_Member::member_id, 10105000);
    partners->prevScene = "A";
    Page("Home")->GoTo<Novel::NovelCanvasController>(partners);
    Run(3);
    ASSERT_TRUE(Reading());
    Reading()->Skip(true, {});
    Run(3);
    ASSERT_TRUE(Dialog());
    Answer(0);
    Run(2);

    stages = whole;
    Restart();
    Enter();
    EXPECT_EQ(bookmark.GetHistoryCount(), 9999);
    Answer(2);
    Run(2);
    ASSERT_TRUE(Reading());
    EXPECT_EQ(bookmark.GetStageId(), chapter);
    EXPECT_EQ(bookmark.GetSelection(), "1");

    // An answer that leads nowhere isn't final. He goes on from home.
    Reading()->Store.Dispatch(Novel::JumpScenarioAction{"*nowhere", Reading()->Store.GetState().turn});
    Run(2);
    Answer(1);
    Run(4);
    ASSERT_EQ(Loaded(), "Home");
    Novel::StoryStart::Read(chapter, nullptr, Novel::StoryStart::FromPage(*Page("Home")));
    Run(3);
    ASSERT_TRUE(Reading());
    EXPECT_EQ(Reading()->CurrentTag().Name, "dialog_show") << "his first question";
    EXPECT_EQ(bookmark.GetSelection(), "");
    Page("Novel")->StartNextScene("A");
    Run(1);
  }
  EXPECT_FALSE(TakeLog().empty());
}

TEST_F(Bookmark, WaitsForAPackageThatHasItsStory) {
  auto& stages = GameManager::Instance()->master->m_quest_stage;
  const auto whole = stages;
  bookmark.SaveData(chapter, 3, false);
  stages = {};
  EXPECT_FALSE(bookmark.IsSaveData());
  stages = whole;
  EXPECT_TRUE(bookmark.IsSaveData());
}

/// He goes on from a copy of his save that is older than his bookmark. In any round a story's end would count from
/// there.
TEST_F(Bookmark, WaitsForASaveThatHasComeThatFar) {
  const auto stands = [this](int quest, int round) {
    Do("UPDATE user_quest_main SET clear_num = " + std::to_string(round) +
       ", active_quest_id = " + std::to_string(quest));
    GameManager::Instance()->AccessRequest(ConnectContainer("user/data/list"));
  };
  for (const int round : {0, 1}) {
    SCOPED_TRACE(round);
    stands(100101010, round);
    bookmark.SaveData(chapter, 3, false);
    stands(100100010, round);
    EXPECT_FALSE(bookmark.IsSaveData());
    stands(100101010, round);
    EXPECT_TRUE(bookmark.IsSaveData());
    bookmark.DeleteData(false, "");
  }
}

TEST_F(Bookmark, ADamagedOneIsPutAsideAndThePlayerHearsOfIt) {
  Leave(chapter, "1,1");
  for (const auto& file : fs::directory_iterator(home.path / "data")) {
    if (file.path().filename().string().starts_with("NovelData")) std::ofstream(file.path()) << "sea water";
  }
  Enter();
  Answer(2);
  EXPECT_FALSE(TakeLog().empty());
  ASSERT_TRUE(Dialog());
  EXPECT_EQ(Dialog()->Title->Text(), "しおりの破損");
  EXPECT_EQ(Loaded(), "Download");
  Answer(1);
  Run(2);
  EXPECT_EQ(Loaded(), "Home");
  EXPECT_FALSE(bookmark.IsSaveData());
  int aside = 0;
  for (const auto& file : fs::recursive_directory_iterator(home.path / "data")) {
    aside += file.path().parent_path().filename().string().starts_with("aside-");
  }
  EXPECT_EQ(aside, 1);
}

TEST_F(Bookmark, StaysWhenTheServerFails) {
  Leave(chapter, "1,1");
  for (const bool atItsEnd : {false, true}) {
    Enter();
    if (atItsEnd) Answer(2);
    Run(2);
    Do("ALTER TABLE zeph_history.history_novel RENAME TO lost");
    if (atItsEnd) {
      Reading()->ReadOnFrom("p");
    } else {
      Answer(2);
    }
    Run(2);
    ASSERT_TRUE(Dialog());
    EXPECT_EQ(Dialog()->Title->Text(), "Error");
    Do("ALTER TABLE zeph_history.lost RENAME TO history_novel");
    Answer(1);
    Run(1);
    EXPECT_EQ(Loaded(), "Title");
    EXPECT_FALSE(TakeLog().empty());
    ASSERT_TRUE(bookmark.IsSaveData());
  }
}

}  // namespace
