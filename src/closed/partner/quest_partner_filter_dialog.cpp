/*
 * Lets the player choose conditions and hands the partners that meet them to a callback. Each
 * button opens a list through Ask; for actors and partners AskName first asks for a row of the
 * syllabary to keep that list short. The answer is written into condition through a member
 * pointer, and ShowConditions redraws the buttons. The search button passes condition to Search
 * and reports the result as the dialog is dismissed. The lists built here start with an entry 0,
 * which means no restriction.
 */
#include "closed/partner/quest_partner_filter_dialog.h"

#include <algorithm>
#include <utility>

#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "storylibrary/filtering_list.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph::Quest {
namespace {

const Kind<QuestPartnerFilterDialog> kind("QuestPartnerFilterDialog");

using Partner::FilterChoice;
using State = StillListFilter::REFINE_STATE;
using Choices = std::vector<FilterChoice>;

// The default type lets a braced list be passed, which a template can't deduce by itself.
template <class Names = std::initializer_list<const char*>>
Choices Numbered(const Names& names) {
  Choices choices;
  // The size is read before the entry is added, so the ids count from 0: "すべて" gets 0 and "★3"
  // gets 3. Search compares these ids with the partners' own values, so the order of the names
  // matters.
  for (const char* name : names) choices.push_back({static_cast<int>(choices.size()), name});
  return choices;
}

template <class T>
std::vector<T> InOrder(const Rows<T>& rows) {
  // Sorts a copy and leaves the table as it is. Rows with the same order_no keep the order of the
  // table.
  auto sorted = rows.Copy();
  std::ranges::stable_sort(sorted, {}, &T::order_no);
  return sorted;
}

Choices ActorsIn(int row) {
  Choices actors{{0, "指定なし"}};
  for (const m_Asset_Cv& actor : InOrder(Master().m_asset_cv)) {
    // Row 0 lets everybody in; any other row must equal the actor's search_id.
    if (row == 0 || actor.search_id == row) actors.push_back({actor.cv_id, actor.name});
  }
  return actors;
}

Choices PartnersIn(int row) {
  Choices partners{{0, "指定なし"}};
  for (const CharaStoryData& partner : DataAccess::GetNormalMember()) {
    const auto card = Model::Member::GetMasterMember(partner.member_id);
    // The row of the syllabary belongs to the person, not to the card, hence the second step from
    // the card to chara_id.
    const auto person = Master().m_asset_chara.Find(&m_Asset_Chara::chara_id, card->chara_id);
    if (row == 0 || person->search_id == row) partners.push_back({card->member_id, card->name});
  }
  return partners;
}

Choices Titles() {
  Choices titles{{0, "すべて"}};
  for (const m_Asset_Ip& title : InOrder(Master().m_asset_ip)) {
    titles.push_back({title.ip_id, title.name, false, title.ip_id});
  }
  return titles;
}

}  // namespace

std::vector<CharaStoryData> Search(const SearchCondition& wanted, std::vector<CharaStoryData> partners) {
  // If 3 is asked for, a partner with 2 is dropped; if 0 is asked for, nobody is.
  const auto misses = [](int asked, int own) { return asked > 0 && asked != own; };
  std::erase_if(partners, [&](const CharaStoryData& partner) {
    return misses(wanted.attr, Model::Member::GetAttributeId(partner.attribute)) ||
           misses(wanted.rare, partner.rarity) || misses(wanted.actorID, partner.cv_id) ||
           misses(wanted.memberID, partner.member_id) || misses(wanted.ipID, partner.ip_id);
  });
  StillListFilter rest;
  // The state can't be compared with a field like the others, so FilteringList decides on it, with
  // nothing else set in the filter. The ids of the state choices have to match the values of
  // REFINE_STATE.
  rest.refineState = static_cast<State>(wanted.state);
  return Memory::Partner::Top::FilteringList::Filtering(rest, std::move(partners));
}

void QuestPartnerFilterDialog::Wire(Wires& w) {
  DialogExtension::Wire(w);
  w(btnAttr, "btnAttr")(btnRare, "btnRare")(btnActor, "btnActor")(btnPartner, "btnPartner")(btnState, "btnState");
  w(btnTitle, "btnTitle");
}

void QuestPartnerFilterDialog::Awake() {
  DialogExtension::Awake();
  OnTap(*btnAttr, *this,
        [this] { Ask(Numbered({"すべて", "赤", "青", "緑", "黄", "紫"}), &SearchCondition::attr); });
  OnTap(*btnRare, *this,
        [this] { Ask(Numbered({"すべて", "★1", "★2", "★3", "★4", "★5", "★6"}), &SearchCondition::rare); });
  OnTap(*btnActor, *this, [this] { AskName(ActorsIn, &SearchCondition::actorID); });
  OnTap(*btnPartner, *this, [this] { AskName(PartnersIn, &SearchCondition::memberID); });
  OnTap(*btnState, *this, [this] { Ask(Partner::PartnerStoryStates(), &SearchCondition::state); });
  OnTap(*btnTitle, *this, [this] { Ask(Titles(), &SearchCondition::ipID); });
  ShowConditions();
}

void QuestPartnerFilterDialog::Open(Result found) {
  DialogManager* dialogs = DialogManager::Instance();
  const auto dialog = dialogs->CreateCustomDialog<QuestPartnerFilterDialog>("devtools/QuestPartnerFilterDialog");
  if (!dialog) return;
  dialog->SetNegativeBtn(Partner::BUTTON_MESSAGE_RESET, [dialog] {
    dialog->condition = {};
    dialog->ShowConditions();
  });
  dialog->SetPositiveBtn(Partner::BUTTON_MESSAGE_SEARCH, [dialog, found = std::move(found)] {
    // Reads condition when the button is pressed, so it holds the latest answers. The result is
    // captured by value, as it is told only from the callback given to Dismiss.
    const auto partners = Search(dialog->condition, DataAccess::GetMemoryMember());
    DialogManager::Instance()->Dismiss(false, true, [found, partners] { found(partners); });
  });
  dialogs->Show(dialog);
}

void QuestPartnerFilterDialog::Ask(Choices choices, int SearchCondition::* answer) {
  // Marks the present answer, so that the list opens with it chosen. The member pointer lets this
  // one method serve all six conditions.
  for (FilterChoice& choice : choices) choice.isChosen = choice.id == condition.*answer;
  Partner::StillListFilterConditionDialog::Open(
      "戻る", [choices] { return choices; },
      [self = Ref(this), answer](const FilterChoice& choice) {
        // Runs after Ask has returned, which is why the dialog and the member pointer are captured
        // by value.
        self->condition.*answer = choice.id;
        self->ShowConditions();
        DialogManager::Instance()->Dismiss(self.Get());
      });
}

void QuestPartnerFilterDialog::AskName(std::function<Choices(int row)> names, int SearchCondition::* answer) {
  const Choices rows = Numbered(StillListFilter::JAPANESE_SYLLABARY);
  Partner::StillListFilterConditionDialog::Open(
      "戻る", [rows] { return rows; },
      [self = Ref(this), names = std::move(names), answer](const FilterChoice& row) {
        // The names are gathered only now, for the chosen row: its third entry has the id 2 and
        // brings those whose search_id is 2. Ask then takes over, writes the answer and dismisses.
        self->Ask(names(row.id), answer);
      });
}

void QuestPartnerFilterDialog::ShowConditions() {
  const std::pair<Ref<Button>, int> all[] = {{btnAttr, condition.attr},     {btnRare, condition.rare},
                                             {btnActor, condition.actorID}, {btnPartner, condition.memberID},
                                             {btnState, condition.state},   {btnTitle, condition.ipID}};
  // Goes through all the buttons each time, so the same call serves the first display, a new
  // answer and the reset.
  for (const auto& [button, chosen] : all) {
    button->SetStyle(chosen > 0 ? "secondary" : "quiet");
    button->SetText(chosen > 0 ? "選択済み" : "未選択");
  }
}

}  // namespace Zeph::Quest
