/*
 * Starts the game on the save, files and settings of a first-edition player and checks that he
 * keeps his progress. The fixture lays these into the home folder and takes away a table and
 * columns that the start has to bring back. ComeToTheTitle then starts the game, and GoOn, which
 * needs the title page, takes him into his unfinished story up to the second question. Two further
 * fixtures use a package of links in a folder of their own, for a damaged database and for a story
 * that has become shorter.
 */
#include <fstream>
#include <iterator>

#include "data/master_data_pack.h"
#include "data/records/sql.h"
#include "engine/scene/node.h"
#include "engine/store/json.h"
#include "engine/store/settings.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "localserver/local_database.h"
#include "net/cache/resource_data_pack.h"
#include "net/cache/util_file.h"
#include "net/cache/util_security.h"
#include "net/connect_container.h"
#include "scenario/page/novel_canvas_controller.h"
#include "scenario/page/novel_dialog_button.h"
#include "startup/title_canvas_controller.h"
#include "tests/startup/start_fixture.h"
#include "tests/support/source_folder.h"

using namespace Zeph;

namespace fs = std::filesystem;

namespace {

/// Somebody who hasn't played since the first edition.
class FirstEditionTest : public StartFixture {
 protected:
  explicit FirstEditionTest(const fs::path& package = ShippedPackage()) : StartFixture({}, package) {
    const fs::path kept = SourceFolder() / "tests/startup/first-edition", data = home.path / "data";
    fs::create_directory(data);
    fs::copy(kept / "NovelData", data);
    fs::copy(kept / "settings.json", home.path);
    // StartFixture has made the app before these files are laid down, so its settings are read
    // again from the copy.
    app.settings = engine::Settings(home.path / "settings.json");
    std::ifstream tables(kept / "save.sql");
    // The save is kept as SQL text; its database files are made here and filled from it.
    SqliteDatabase save(LocalDatabase::FilesIn(data), SqliteDatabase::Missing::IsMade);
    save.ExecuteScript({std::istreambuf_iterator<char>(tables), {}});
    // As if these had come since.
    save.ExecuteScript(
        "DROP TABLE user_content_release; ALTER TABLE user_quest_main DROP COLUMN clear_bad_flg;"
        "ALTER TABLE zeph_history.history_quest_main DROP COLUMN after_likeability");
  }

  // Opens the files anew on each call and returns the first column of each row with a space behind
  // it: three rows of 0 read "0 0 0 ", no rows an empty text. A query that needs two columns joins
  // them itself.
  std::string See(const std::string& sql) {
    std::string rows;
    LocalDatabase(home.path / "data").ExecuteQuery(sql, {}, [&](const SqlRow& row) { rows += row.Text(0) + " "; });
    return rows;
  }
  void ComeToTheTitle() {
    StartGame(app);
    Await([this] {
      const auto* title = dynamic_cast<TitleCanvasController*>(Page("Title"));
      return title && title->tapStartButton->node->IsActive();
    });
  }
  void GoOn() {
    Page("Title")->StartNextScene("Download");
    Await([] { return Dialog() != nullptr; });
    Run(1);
    Answer(2);
    // Reading() is null until the story's page is up, hence the first half of the condition.
    Await([this] { return Reading() && Reading()->CurrentTag().Is("dialog_show"); });
    EXPECT_EQ(app.scenes.FindFirst<Novel::NovelApp>()->answers.Text(), "2") << "he stands at the second question";
  }
  Novel::Reading* Reading() {
    const auto* page = dynamic_cast<Novel::NovelCanvasController*>(Page("Novel"));
    return page ? page->app->GetReading() : nullptr;
  }
};

TEST_F(FirstEditionTest, ItsPlayerGoesOnWhereHeWas) {
  // Read before the game starts, to compare with what the start leaves.
  const std::string read = See("SELECT quest_id || '-' || clear_num FROM user_quest");
  ComeToTheTitle();
  EXPECT_FALSE(DialogManager::Instance()->IsShow());
  EXPECT_EQ(See("SELECT quest_id || '-' || clear_num FROM user_quest"), read);
  EXPECT_EQ(See("SELECT clear_bad_flg FROM user_quest_main"), "0 0 0 ");
  EXPECT_EQ(See("SELECT count(*) FROM user_content_release"), "0 ");

  GoOn();
  ConnectContainer end("quest/novel/end");
  end.argParams["stage_id"] = "100101001";
  end.argParams["selection"] = std::vector<std::string>{"2", "1"};
  bool isStored = false;
  // No frame runs between the request and the check, so the answer has to come within
  // AccessRequest.
  end.successCallBack = [&](const auto&) { isStored = true; };
  GameManager::Instance()->AccessRequest(std::move(end));
  EXPECT_TRUE(isStored);
}

/// The newer game has come with a damaged file.
class DamagedGameTest : public TemporaryFolder, public FirstEditionTest {
 protected:
  // TemporaryFolder is the first base, so path exists when the links are made and goes only after
  // the fixture has gone.
  DamagedGameTest() : FirstEditionTest(LinkShippedPackage(path)) {}
};

TEST_F(DamagedGameTest, TellsHimSoAndHasAllOnceItIsMended) {
  const std::string read = See("SELECT quest_id || '-' || clear_num FROM user_quest");
  const fs::path ships = path / "databases/new/zeph_user.db", whole = fs::read_symlink(ships);
  // Writing to ships as it stands would follow the link and spoil the shipped database. With the
  // link removed, the stream makes a file of its own.
  fs::remove(ships);
  std::ofstream(ships) << "sea water";
  StartGame(app);
  // The first round answers with the damage still there, so the same message has to come again. In
  // the second the link is back in place before the answer, and the start goes on.
  for (const bool isMended : {false, true}) {
    Await([] { return DialogManager::Instance() && DialogManager::Instance()->IsShow() && Dialog(); });
    Run(1);
    EXPECT_NE(Dialog()->Msg->Text().find("ゲームを入れ直してください"), std::string::npos);
    for (const auto& button : Dialog()->ButtonList) {
      EXPECT_TRUE(!button->node->IsActive() || button->label->Text() == "リトライ") << button->label->Text();
    }
    if (isMended) fs::remove(ships), fs::create_symlink(whole, ships);
    Dialog()->OnClickBackKey();
  }
  ComeToTheTitle();
  EXPECT_FALSE(DialogManager::Instance()->IsShow());
  EXPECT_EQ(See("SELECT quest_id || '-' || clear_num FROM user_quest"), read);
  TakeLog();
}

/// The story in which he stands has lost its first question since.
class ShorterStoryTest : public TemporaryFolder, public FirstEditionTest {
 protected:
  ShorterStoryTest() : FirstEditionTest(LinkShippedPackage(path)) {}

  // Has to run between ComeToTheTitle and GoOn: it uses the loaded master data, and the story must
  // not be open yet. The question goes from both the script and the table, so that they still
  // agree.
  static void TakeQuestionOut() {
    const fs::path file = UtilFile::LocalCachePath() +
                          ResourceDataPack::Instance().GetResourcesFileName("scenarios/script/100101001.txt");
    std::ifstream stored(file);
    // The script is stored encrypted, so the cut is made in the decrypted text and the result
    // encrypted again.
    std::string script = UtilSecurity::DecryptionFile(std::string(std::istreambuf_iterator<char>(stored), {}));
    const size_t begin = script.find("[dialog_load target=*q1-a1"), end = script.find("\n*q1-end\n");
    script.erase(begin, end + 10 - begin);
    // Removed first, so the stream makes a new file and doesn't write through a link.
    fs::remove(file);
    std::ofstream(file) << UtilSecurity::EncryptionString(script);
    auto& questions = GameManager::Instance()->master->m_novel_select_main;
    questions =
        questions.Where([](const m_Novel_Select_Main& question) { return question.novel_select_id != 1001010011; });
  }
};

TEST_F(ShorterStoryTest, LeavesHimAtHisQuestionWithTheAnswersThatAreItsOwn) {
  ComeToTheTitle();
  TakeQuestionOut();
  GoOn();
  std::string asked;
  // Name and style of each button in turn; one left over from the first question would show here.
  for (const auto* answer : app.scenes.FindAll<Novel::NovelDialogButton>()) {
    asked += answer->node->name + " " + answer->dialogButton->Style() + " ";
  }
  EXPECT_EQ(asked, "*q2-a1 answer-given *q2-a2 answer-given ") << "he had read it twice";

  app.scenes.FindFirst<Novel::NovelDialogButton>()->dialogButton->clicked.Emit();
  Run(1);
  Answer(2);
  Await([this] { return Reading()->CurrentTag().Is("p"); });
  Reading()->Skip(true, {});
  Await([] { return Dialog() != nullptr; });
  // One row is expected: question 1001010012 with selection 1. Nothing may be stored for
  // 1001010011, which was taken out.
  EXPECT_EQ(See("SELECT novel_select_id || ': ' || selection FROM history_quest_main WHERE seq_id > 27"),
            "1001010012: 1 ");
}

}  // namespace
