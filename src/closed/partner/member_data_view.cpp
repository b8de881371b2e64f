/*
 * Fills the labels of a partner's card from the master tables and shows the level of an owned one.
 * Both Display methods end in Fill: an owned card is first traced to its master row, a card of the
 * tables already is one. Count, tap action, lock and filter are set by calls of their own and
 * survive a Display, so a view that is used again for another card needs those calls, too.
 */
#include "closed/partner/member_data_view.h"

#include <string>
#include <utility>

#include "core/util_string.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member.h"
#include "data/tables/partners.h"
#include "data/tables/user.h"
#include "data/user_data_pack.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "ui/input/ui_click_extension.h"
#include "ui/partners/member_thumbnail_view.h"

namespace Zeph {
namespace {

const Kind<MemberDataView> kind("MemberDataView");
const Kind<MemberLevelView> levelKind("MemberLevelView");

void Write(const Ref<Label>& label, const std::string& text) {
  if (label) label->SetText(text);
}

}  // namespace

// ---------------------------------------------------------------- the card

void MemberDataView::Wire(Wires& w) {
  // Every part is optional here, so the methods test each one before they use it, the labels by
  // way of Write. A part that is added needs the same care.
  w.Optional(card, "card").Optional(txtCount, "txtCount").Optional(txtMemberName, "txtMemberName");
  w.Optional(txtAttackMax, "txtAttackMax").Optional(txtHealMax, "txtHealMax").Optional(txtHpMax, "txtHpMax");
  w.Optional(txtBattleSkillName, "txtBattleSkillName").Optional(txtBattleSkillDetail, "txtBattleSkillDetail");
  w.Optional(button, "button").Optional(iconLock, "iconLock").Optional(objFilter, "objFilter");
  w.Optional(txtLeaderSkillName, "txtLeaderSkillName").Optional(txtLeaderSkillDetail, "txtLeaderSkillDetail");
}

void MemberDataView::Display(const Row<User_Member>& owned) {
  if (card) card->Initialize(owned);
  // A card whose master row isn't found still changes the thumbnail, while Fill leaves the texts
  // as they were.
  Fill(owned ? Model::Member::GetMasterMember(*owned) : nullptr);
}

void MemberDataView::Display(const Row<m_Member>& master) {
  if (card) card->Initialize(master);
  Fill(master);
}

void MemberDataView::Fill(const Row<m_Member>& master) const {
  if (!master) return;
  Write(txtMemberName, master->name);
  // These are the highest values from the tables, so an owned card shows the same numbers at every
  // level.
  Write(txtAttackMax, std::to_string(master->upgrade_max_atk));
  Write(txtHealMax, std::to_string(master->upgrade_max_heal));
  Write(txtHpMax, std::to_string(master->upgrade_max_hp));
  const MasterDataPack& tables = Master();
  // The skill's name stands in the card's row and its description in the skill table. If the id
  // isn't found there, both are emptied, so that no text of a former card remains.
  const auto battle = tables.m_skill_battle.Find(&m_Skill_Battle::skill_battle_id, master->skill_battle_id);
  Write(txtBattleSkillName, battle ? master->skill_battle_name : "");
  Write(txtBattleSkillDetail, battle ? battle->about : "");
  const auto leader = tables.m_skill_leader.Find(&m_Skill_Leader::skill_leader_id, master->skill_leader_id);
  Write(txtLeaderSkillName, leader ? master->skill_leader_name : "");
  Write(txtLeaderSkillDetail, leader ? leader->about : "");
}

// Level and amount share one label, so the later call wins.
void MemberDataView::SetTextLevel(int level) { Write(txtCount, UtilString::Format("Lv.{0}", level)); }
void MemberDataView::SetTextAmount(int amount) { Write(txtCount, UtilString::Format("所持:{0}", amount)); }

void MemberDataView::SetButtonEvent(Action click) {
  // Ended even if there is no button, so that one tap never runs a former action beside the new
  // one.
  tapped.End();
  if (button) tapped = OnTap(*button, *this, std::move(click));
}

void MemberDataView::Reset() {
  for (const auto& mark : {iconLock, objFilter}) {
    if (mark) mark->SetActive(false);
  }
}

// ---------------------------------------------------------------- the level

void MemberLevelView::Wire(Wires& w) { w(imgAttribute, "imgAttribute")(txtLevel, "txtLevel"); }

void MemberLevelView::Show(const Row<User_Member>& userMember) {
  node->SetActive(userMember != nullptr);
  if (!userMember) return;
  const auto master = Model::Member::GetMasterMember(*userMember);
  // An owned card without a master row still shows its level; its sign is then looked up with
  // attribute 0.
  const int attribute = master ? Model::Member::GetAttributeId(master->attribute) : 0;
  imgAttribute->SetSprite(User().Member()->GetCharaAttributeSprite(1, attribute));
  txtLevel->SetText(std::to_string(Model::Member::GetLevel(*userMember, true)));
}

}  // namespace Zeph
