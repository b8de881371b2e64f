#include "home/birthday_modal.h"

#include <algorithm>
#include <utility>

#include "core/util_string.h"
#include "data/item_data.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/dialog_paper.h"
#include "ui/lists/row_picture.h"
#include "ui/partners/member_thumbnail_view.h"

namespace Zeph::Birthday {
namespace {

const Kind<BirthdayGift> giftKind("BirthdayGift");
const Kind<BirthdayModal> kind("BirthdayModal");

}  // namespace

// ---------------------------------------------------------------- a gift

void BirthdayGift::Wire(Wires& w) { w(partnerObj, "partnerObj")(itemObj, "itemObj")(itemIcon, "itemIcon"); }

std::string BirthdayGift::Show(const m_Birthday_Incentive& gift) {
  const auto category = ItemData::GetCategory(gift.item_category);
  const bool isPartner = category == ItemData::Category::Partner;
  partnerObj->node->SetActive(isPartner);
  itemObj->SetActive(!isPartner);
  if (!isPartner) {
    itemIcon->Show(ItemData::GetSpritePath(category, gift.item_id));
    return ItemData::GetName(category, gift.item_id);
  }
  const auto card = Master().m_member.Find(&m_Member::member_id, gift.member_id);
  partnerObj->Initialize(card);
  return card ? card->name : "";
}

// ---------------------------------------------------------------- the dialog

void BirthdayModal::Wire(Wires& w) {
  BaseDialogContent::Wire(w);
  w(btnOK, "btnOK")(titleText, "titleText")(messageText, "Msg")(gifts, "gifts")(paper, "paper");
}

void BirthdayModal::Awake() {
  BaseDialogContent::Awake();
  BindTap(*btnOK, [this] { Close(); });
}

void BirthdayModal::Open(const std::string& title, const std::vector<int>& ids, Action callback) {
  const auto& table = Master().m_birthday_incentive;
  std::vector<m_Birthday_Incentive> rows;
  for (const int id : ids) {
    if (const auto row = table.Find(&m_Birthday_Incentive::birthday_incentive_id, id)) rows.push_back(*row);
  }
  DialogManager* dialogs = DialogManager::Instance();
  const auto modal = rows.empty() ? nullptr : dialogs->CreateCustomDialog<BirthdayModal>("Birthday/BirthdayModal");
  if (!modal) return Run(callback);
  modal->titleText->SetText(title);
  modal->SetIncentiveData(rows);
  modal->callBack = std::move(callback);
  dialogs->Show(modal);
}

void BirthdayModal::SetIncentiveData(const std::vector<m_Birthday_Incentive>& rows) {
  const size_t count = std::min(rows.size(), gifts.size());
  std::string message;
  for (size_t i = 0; i < gifts.size(); ++i) {
    gifts[i]->node->SetActive(i < count);
    if (i < count) message += UtilString::Format("{0} {1}個\n", gifts[i]->Show(rows[i]), rows[i].amount);
  }
  // Only two of them come with a word.
  count > 1 ? message += "プレゼントしました！" : message.erase(message.size() - 1);
  messageText->SetText(message);
  paper->Fit();
}

}  // namespace Zeph::Birthday
