/*
 * Checks the page where a partner is chosen: which cards it offers for a given table, and what
 * follows once a choice is confirmed. The table is filled by NameInTable before the page opens,
 * Offered reads the cards back, and Choose goes from the panel through the button to the dialog's
 * answer.
 */
#include "closed/startup/character_data.h"
#include "closed/startup/download_chara_select_canvas_controller.h"
#include "data/master_data_pack.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "game/game_manager.h"
#include "tests/support/running_game.h"
#include "ui/dialogs/simple_dialog.h"
#include "ui/lists/row_picture.h"

using namespace Zeph;

namespace {

class FirstPartnerTest : public GameAtPage {
 protected:
  using Page = DownloadCharaSelectCanvasController;

  /// So many partners, and others that aren't meant.
  static void NameInTable(size_t count) {
    // Six cards, so count may be 6 at most.
    const int cards[] = {10105010, 10103000, 10101000, 10103001, 10105000, 10101001};
    std::vector<m_Tutorial_Incentive_Select> rows;
    for (size_t i = 0; i < count; ++i) {
      rows.push_back({.incentive_id = static_cast<int>(i) + 11, .member_id = cards[i], .tutorial_role = 1});
      // Every partner is followed by a row of role 2 that must be passed over: a count of 5 makes
      // ten rows, of which five count.
      rows.push_back({.incentive_id = 99, .member_id = 10101000, .tutorial_role = 2});
    }
    GameManager::Instance()->master->m_tutorial_incentive_select = rows;
  }
  std::vector<CharacterData*> Offered() { return Part("scroller").GetBelow<CharacterData>(true); }

  // Null when no dialog is up as well as when it is of another kind.
  static SimpleDialog* Dialog() { return dynamic_cast<SimpleDialog*>(DialogManager::Instance()->Current()); }
  // The panel comes first and gets time to settle, then the button. The dialog must be up by the
  // time it is answered, as it isn't checked here.
  void Choose(size_t place) {
    Part("charaPanels").GetBelow<Button>().at(place)->OnPointerClick({});
    Run(2);
    Part("btnSelect").Get<Button>()->OnPointerClick({});
    Run(1);
    Dialog()->OnClick(2);
    Run(1);
  }
};

TEST_F(FirstPartnerTest, FiveRowsOfATableNameThemAll) {
  const std::string own = "10103000:1 10105000:2 10101000:3 ";
  const std::string named = "10105010:11 10103000:12 10101000:13 10103001:14 10105000:15 ";
  for (const size_t count : {0, 4, 5, 6}) {
    // Only exactly five rows replace the page's own three partners; 4 and 6 fall back to them just
    // as an empty table does.
    NameInTable(count);
    Come<Page>();
    std::string offered;
    for (const auto* partner : Offered()) {
      offered += std::to_string(partner->memberId) + ":" + std::to_string(partner->incentiveId) + " ";
      // A season's card has no cover of its own.
      EXPECT_TRUE(partner->charButtonImgs->node->Get<Image>()->GetSprite()) << partner->memberId;
    }
    EXPECT_EQ(offered, count == 5 ? named : own) << count << " rows";
    Come("A");
  }
}

TEST_F(FirstPartnerTest, WhoHasNoStoryLeavesTheChoiceOpen) {
  NameInTable(5);
  Come<Page>();
  Choose(0);
  ASSERT_TRUE(Dialog());
  EXPECT_NE(Dialog()->Msg->Text().find("物語は"), std::string::npos);
  EXPECT_TRUE(Part("btnSelect").IsActive());
  EXPECT_EQ(TakeLog().size(), 1u);
}

}  // namespace
