/*
 * Finds the stills of a card and lists them in a dialog, from which the touched one goes to the
 * caller. Open asks for the player's still list, and only in the reply runs FindStills, which
 * marks each record as found or not by that list. With no records a message takes the place of the
 * dialog; otherwise SetDataStillList fills it before it is shown.
 */
#include "partner/char_detail_list_dialog.h"

#include <algorithm>

#include "core/message_config.h"
#include "core/util_string.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/user_member_custom.h"
#include "data/partners/user_model.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "partner/route_stories.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/message_dialog.h"
#include "ui/lists/row_picture.h"
#include "ui/lists/scroll_list_controller.h"

namespace Zeph::Partner {
namespace {

const Kind<CharDetailListDialog> kind("CharDetailListDialog");

using StillUrlType = Model::UserModel::StillUrlType;

constexpr const char* MESSAGE_LIST_NUM_TEXT = "{0} / {1}";

constexpr float oneRow = 162;  // with the gap below it

void CloseAll() { DialogManager::Instance()->DismissAll(); }

// Appends, so the order of the calls is the order of the rows. Stills that the player hasn't found
// go in too, with isRelease false.
void SetStillData(std::vector<StillData>& stills, int memberId, NovelType route) {
  for (const auto& still : Master().m_still.Held()) {
    if (still->search_member_id != memberId || still->novel_type != static_cast<int>(route)) continue;
    stills.push_back({Model::UserStillListModel::IsExist(StillUrlType::Member, still->still_id), still});
  }
}

}  // namespace

void CharDetailListDialog::Wire(Wires& w) {
  DialogExtension::Wire(w);
  w(paper, "paper")(countNum, "countNum")(scrollController, "scrollController");
}

std::vector<StillData> CharDetailListDialog::FindStills(const UserMemberCustom& card) {
  std::vector<StillData> stills;
  SetStillData(stills, card.member_id, card.novelType);
  if (card.IsAnotherStoryReleased()) SetStillData(stills, card.member_id, OtherRoute(card.novelType));
  // Only when the routes gave nothing, and the card has a base card, are that card's stills on the
  // Normal route taken.
  if (stills.empty() && card.baseMaster) SetStillData(stills, card.baseMaster->member_id, NovelType::Normal);
  return stills;
}

void CharDetailListDialog::Open(const UserMemberCustom& card, const Choose& choose) {
  // The card and the callback are captured by value, because the reply may come when the caller's
  // references are gone.
  Model::UserModel::GetStillList(StillUrlType::Member, [card, choose] {
    const auto stills = FindStills(card);
    DialogManager* dialogs = DialogManager::Instance();
    if (stills.empty()) {
      const auto dialog = MessageDialog::Create("パートナーストーリーを\n読み進めると\nスチルを獲得できます");
      dialog->SetNeutralBtn("ＯK", CloseAll);
      return dialogs->Show(dialog);
    }
    const auto dialog = dialogs->CreateCustomDialog<CharDetailListDialog>("Dialog/Partner/CharDetailListDialog");
    dialog->SetDataStillList(card.master->name, stills, choose);
    dialogs->Show(dialog);
  });
}

void CharDetailListDialog::SetDataStillList(const std::string& partner, const std::vector<StillData>& stills,
                                            const Choose& choose) {
  SetPositiveBtn(MessageConfig::BUTTON_OK, CloseAll);
  if (stills.size() == 1) paper->SetSize(paper->Size() - Vec2{0, oneRow});  // a season's card has no more
  // The second number counts closed stills as well: of five with two found it reads "2 / 5".
  countNum->SetText(UtilString::Format(MESSAGE_LIST_NUM_TEXT,
                                       std::ranges::count(stills, true, &StillData::isRelease), stills.size()));
  const auto draw = [partner](ListRow& row, const StillData& still) {
    row.Part<Label>("title").SetText(partner);
    row.Part<Label>("message").SetText(still.mStill->name);
    row.Part<Node>("found").SetActive(still.isRelease);
    row.Part<Node>("closed").SetActive(!still.isRelease);
    // A closed row keeps its title and name but asks for no thumbnail.
    if (!still.isRelease) return;
    row.Part<RowPicture>("thumbnail")
        .Show(UtilString::Format("image/still/{0}/thumbnail.jpg", still.mStill->still_id));
  };
  scrollController->SetDataList(stills, draw).OnTap(*this, [choose](const StillData& still) {
    // The dialogs are closed first, so that none is left open when choose leads to another page.
    CloseAll();
    choose({still, STILL_CATEGORY::PARTNER, {}});
  });
}

}  // namespace Zeph::Partner
