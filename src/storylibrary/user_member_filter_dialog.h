#pragma once

#include <functional>
#include <vector>

#include "data/partners/user_member_filter_model.h"
#include "storylibrary/still_filter_dialogs.h"

namespace Zeph::Filter {

/// Whose new stories a page lists, and in which order.
class UserMemberFilterDialog : public Partner::StillListPartnerFilterSettingDialog {
 public:
  using Found = std::function<void(const UserMemberFilterModel&)>;

  std::vector<Ref<Toggle>> btnSort;  // by SortType; at most one is on
  /// On is downwards.
  Ref<Toggle> btnOrderBy;

  /// Shown at once. Who asks hears only of a search that finds somebody.
  static void Create(const UserMemberFilterModel& model, Found modalClosed);

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  void ShowModel(const UserMemberFilterModel& next);
  void OnSubmitButtonClick();

  std::optional<UserMemberFilterModel> model;
  Found modalClosed;
};

}  // namespace Zeph::Filter
