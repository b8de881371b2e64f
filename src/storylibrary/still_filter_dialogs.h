#pragma once

#include <functional>
#include <string>
#include <vector>

#include "data/stills/still_list_filter.h"
#include "ui/dialogs/dialog_extension.h"

namespace engine {
class Toggle;
}

namespace Zeph {

class ScrollListController;

namespace Partner {

/// The button that opens a filter looks chosen while the filter leaves anything out.
void ShowFilterButton(Button& opener, const StillListFilter& filter);

/// The buttons of the dialogs that filter something.
inline constexpr const char *BUTTON_MESSAGE_SEARCH = "検索", *BUTTON_MESSAGE_RESET = "条件リセット";

/// One value that a filter's condition can have.
struct FilterChoice {
  int id = 0;
  std::string text;
  bool isChosen = false;
  int ipId = 0;  // of a work, which is shown by its logo
};

/// How far partners' stories can have been read.
std::vector<FilterChoice> PartnerStoryStates();

/// A column of choices. The caller decides what an answer does, and closes the dialog.
class StillListFilterConditionDialog : public DialogExtension {
 public:
  using Read = std::function<std::vector<FilterChoice>()>;
  using Answer = std::function<void(const FilterChoice&)>;

  Ref<ScrollListController> scrollController;

  /// Shown at once, above the dialog that asks, with the present choice in sight. The choices are read again after
  /// each answer.
  static void Open(const std::string& back, Read read, Answer answer);

  void Wire(Wires& w) override;

 private:
  void ShowChoices();
  void ScrollToChoice();

  Read readChoices;
  Answer answerWith;
};

/// The conditions of a filter. The dialog works on a copy of the filter, which the page takes over when the player
/// searches. The back key changes nothing.
class StillListFilterSettingDialog : public DialogExtension {
 public:
  Ref<Button> btnState;

  const StillListFilter& Filter() const { return filter; }
  void SetFilter(const StillListFilter& next);
  /// Sets the two buttons below: one searches, the other only resets what the dialog shows.
  void SetSearch(Action search);
  void OnClickBackKey() override;
  void Wire(Wires& w) override;

 protected:
  using REFINE_STATE = StillListFilter::REFINE_STATE;

  void Awake() override;
  virtual void UpdateFilter();
  virtual std::vector<FilterChoice> States() const;
  /// Lets the player choose one value, which changes the filter, and comes back to this dialog.
  void Ask(const std::vector<FilterChoice>& choices,
           std::function<void(StillListFilter&, const FilterChoice&)> change);
  static void ShowChoice(Button& button, const std::vector<FilterChoice>& choices);

  StillListFilter filter;

 private:
  void OpenConditionsStateModal();
};

/// The filter for stills of events, which have no further conditions.
class StillListEventFilterSettingDialog : public StillListFilterSettingDialog {
 public:
  /// Not shown yet; none when the layout is missing.
  static Ref<StillListEventFilterSettingDialog> Create(const StillListFilter& filter);
};

class StillListStoryFilterSettingDialog : public StillListFilterSettingDialog {
 public:
  Ref<Button> btnStory;

  static Ref<StillListStoryFilterSettingDialog> Create(const StillListFilter& filter);
  void Wire(Wires& w) override;

 protected:
  void Awake() override;
  void UpdateFilter() override;

 private:
  void OpenConditionsStoryModal();
  std::vector<FilterChoice> Stories() const;
};

/// The filter for partners' stills, or for their stories. Stories have other states than stills, and five rarities.
class StillListPartnerFilterSettingDialog : public StillListFilterSettingDialog {
 public:
  Ref<Button> btnConditionsTitle, btnPartner, btnActor;
  std::vector<Ref<Toggle>> tglConditionsAttribute, tglConditionsRarity;

  StillListPartnerFilterSettingDialog();
  static Ref<StillListPartnerFilterSettingDialog> Create(const StillListFilter& filter, bool isPartnerStory);
  void Wire(Wires& w) override;

 protected:
  void Awake() override;
  void UpdateFilter() override;
  std::vector<FilterChoice> States() const override;

  using REFINE_PARTNER_NAME = StillListFilter::REFINE_PARTNER_NAME;
  /// The two conditions that are a row of the kana table and perhaps a name in it.
  struct Names {
    REFINE_PARTNER_NAME StillListFilter::* row;
    int StillListFilter::* name;
    std::vector<FilterChoice> (*inRow)(REFINE_PARTNER_NAME row);
  };
  Names partners, actors;
  /// The player has tapped a row, whose names open now. It counts already, also without a name.
  virtual void TakeRow(const Names& names, REFINE_PARTNER_NAME row);
  /// Everybody in the chosen row of the kana table has been chosen: the row alone says so.
  virtual void TakeWholeRow(const Names&) {}

 private:
  void ShowNames(Button& button, const Names& names) const;
  void OpenRows(const Names& names);
  void OpenNames(const Names& names, REFINE_PARTNER_NAME row);
  void OpenTitleModal();

  bool isPartnerStory = false;
};

}  // namespace Partner
}  // namespace Zeph
