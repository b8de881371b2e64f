#include "devtools/home_dbg_menu.h"

#include <algorithm>

#include "data/master_data_pack.h"
#include "data/partners/member.h"
#include "data/user_data_pack.h"
#include "engine/scene/template.h"
#include "engine/widgets/button.h"
#include "game/game_manager.h"
#include "tests/support/running_game.h"

using namespace Zeph;

namespace {

class DeveloperMenu : public GameAtPage {
 protected:
  /// The cards that the pages know of.
  static std::vector<int> Partners() {
    std::vector<int> cards;
    for (const User_Member& card : GameManager::Instance()->user->user_member) cards.push_back(card.member_id);
    std::ranges::sort(cards);
    return cards;
  }
  void Press(const Ref<Button>& button) {
    button->clicked.Emit();
    Run(0.5);
  }

  HomeDbgMenu& menu = *app.templates.Instantiate("devtools/HomeDbgMenu", Page("A")->node)->Get<HomeDbgMenu>();
};

TEST_F(DeveloperMenu, GivesAndTakesPartnersAndThePagesKnowAtOnce) {
  GameManager::Instance()->master->m_member = {{.member_id = 10010}, {.member_id = 10011}, {.member_id = 10020}};
  const std::vector<int> bases{10010, 10020};
  for (int again = 0; again < 2; ++again) {
    Press(menu.btnPertnerAdd);
    EXPECT_EQ(Partners(), bases);
  }
  Press(menu.btnPertnerDelete);
  EXPECT_TRUE(Partners().empty());
}

TEST_F(DeveloperMenu, OpensEveryPageThatItNames) {
  std::vector<std::string> names;
  for (const auto& button : menu.btnPages) names.push_back(button->node->name);
  for (const std::string& name : names) {
    Page("A")->StartNextScene(name);
    Run(2);
    EXPECT_EQ(Loaded(), name);
    Page(Loaded())->StartPrevSceneBySelect("A");
    Run(1);
  }
}

TEST_F(RunningGame, PlayersSeeNoDeveloperMenu) {
  Zeph::StartGame(app);
  Run(0.5);
  Node& page = app.scenes.All().front()->Root().AddChild();
  page.Add<TestPage>("A");
  EXPECT_FALSE(app.templates.Instantiate("devtools/HomeDbgMenu", &page)->IsActive());
}

}  // namespace
