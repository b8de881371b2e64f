#include <fstream>
#include <iterator>

#include "data/records/sql.h"
#include "engine/scene/node.h"
#include "engine/store/json.h"
#include "engine/store/settings.h"
#include "engine/widgets/button.h"
#include "localserver/local_database.h"
#include "net/connect_container.h"
#include "scenario/page/novel_canvas_controller.h"
#include "startup/title_canvas_controller.h"
#include "tests/startup/start_fixture.h"
#include "tests/support/source_folder.h"

using namespace Zeph;

namespace fs = std::filesystem;

namespace {

/// Somebody who hasn't played since the first edition.
class FirstEditionTest : public StartFixture {
 protected:
  FirstEditionTest() {
    const fs::path kept = SourceFolder() / "tests/startup/first-edition", data = home.path / "data";
    fs::create_directory(data);
    fs::copy(kept / "NovelData", data);
    fs::copy(kept / "settings.json", home.path);
    app.settings = engine::Settings(home.path / "settings.json");
    std::ifstream tables(kept / "save.sql");
    SqliteDatabase save(LocalDatabase::FilesIn(data), SqliteDatabase::Missing::IsMade);
    save.ExecuteScript({std::istreambuf_iterator<char>(tables), {}});
    // As if these had come since.
    save.ExecuteScript(
        "DROP TABLE user_content_release; ALTER TABLE user_quest_main DROP COLUMN clear_bad_flg;"
        "ALTER TABLE zeph_history.history_quest_main DROP COLUMN after_likeability");
  }

  std::string See(const std::string& sql) {
    std::string rows;
    LocalDatabase(home.path / "data").ExecuteQuery(sql, {}, [&](const SqlRow& row) { rows += row.Text(0) + " "; });
    return rows;
  }
  const Novel::Reading* Reading() {
    const auto* page = dynamic_cast<Novel::NovelCanvasController*>(Page("Novel"));
    return page ? page->app->GetReading() : nullptr;
  }
};

TEST_F(FirstEditionTest, ItsPlayerGoesOnWhereHeWas) {
  const std::string read = See("SELECT quest_id || '-' || clear_num FROM user_quest");
  StartGame(app);
  Await([this] {
    const auto* title = dynamic_cast<TitleCanvasController*>(Page("Title"));
    return title && title->tapStartButton->node->IsActive();
  });
  EXPECT_FALSE(DialogManager::Instance()->IsShow());
  EXPECT_EQ(See("SELECT quest_id || '-' || clear_num FROM user_quest"), read);
  EXPECT_EQ(See("SELECT clear_bad_flg FROM user_quest_main"), "0 0 0 ");
  EXPECT_EQ(See("SELECT count(*) FROM user_content_release"), "0 ");

  Page("Title")->StartNextScene("Download");
  Await([] { return Dialog() != nullptr; });
  Run(1);
  Answer(2);
  Await([this] { return Reading() && Reading()->CurrentTag().Is("dialog_show"); });
  EXPECT_EQ(app.scenes.FindFirst<Novel::NovelApp>()->answers.Text(), "2") << "he stands at the second question";

  ConnectContainer end("quest/novel/end");
  end.argParams["stage_id"] = "100101001";
  end.argParams["selection"] = std::vector<std::string>{"2", "1"};
  bool isStored = false;
  end.successCallBack = [&](const auto&) { isStored = true; };
  GameManager::Instance()->AccessRequest(std::move(end));
  EXPECT_TRUE(isStored);
}

}  // namespace
