/*
 * Checks the dialog that trades stones for room for more members, against a table of purses,
 * limits and taps. A row sets up the player's data, creates the dialog, calls its tap handlers and
 * then compares two things: what the widgets show and what was noted on the user's Member model
 * for the request. Both must agree after the last tap, and also when nothing was tapped, so
 * creating the dialog already notes one step.
 */
#include "partner/use_item_dialog.h"

#include "data/partners/member.h"
#include "data/user_data_pack.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "game/game_manager.h"
#include "net/game_lib_data.h"
#include "tests/support/running_game.h"

using namespace Zeph;
using Partner::UseItemDialog;

namespace {

class MoreRoom : public GameAtPage {
 protected:
  // The purse and the limit are set before Create, because the first row already expects them in
  // the untouched dialog. Ten stones become 5 charged and 5 free, so showing 10 means that both
  // kinds were added up.
  UseItemDialog& Open(int stones, int limit) {
    GameManager& game = *GameManager::Instance();
    game.gameLibData->charge = stones / 2;
    game.gameLibData->free = stones - stones / 2;
    User_Status status;
    status.max_member_num = limit;
    game.user->user_status = {status};
    return *UseItemDialog::Create();
  }
  /// "-3+ 10 → 7, 100 → 105": the buttons that work beside the number, stones and places before and after.
  static std::string Looks(const UseItemDialog& dialog) {
    std::string places = dialog.msgDown[1]->txtValue->Text();
    // A mark that is missing makes find return npos and erase throw, so a number that lost its
    // colour can't pass unnoticed.
    for (const std::string mark : {"<color=#ff3f5a>", "</color>"}) places.erase(places.find(mark), mark.size());
    return (dialog.btnDec->IsEnabled() ? "-" : "") + dialog.txtCount->Text() +
           (dialog.btnAdd->IsEnabled() ? "+ " : " ") + dialog.msgDown[0]->txtValue->Text() + ", " + places;
  }
  /// What the request would ask for: steps, stones, places, the new limit.
  static std::vector<int> Noted() {
    const Model::Member& member = *GameManager::Instance()->user->Member();
    return {member.reservedConsumeCount, member.reservedConsumeStoneCount, member.reservedIncreaseLimitCount,
            member.reservedLimitCount};
  }
};

TEST_F(MoreRoom, ThreeStonesBuyFivePlacesUntilThereAre400) {
  struct Case {
    int stones, limit;
    const char* taps;
    const char* looks;
    std::vector<int> noted;
  };
  for (const Case& c : {
           Case{10, 100, "", "3+ 10 → 7, 100 → 105", {1, 3, 5, 105}},
           Case{10, 100, "+", "-6+ 10 → 4, 100 → 110", {2, 6, 10, 110}},
           Case{10, 100, "+++", "-9 10 → 1, 100 → 115", {3, 9, 15, 115}},
           Case{10, 100, "+--", "3+ 10 → 7, 100 → 105", {1, 3, 5, 105}},
           Case{4, 100, "", "3 4 → 1, 100 → 105", {1, 3, 5, 105}},
           Case{300, 398, "+", "3 300 → 297, 398 → 400", {1, 3, 2, 400}},
           Case{300, 391, "++", "-6 300 → 294, 391 → 400", {2, 6, 9, 400}},
           Case{0, 400, "", "3 0 → 0, 400 → 400", {1, 3, 0, 400}},
       }) {
    SCOPED_TRACE(std::to_string(c.stones) + " stones, room for " + std::to_string(c.limit) + ", " + c.taps);
    UseItemDialog& dialog = Open(c.stones, c.limit);
    // The handlers are called directly, past the disabled state of the buttons, so they have to
    // keep the bounds themselves: with 10 stones the third plus stays at 3 steps, since a fourth
    // would cost 12.
    for (const char* tap = c.taps; *tap; ++tap) *tap == '+' ? dialog.OnAddButton() : dialog.OnDecButton();
    EXPECT_EQ(Looks(dialog), c.looks);
    EXPECT_EQ(Noted(), c.noted);
    EXPECT_EQ(dialog.ConsumeCount(), c.noted[1]);
  }
}

}  // namespace
