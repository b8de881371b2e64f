/*
 * Starts the game directly at a named page instead of the title. Such a page has to bring up its
 * tables, supply its own arguments and lead back to Home. If the player's data cannot be read, the
 * title comes in its place.
 */
#include "localserver/local_database.h"
#include "tests/startup/start_fixture.h"
#include "ui/lists/scroll_list_controller.h"

using namespace Zeph;

namespace {

class FirstPageTest : public StartFixture {};

struct LetterPage : BaseContentPage {
  std::any PreSetArgs() override { return std::string("its own"); }
};

TEST_F(FirstPageTest, ComesWithItsTablesAndLeadsHome) {
  StartGame(app, "Help");
  // The page does not exist during the first frames, so the pointer is tested before it is used.
  Await([this] { return Page("Help") && Page("Help")->IsStarted(); });
  EXPECT_FALSE(app.scenes.FindAll<ListRow>().empty());
  Run(1);
  app.input.BackKey();
  Await([this] { return Loaded() == "Home"; });
}

TEST_F(FirstPageTest, GivesItselfItsArguments) {
  // The maker answers for the name "Letter" alone and builds its node in code, so the page needs
  // no layout.
  app.scenes.AddMaker({[](const std::string& name) { return name == "Letter"; },
                       [](const std::string& name) {
                         auto top = std::make_unique<Node>(name);
                         top->Add<LetterPage>();
                         return top;
                       }});
  StartGame(app, "Letter");
  Await([this] { return Page("Letter") && Page("Letter")->IsStarted(); });
  EXPECT_EQ(Page("Letter")->GetArgs<std::string>(), "its own");
  Page("Letter")->StartNextScene("A");
  Await([this] { return Loaded() == "A"; });
  // Entered from another page without arguments, it must not fall back on its preset ones: those
  // are for the start of the game.
  Page("A")->StartNextScene("Letter");
  Await([this] { return Page("Letter") && Page("Letter")->IsStarted(); });
  EXPECT_EQ(Page("Letter")->GetArgs<std::string>(), "");
}

TEST_F(FirstPageTest, WithoutAPlayerWhoCanBeReadItIsTheTitle) {
  LocalDatabase::Place(app.package, "new", home.path / "data");
  // The table is renamed before the game starts, so reading the player fails although the database
  // itself opens.
  LocalDatabase(home.path / "data").ExecuteNonQuery("ALTER TABLE user_status RENAME TO lost", {});
  StartGame(app, "Help");
  Await([this] { return Page("Title") != nullptr; });
  EXPECT_FALSE(TakeLog().empty());
}

}  // namespace
