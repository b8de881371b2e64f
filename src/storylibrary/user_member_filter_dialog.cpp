/*
 * Lets the player choose conditions, sorting and direction for a list of members. Create opens the
 * dialog on a copy of the caller's model, and ShowModel spreads that copy over the widgets.
 * Sorting changes the copy at once, whereas the conditions live in the base class's filter until
 * OnSubmitButtonClick joins them to it. The caller hears of a change only through modalClosed,
 * after a search that finds somebody.
 */
#include "storylibrary/user_member_filter_dialog.h"

#include <utility>

#include "data/master_data_pack.h"
#include "data/packs.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/toggle.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph::Filter {
namespace {

const Kind<UserMemberFilterDialog> kind("UserMemberFilterDialog");

using KanaRow = StillListFilter::REFINE_PARTNER_NAME;
constexpr const char* wholeRow = "全て";

/// Whoever is a partner, also those who can't be met yet.
std::vector<Partner::FilterChoice> PartnersInRow(KanaRow row) {
  // The entry for the whole row always comes first, with id 0. TakeWholeRow relies on it: one
  // entry means an empty row, two mean a single person.
  std::vector<Partner::FilterChoice> names{{0, wholeRow}};
  for (const m_Asset_Chara& person : Master().m_asset_chara) {
    if (person.search_id != static_cast<int>(row)) continue;
    // Looks for one fitting card only, so a person with several cards is still listed once.
    const auto card = Master().m_member.Find(
        [&](const m_Member& each) { return each.chara_id == person.chara_id && each.member_category == 1; });
    if (card) names.push_back({person.chara_id, person.name});
  }
  return names;
}

std::vector<Partner::FilterChoice> ActorsInRow(KanaRow row) {
  std::vector<Partner::FilterChoice> names{{0, wholeRow}};
  for (const m_Asset_Cv& actor : Master().m_asset_cv) {
    if (actor.search_id == static_cast<int>(row)) names.push_back({actor.cv_id, actor.name});
  }
  return names;
}

}  // namespace

UserMemberFilterDialog::UserMemberFilterDialog() {
  // Set after the base constructor has run, so these lists are the ones that the dialog uses.
  partners.inRow = PartnersInRow;
  actors.inRow = ActorsInRow;
}

void UserMemberFilterDialog::Wire(Wires& w) {
  StillListPartnerFilterSettingDialog::Wire(w);
  w(btnSort, "btnSort")(btnOrderBy, "btnOrderBy");
}

void UserMemberFilterDialog::Awake() {
  StillListPartnerFilterSettingDialog::Awake();
  for (size_t i = 0; i < btnSort.size(); ++i) {
    OnSwitch(*btnSort[i], *this, [this, i](bool on) {
      // The button's place is the value of the sort type, so the layout must keep the order of the
      // enum. Switching off is ignored, as the button that goes on sets the new type.
      if (on) model->sortType = static_cast<SortType>(i);
    });
  }
  // The toggle's text names the direction to which a tap changes.
  OnSwitch(*btnOrderBy, *this, [this](bool on) {
    model->isOrderByDescending = on;
    btnOrderBy->SetText(on ? "昇順" : "降順");
  });
}

void UserMemberFilterDialog::Create(const UserMemberFilterModel& model, Found modalClosed) {
  DialogManager* dialogs = DialogManager::Instance();
  const auto dialog = dialogs->CreateCustomDialog<UserMemberFilterDialog>("library/UserMemberFilterDialog");
  if (!dialog) return;
  dialog->modalClosed = std::move(modalClosed);
  // Must precede the display and any tap, because the handlers from Awake write into the model
  // that is set here.
  dialog->ShowModel(model);
  dialog->SetPositiveBtn(Partner::BUTTON_MESSAGE_SEARCH, [dialog] { dialog->OnSubmitButtonClick(); });
  dialog->SetNegativeBtn(Partner::BUTTON_MESSAGE_RESET, [dialog] {
    // Reset changes only what the dialog shows; the caller's list stays as it is until a search.
    UserMemberFilterModel all = *dialog->model;
    all.Reset();
    dialog->ShowModel(all);
  });
  dialogs->Show(dialog);
}

void UserMemberFilterDialog::ShowModel(const UserMemberFilterModel& next) {
  // Stored before the switches are set, since their handlers write to the model.
  model = next;
  SetFilter(next.conditions);
  for (size_t i = 0; i < btnSort.size(); ++i) btnSort[i]->SetOn(next.sortType == static_cast<SortType>(i));
  btnOrderBy->SetOn(next.isOrderByDescending);
}

/// A title that is chosen alone is shown by its name.
void UserMemberFilterDialog::UpdateFilter() {
  StillListPartnerFilterSettingDialog::UpdateFilter();
  const auto isChosen = [this](const m_Asset_Ip& title) {
    const auto found = filter.conditionAssetIps.find(title.order_no);
    // A title missing from the map counts as not chosen, just like one stored as false.
    return found != filter.conditionAssetIps.end() && found->second;
  };
  const auto chosen = Master().m_asset_ip.Where(isChosen);
  // Runs after the base class has written its text and replaces it only for a single title; with
  // none or several the base's text stays.
  if (chosen.size() == 1) btnConditionsTitle->SetText(chosen.At(0)->name);
}

/// A row only opens its names here, and is taken over together with one of them.
void UserMemberFilterDialog::TakeRow(const Names& names, REFINE_PARTNER_NAME row) {
  // For a real row the filter stays untouched, so leaving the names without an answer keeps the
  // earlier condition. NONE has no names to wait for and is taken at once.
  if (row == REFINE_PARTNER_NAME::NONE) StillListPartnerFilterSettingDialog::TakeRow(names, row);
}

/// Who is alone in his row is shown by his name, and an empty row is no condition.
void UserMemberFilterDialog::TakeWholeRow(const Names& names) {
  const auto choices = names.inRow(filter.*names.row);  // the first one is the row itself
  // A row with only the entry for all becomes NONE. With one person there are two entries, and the
  // last one's id becomes the name. From three entries on, the row stands alone as the condition.
  if (choices.size() == 1) filter.*names.row = REFINE_PARTNER_NAME::NONE;
  if (choices.size() == 2) filter.*names.name = choices.back().id;
}

void UserMemberFilterDialog::OnSubmitButtonClick() {
  model->conditions = Filter();
  // Without a result the dialog stays open with its choices, and the caller isn't told.
  if (model->FilteredUserMembers().empty()) return CommonDialog::OkOnly("", "検索結果がありません");
  // Called before the dismissal, as both the callback and the model belong to this dialog.
  modalClosed(*model);
  DialogManager::Instance()->Dismiss();
}

}  // namespace Zeph::Filter
