/*
 * Runs the developers' menu at home. Awake looks for the page above and hides the node unless the
 * game is in development and such a page exists; otherwise Initialize connects the buttons. Those
 * for partners write the player's cards and then fetch his data again, so that header and count
 * show what was written.
 */
#include "devtools/home_dbg_menu.h"

#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/user_data_pack.h"
#include "devtools/controller_user_member.h"
#include "devtools/my_bug_report_tab_controller.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "game/game_manager.h"
#include "startup/game_start.h"
#include "ui/input/ui_click_extension.h"
#include "ui/system/base_content_page.h"

namespace Zeph {
namespace {

const Kind<HomeDbgMenu> kind("HomeDbgMenu");

/// One card of every partner, in place of all that he had.
void GivePartners() {
  std::vector<int> cards;
  for (const m_Member& card : Master().m_member) {
    // Of the cards 120 and 121 only 120 is taken, as its id divides by ten.
    if (card.member_id % 10 == 0) cards.push_back(card.member_id);  // the others are awakened
  }
  const ControllerUserMember partners;
  // Deleting comes first; the other way round the new cards would go, too.
  partners.DeleteAllUserMembers();
  partners.AddUserMembers(cards);
}

}  // namespace

void HomeDbgMenu::Wire(Wires& w) {
  w(btnOpen, "btnOpen")(btnClose, "btnClose")(menu, "menu")(btnPages, "btnPages");
  w(btnBugReport, "btnBugReport");
  w(btnPertnerAdd, "btnPertnerAdd")(btnPertnerDelete, "btnPertnerDelete")(told, "told");
}

void HomeDbgMenu::Awake() {
  auto* page = node->GetAbove<BaseContentPage>(true);
  IsDeveloping() && page ? Initialize(*page) : node->SetActive(false);
}

void HomeDbgMenu::Initialize(BaseContentPage& page) {
  node->SetActive(true);
  OnTap(*btnOpen, *this, [this] { menu->SetActive(true); });
  OnTap(*btnClose, *this, [this] { menu->SetActive(false); });
  for (const auto& button : btnPages) {
    // The name of the button's node is the page to open, so renaming it in the layout changes
    // where it leads.
    OnTap(*button, page, [&page, name = button->node->name] { page.StartNextScene(name); });
  }
  OnTap(*btnBugReport, page, [this, &page] {
    // The menu goes first, so that it doesn't cover the page in the picture that the report takes
    // along.
    menu->SetActive(false);
    MyBugReportTabController::Open(page);
  });
  OnTap(*btnPertnerAdd, *this, [this] {
    GivePartners();
    ReadPartners();
  });
  OnTap(*btnPertnerDelete, *this, [this] {
    ControllerUserMember().DeleteAllUserMembers();
    ReadPartners();
  });
}

void HomeDbgMenu::ReadPartners() {
  GameManager& game = *GameManager::Instance();
  // The answer may come when this menu is gone. The header is reloaded in either case, the count
  // is written only if the menu is still there.
  game.GetUserData([self = Ref(this), &game] {
    game.ReloadHeader();
    if (self) self->told->SetText("いま、" + std::to_string(game.user->user_member.size()) + "人。");
  });
}

}  // namespace Zeph
