/*
 * Lets the player put together a StillListFilter. A settings dialog works on its own copy:
 * SetFilter stores it, UpdateFilter draws it on the buttons, and a button opens a list of choices
 * whose answer changes the copy and draws it again. Partners and voice actors are chosen in two
 * steps, first a row of the kana table and then a name in it. The search action comes from the
 * caller through SetSearch, and ShowFilterButton marks the button that leads here when a condition
 * is set.
 */
#include "storylibrary/still_filter_dialogs.h"

#include <algorithm>
#include <utility>

#include "core/util_string.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member.h"
#include "data/user_data_pack.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/toggle.h"
#include "partner/unit_list_filter_dialogs.h"
#include "storylibrary/still_records.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/input/ui_click_extension.h"
#include "ui/lists/scroll_list_controller.h"

namespace Zeph::Partner {
namespace {

const Kind<StillListFilterConditionDialog> conditionKind("StillListFilterConditionDialog");
const Kind<StillListEventFilterSettingDialog> eventKind("StillListEventFilterSettingDialog");
const Kind<StillListStoryFilterSettingDialog> storyKind("StillListStoryFilterSettingDialog");
const Kind<StillListPartnerFilterSettingDialog> partnerKind("StillListPartnerFilterSettingDialog");

constexpr const char *BUTTON_MESSAGE_ALL = "すべて", *BUTTON_MESSAGE_SELECTED = "選択済み",
                     *BUTTON_MESSAGE_ACQUIRED = "取得済み", *BUTTON_MESSAGE_UNACQUIRED = "未取得",
                     *BUTTON_MESSAGE_MET = "出会い済み", *BUTTON_MESSAGE_NOT_MET = "まだ出会ってない",
                     *BUTTON_MESSAGE_COMPLETED_STORY = "ストーリーコンプ済み",
                     *BUTTON_MESSAGE_NOT_COMPLETED_STORY = "ストーリー未コンプ";
constexpr const char* MESSAGE_STORY_CONTENT_TEXT = "{0} 編";
constexpr auto& rowNames = StillListFilter::JAPANESE_SYLLABARY;

void CloseDialog() { DialogManager::Instance()->Dismiss(); }

// Marks by id and clears earlier marks. An id that isn't in the list leaves nothing marked, which
// ShowChoice treats like the first choice.
std::vector<FilterChoice> Choose(std::vector<FilterChoice> choices, int chosen) {
  for (FilterChoice& choice : choices) choice.isChosen = choice.id == chosen;
  return choices;
}

std::vector<FilterChoice> GetAssetCvList(StillListFilter::REFINE_ACTOR_NAME row) {
  auto actors = Master().m_asset_cv.Copy();
  // The sort is stable, so actors with the same order_no keep the order of the table.
  std::ranges::stable_sort(actors, {}, &m_Asset_Cv::order_no);
  // Id 0 stands for no particular name; ShowNames and TakeRow rely on that.
  std::vector<FilterChoice> names{{0, BUTTON_MESSAGE_ALL}};
  for (const m_Asset_Cv& actor : actors) {
    if (actor.search_id == static_cast<int>(row)) names.push_back({actor.cv_id, actor.name});
  }
  return names;
}

/// The partners of a row of the kana table who have been released by now.
std::vector<FilterChoice> GetAssetCharaList(StillListFilter::REFINE_PARTNER_NAME row) {
  auto people = Master().m_asset_chara.Copy();
  // Sorted by reading first; order_no decides only between people with the same reading.
  std::ranges::stable_sort(people, {},
                           [](const m_Asset_Chara& person) { return std::pair(person.kana, person.order_no); });
  std::vector<FilterChoice> names{{0, BUTTON_MESSAGE_ALL}};
  for (const m_Asset_Chara& person : people) {
    // One open card of category 1 is enough for a person to be listed, and further cards don't
    // list the person twice.
    const bool isOpen = std::ranges::any_of(Model::Member::GetOpenMemberDict(), [&](const auto& card) {
      return card.second->member_category == 1 && card.second->chara_id == person.chara_id;
    });
    if (isOpen && person.search_id == static_cast<int>(row)) names.push_back({person.chara_id, person.name});
  }
  return names;
}

// A title that was switched off may stay in the map with false, so the values count and not
// whether the map is empty.
bool HasTitle(const StillListFilter& filter) {
  return std::ranges::any_of(filter.conditionAssetIps, [](const auto& title) { return title.second; });
}

}  // namespace

std::vector<FilterChoice> PartnerStoryStates() {
  using State = StillListFilter::REFINE_STATE;
  // The ids are the enum's own values, so the chosen id can be cast straight back. NONE has to
  // stay first, since ShowChoice takes the first choice to mean no condition.
  return {{static_cast<int>(State::NONE), BUTTON_MESSAGE_ALL},
          {static_cast<int>(State::Met), BUTTON_MESSAGE_MET},
          {static_cast<int>(State::NotMet), BUTTON_MESSAGE_NOT_MET},
          {static_cast<int>(State::CompletedStory), BUTTON_MESSAGE_COMPLETED_STORY},
          {static_cast<int>(State::NotCompletedStory), BUTTON_MESSAGE_NOT_COMPLETED_STORY}};
}

void ShowFilterButton(Button& opener, const StillListFilter& filter) {
  const auto hasAny = [](const auto& switches) { return std::ranges::find(switches, true) != switches.end(); };
  // charaId and cvId aren't tested here: the dialogs below store a name only together with its
  // row, so the row conditions cover them.
  const bool isOn = hasAny(filter.conditionsAttribute) || hasAny(filter.conditionsRarity) || HasTitle(filter) ||
                    filter.mainMemberId != 0 || filter.refineState != StillListFilter::REFINE_STATE::NONE ||
                    filter.partnerNameId != StillListFilter::REFINE_PARTNER_NAME::NONE ||
                    filter.actorNameId != StillListFilter::REFINE_ACTOR_NAME::NONE;
  opener.SetStyle(isOn ? "secondary-on" : "secondary");
}

// ---------------------------------------------------------------- one of several

void StillListFilterConditionDialog::Wire(Wires& w) {
  DialogExtension::Wire(w);
  w(scrollController, "scrollController");
}

// Takes a function instead of a list so that the choices can be read afresh after an answer. Both
// functions must be stored before ShowChoices, which calls the first one at once.
void StillListFilterConditionDialog::Open(const std::string& back, Read read, Answer answer) {
  DialogManager* dialogs = DialogManager::Instance();
  const auto dialog = dialogs->CreateCustomDialog<StillListFilterConditionDialog>("gallery/ConditionDialog");
  if (!dialog) return;
  dialog->readChoices = std::move(read);
  dialog->answerWith = std::move(answer);
  dialog->SetNegativeBtn(back, CloseDialog);
  dialog->ShowChoices();
  dialog->ScrollToChoice();
  dialogs->Show(dialog);
}

void StillListFilterConditionDialog::ShowChoices() {
  const auto draw = [](ListRow& row, const FilterChoice& choice) {
    row.Part<Button>().SetStyle(choice.isChosen ? "option-chosen" : "option");
    ShowWork(row, choice.ipId, choice.text);
  };
  scrollController->ReplaceDataList(readChoices(), draw).OnTap(*this, [this](const FilterChoice& choice) {
    // Drops taps that come while the dialog can't take them, such as a second tap during closing.
    if (!CanTap) return;
    answerWith(choice);
    // Reads the choices again after the answer was stored. In the list of rows this moves the mark
    // to the tapped row, which TakeRow has put into the filter by then.
    ShowChoices();
  });
}

void StillListFilterConditionDialog::ScrollToChoice() {
  const auto choices = readChoices();
  const auto chosen = std::ranges::find(choices, true, &FilterChoice::isChosen);
  // Two others above it tell that the list doesn't begin here.
  const auto place = static_cast<int>(chosen - choices.begin());
  // A choice at place 5 jumps to 3. With nothing marked the list stays where it is.
  if (chosen != choices.end()) scrollController->scroller->JumpToDataIndex(place - 2);
}

// ---------------------------------------------------------------- what all filters have

void StillListFilterSettingDialog::Wire(Wires& w) {
  DialogExtension::Wire(w);
  // A layout may do without this button, which is why Awake and UpdateFilter test it before use.
  w.Optional(btnState, "btnState");
}

void StillListFilterSettingDialog::Awake() {
  DialogExtension::Awake();
  if (btnState) OnTap(*btnState, *this, [this] { OpenConditionsStateModal(); });
}

void StillListFilterSettingDialog::OpenConditionsStateModal() {
  Ask(States(), [](StillListFilter& changed, const FilterChoice& state) {
    changed.refineState = static_cast<REFINE_STATE>(state.id);
  });
}

// Leaves without running the search action, so changes made here aren't handed on.
void StillListFilterSettingDialog::OnClickBackKey() { CloseDialog(); }

void StillListFilterSettingDialog::SetFilter(const StillListFilter& next) {
  filter = next;
  UpdateFilter();
}

// The search action receives no filter; the caller has to take it from the dialog. The reset
// handler only puts a fresh filter into this dialog and redraws it, and neither searches nor
// closes by itself.
void StillListFilterSettingDialog::SetSearch(Action search) {
  SetPositiveBtn(BUTTON_MESSAGE_SEARCH, std::move(search));
  SetNegativeBtn(BUTTON_MESSAGE_RESET, [self = Ref(this)] {
    StillListFilter all;
    all.Set();
    self->SetFilter(all);
  });
}

void StillListFilterSettingDialog::UpdateFilter() {
  if (btnState) ShowChoice(*btnState, States());
}

std::vector<FilterChoice> StillListFilterSettingDialog::States() const {
  // NONE comes first for ShowChoice, and the ids are enum values that OpenConditionsStateModal
  // casts back.
  return Choose({{static_cast<int>(REFINE_STATE::NONE), BUTTON_MESSAGE_ALL},
                 {static_cast<int>(REFINE_STATE::ACQUIRED), BUTTON_MESSAGE_ACQUIRED},
                 {static_cast<int>(REFINE_STATE::UNACQUIRED), BUTTON_MESSAGE_UNACQUIRED}},
                static_cast<int>(filter.refineState));
}

// Opens a list for one condition. The change function gets the dialog's filter at the time of the
// answer, not a copy from the time of opening, so it must touch only the fields it is meant for.
void StillListFilterSettingDialog::Ask(const std::vector<FilterChoice>& choices,
                                       std::function<void(StillListFilter&, const FilterChoice&)> change) {
  // SLEEP has to pass, because OpenNames arrives here from the list of rows while that still lies
  // above this dialog.
  if (!CanTap && CurrentStatus != SLEEP) return;  // the dialog is opening or closing
  const auto answer = [self = Ref(this), change = std::move(change)](const FilterChoice& choice) {
    change(self->filter, choice);
    self->UpdateFilter();
    DialogManager::Instance()->Dismiss(self.Get());
  };
  // The list is captured by value, so its marks stay as they were at opening, unlike those in
  // OpenRows.
  StillListFilterConditionDialog::Open("戻る", [choices] { return choices; }, answer);
}

/// Shows the present choice on its button. The first choice means no condition.
void StillListFilterSettingDialog::ShowChoice(Button& button, const std::vector<FilterChoice>& choices) {
  const auto found = std::ranges::find(choices, true, &FilterChoice::isChosen);
  // The list must not be empty, since front() is read when nothing is set. With the third of five
  // choices marked, the button shows its text; with the first or none marked, it shows the first
  // text in the quiet style.
  const bool isSet = found != choices.end() && found != choices.begin();
  button.SetStyle(isSet ? "secondary" : "quiet");
  button.SetText(isSet ? found->text : choices.front().text);
}

// ---------------------------------------------------------------- events and stories

Ref<StillListEventFilterSettingDialog> StillListEventFilterSettingDialog::Create(const StillListFilter& filter) {
  const auto dialog =
      DialogManager::Instance()->CreateCustomDialog<StillListEventFilterSettingDialog>("gallery/EventFilterDialog");
  // Draws the buttons for the first time, so the dialog is ready before the caller shows it.
  if (dialog) dialog->SetFilter(filter);
  return dialog;
}

void StillListStoryFilterSettingDialog::Wire(Wires& w) {
  StillListFilterSettingDialog::Wire(w);
  w(btnStory, "btnStory");
}

Ref<StillListStoryFilterSettingDialog> StillListStoryFilterSettingDialog::Create(const StillListFilter& filter) {
  const auto dialog =
      DialogManager::Instance()->CreateCustomDialog<StillListStoryFilterSettingDialog>("gallery/StoryFilterDialog");
  if (dialog) dialog->SetFilter(filter);
  return dialog;
}

void StillListStoryFilterSettingDialog::Awake() {
  StillListFilterSettingDialog::Awake();
  OnTap(*btnStory, *this, [this] { OpenConditionsStoryModal(); });
}

void StillListStoryFilterSettingDialog::OpenConditionsStoryModal() {
  // Id and text are stored together, so the filter carries a name that fits its story. The first
  // choice stores 0 and its own text.
  Ask(Stories(), [](StillListFilter& changed, const FilterChoice& story) {
    changed.mainMemberId = story.id;
    changed.storyName = story.text;
  });
}

void StillListStoryFilterSettingDialog::UpdateFilter() {
  StillListFilterSettingDialog::UpdateFilter();
  ShowChoice(*btnStory, Stories());
}

std::vector<FilterChoice> StillListStoryFilterSettingDialog::Stories() const {
  auto partners = Master().m_main_member.Copy();
  std::ranges::stable_sort(partners, {}, &m_Main_Member::order_no);
  // Two fixed entries stand before the sorted partners: no condition, and the prologues, which
  // have an id of their own.
  std::vector<FilterChoice> stories{{0, BUTTON_MESSAGE_ALL}, {TUTORIAL_MEMBER_ID, TEXT_NAME_TUTORIAL}};
  for (const m_Main_Member& partner : partners) {
    // A partner named "A" is listed as "A 編".
    stories.push_back({partner.main_member_id, UtilString::Format(MESSAGE_STORY_CONTENT_TEXT, partner.name)});
  }
  return Choose(std::move(stories), filter.mainMemberId);
}

// ---------------------------------------------------------------- partners

StillListPartnerFilterSettingDialog::StillListPartnerFilterSettingDialog()
    : partners{&StillListFilter::partnerNameId, &StillListFilter::charaId, GetAssetCharaList},
      actors{&StillListFilter::actorNameId, &StillListFilter::cvId, GetAssetCvList} {}

void StillListPartnerFilterSettingDialog::Wire(Wires& w) {
  StillListFilterSettingDialog::Wire(w);
  w(btnConditionsTitle, "btnConditionsTitle")(btnPartner, "btnPartner")(btnActor, "btnActor");
  w(tglConditionsAttribute, "tglConditionsAttribute")(tglConditionsRarity, "tglConditionsRarity");
}

Ref<StillListPartnerFilterSettingDialog> StillListPartnerFilterSettingDialog::Create(const StillListFilter& filter,
                                                                                     bool isPartnerStory) {
  const auto dialog = DialogManager::Instance()->CreateCustomDialog<StillListPartnerFilterSettingDialog>(
      "gallery/PartnerFilterDialog");
  if (!dialog) return nullptr;
  // Must be set before SetFilter, which draws the state button, as States chooses its list by this
  // flag.
  dialog->isPartnerStory = isPartnerStory;
  // The last rarity can't be picked for partner stories; its toggle is hidden, though its place in
  // the filter remains.
  dialog->tglConditionsRarity.back()->node->SetActive(!isPartnerStory);
  dialog->SetFilter(filter);
  return dialog;
}

void StillListPartnerFilterSettingDialog::Awake() {
  StillListFilterSettingDialog::Awake();
  OnTap(*btnConditionsTitle, *this, [this] { OpenTitleModal(); });
  OnTap(*btnPartner, *this, [this] { OpenRows(partners); });
  OnTap(*btnActor, *this, [this] { OpenRows(actors); });
  // Toggles and conditions belong together by index. A layout with more toggles than there are
  // conditions would make at() throw.
  for (size_t i = 0; i < tglConditionsAttribute.size(); ++i) {
    OnSwitch(*tglConditionsAttribute[i], *this, [this, i](bool on) { filter.conditionsAttribute.at(i) = on; });
  }
  for (size_t i = 0; i < tglConditionsRarity.size(); ++i) {
    OnSwitch(*tglConditionsRarity[i], *this, [this, i](bool on) { filter.conditionsRarity.at(i) = on; });
  }
}

void StillListPartnerFilterSettingDialog::UpdateFilter() {
  StillListFilterSettingDialog::UpdateFilter();
  const bool hasTitle = HasTitle(filter);
  // Several titles can be chosen at once, so the button only tells whether there is a choice.
  // Exactly one of the two entries is marked.
  ShowChoice(*btnConditionsTitle, {{0, BUTTON_MESSAGE_ALL, !hasTitle}, {1, BUTTON_MESSAGE_SELECTED, hasTitle}});
  ShowNames(*btnPartner, partners);
  ShowNames(*btnActor, actors);
  // The handlers bound in Awake write into the filter when a toggle switches. Reading from a copy
  // keeps such writes from changing what is still to be shown.
  const StillListFilter shown = filter;
  for (size_t i = 0; i < tglConditionsAttribute.size(); ++i) {
    tglConditionsAttribute[i]->SetOn(shown.conditionsAttribute.at(i));
  }
  for (size_t i = 0; i < tglConditionsRarity.size(); ++i) {
    tglConditionsRarity[i]->SetOn(shown.conditionsRarity.at(i));
  }
}

std::vector<FilterChoice> StillListPartnerFilterSettingDialog::States() const {
  // Stills are filtered by whether they were acquired, partner stories by meeting and completion,
  // so the ids in refineState come from different lists.
  if (!isPartnerStory) return StillListFilterSettingDialog::States();
  return Choose(PartnerStoryStates(), static_cast<int>(filter.refineState));
}

/// Shows the chosen name, or else the chosen row of the kana table.
void StillListPartnerFilterSettingDialog::ShowNames(Button& button, const Names& names) const {
  // Names holds pointers to members of the filter, which lets the same code serve partners and
  // actors. The member access binds first: this reads filter.*(names.row).
  const REFINE_PARTNER_NAME row = filter.*names.row;
  const int name = filter.*names.name;
  if (name != 0) return ShowChoice(button, Choose(names.inRow(row), name));
  const auto at = static_cast<size_t>(row);
  // With row 3 and no name, the second entry is marked and the button shows rowNames[3]. Row 0
  // marks the first entry, which means no condition.
  ShowChoice(button, {{0, BUTTON_MESSAGE_ALL, at == 0}, {1, rowNames.at(at), at != 0}});
}

void StillListPartnerFilterSettingDialog::OpenRows(const Names& names) {
  if (!CanTap) return;
  // Reads the filter anew on every call, so the mark follows a row that was just taken.
  const auto read = [self = Ref(this), names] {
    std::vector<FilterChoice> rows;
    // The id of a row is its index in rowNames, and the same number is cast to the enum in the
    // answer below.
    for (size_t i = 0; i < rowNames.size(); ++i) rows.push_back({static_cast<int>(i), rowNames[i]});
    return Choose(std::move(rows), static_cast<int>(self->filter.*names.row));
  };
  StillListFilterConditionDialog::Open("戻る", read, [self = Ref(this), names](const FilterChoice& row) {
    const auto chosen = static_cast<REFINE_PARTNER_NAME>(row.id);
    // The row is stored before the names open, so it remains chosen when the player goes back
    // without picking a name. Row 0 has no names to offer and closes the list instead.
    self->TakeRow(names, chosen);
    row.id == 0 ? CloseDialog() : self->OpenNames(names, chosen);
  });
}

void StillListPartnerFilterSettingDialog::TakeRow(const Names& names, REFINE_PARTNER_NAME row) {
  // Has to compare before the row is overwritten. Going from row 2 with name 15 to row 4 clears
  // the name to 0, while tapping row 2 again keeps 15.
  if (filter.*names.row != row) filter.*names.name = 0;  // the name belongs to the former row
  filter.*names.row = row;
  UpdateFilter();
}

void StillListPartnerFilterSettingDialog::OpenNames(const Names& names, REFINE_PARTNER_NAME row) {
  // No choice has this id, so nothing is marked when the filter stands on another row. 0 wouldn't
  // do, as it would mark the entry for the whole row.
  constexpr int nobody = -1;
  Ask(Choose(names.inRow(row), filter.*names.row == row ? filter.*names.name : nobody),
      [self = Ref(this), names, row](StillListFilter& changed, const FilterChoice& name) {
        // Row and name are written together, so a stored name belongs to the stored row.
        changed.*names.row = row;
        changed.*names.name = name.id;
        if (name.id == 0) self->TakeWholeRow(names);
      });
}

void StillListPartnerFilterSettingDialog::OpenTitleModal() {
  if (!CanTap) return;
  // The dialog starts from the present titles, and its answer replaces the whole set at once. The
  // filter is then drawn again to bring the title button up to date.
  UnitListFilterTitleDialog::Open(filter.conditionAssetIps, [self = Ref(this)](const auto& chosen) {
    self->filter.conditionAssetIps = chosen;
    self->UpdateFilter();
  });
}

}  // namespace Zeph::Partner
