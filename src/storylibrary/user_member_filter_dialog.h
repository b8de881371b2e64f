#pragma once

#include <functional>
#include <vector>

#include "data/partners/user_member_filter_model.h"
#include "storylibrary/still_filter_dialogs.h"

namespace Zeph::Filter {

/// The filter and the order of the page that lists new stories.
class UserMemberFilterDialog : public Partner::StillListPartnerFilterSettingDialog {
 public:
  using Found = std::function<void(const UserMemberFilterModel&)>;

  std::vector<Ref<Toggle>> btnSort;  // by SortType; at most one is on
  /// On means descending.
  Ref<Toggle> btnOrderBy;

  /// Shows the dialog at once. The callback only runs for a search that finds a card.
  static void Create(const UserMemberFilterModel& model, Found modalClosed);
  UserMemberFilterDialog();

  void Wire(Wires& w) override;

 protected:
  void Awake() override;
  void UpdateFilter() override;
  void TakeRow(const Names& names, REFINE_PARTNER_NAME row) override;
  void TakeWholeRow(const Names& names) override;

 private:
  void ShowModel(const UserMemberFilterModel& next);
  void OnSubmitButtonClick();

  std::optional<UserMemberFilterModel> model;
  Found modalClosed;
};

}  // namespace Zeph::Filter
