/*
 * Runs the game from a package without one layout file and checks that the player isn't stuck: the
 * log names the file, and the page or the tap goes on without it. In the first suite the
 * parameter's page is the scene to open; in the second it is a label that decides which data the
 * page finds. Both suites look into the log after the layout was wanted.
 */
#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "engine/widgets/button.h"
#include "game/game_manager.h"
#include "partner/char_detail_canvas_controller.h"
#include "tests/support/running_game.h"
#include "tests/support/temporary_folder.h"

using namespace Zeph;

namespace fs = std::filesystem;

namespace {

// A base of its own because bases are built in the order they are listed: the folder has to exist
// before RunningGame's constructor gets its path, and it is removed after the game has ended.
struct HasPackage {
  TemporaryFolder package;
};

struct Loss {
  std::string page, layout;
};

/// The game from a package that has lost a layout.
class MissingLayout : HasPackage, public RunningGame, public testing::WithParamInterface<Loss> {
 protected:
  MissingLayout() : RunningGame(LinkShippedPackage(package.path, {"layouts/" + GetParam().layout + ".xml"})) {}

  void ExpectItIsTold() {
    std::string told;
    for (const std::string& line : TakeLog()) told += line + "\n";
    // The slash and the closing quote tie the match to a whole file name: for "partner/Book" the
    // log has to contain /Book" and not just a longer name that ends in Book.
    EXPECT_NE(told.find("/" + fs::path(GetParam().layout).filename().string() + "\""), std::string::npos) << told;
  }
};

/// One that a page adds by itself.
class MissingLayoutTest : public MissingLayout {};

TEST_P(MissingLayoutTest, LeavesAPageThatComes) {
  Open(GetParam().page);
  Run(2);
  // An ASSERT, since the next line goes through the pointer.
  ASSERT_TRUE(Page(GetParam().page));
  EXPECT_FALSE(Page(GetParam().page)->IsFade());  // one can leave it
  ExpectItIsTold();
}

INSTANTIATE_TEST_SUITE_P(All, MissingLayoutTest,
                         testing::Values(Loss{"PartnerStory", "partner/Book"},
                                         Loss{"QuestMainStoryTop", "library/Partner"},
                                         Loss{"QuestCharaSelect", "quest/CharaView"}),
                         [](const auto& made) { return made.param.page; });

/// A dialog that a card's page opens.
class MissingDialogTest : public MissingLayout {};

TEST_P(MissingDialogTest, EndsTheTapAndThePageGoesOn) {
  Open("A");
  GameManager& game = *GameManager::Instance();
  game.user->user_member = {{.user_member_id = 7, .member_id = 10103000, .novel_status = 1}};
  // Without any stills the same tap is to want the message dialog instead of the list, so the
  // label has to match the layout that its Loss takes away.
  if (GetParam().page == "WithoutStills") game.master->m_still = {};
  const auto tap = [this](const char* button) {
    Page("CharDetail")->node->FindBelow(button)->Get<engine::Button>()->clicked.Emit();
    Run(2);
  };
  Page("A")->StartNextScene("CharDetail",
                            Partner::CharDetailCanvasController::Args{.userMember = game.user->user_member.At(0)});
  Run(2);
  ASSERT_EQ(Loaded(), "CharDetail");
  tap("btnStill");
  ExpectItIsTold();
  // A dialog that couldn't be made must not count as shown. The second tap then proves that the
  // page still takes input.
  EXPECT_FALSE(DialogManager::Instance()->IsShow());
  tap("btnStory");
  EXPECT_EQ(Loaded(), "CharDetailStory");
}

INSTANTIATE_TEST_SUITE_P(All, MissingDialogTest,
                         testing::Values(Loss{"WithStills", "dialog/Partner/CharDetailListDialog"},
                                         Loss{"WithoutStills", "dialog/MessageDialog"}),
                         [](const auto& made) { return made.param.page; });

}  // namespace
