#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "data/partners/unit_list_filter.h"
#include "ui/dialogs/dialog_extension.h"

namespace engine {
class Toggle;
}

namespace Zeph {

class ListRow;
class ScrollListController;

namespace Partner {

/// Chooses the order and the conditions of a list of cards. The dialog works on a copy of the filter, which the
/// page takes over when it finds something.
class UnitListFilterSettingDialog : public DialogExtension {
 public:
  std::vector<Ref<Toggle>> btnOrder;  // by ORDER_TYPE; at most one is on
  /// On means descending.
  Ref<Toggle> btnOrderDirection;
  Ref<Button> btnConditionsTitle;
  std::vector<Ref<Toggle>> tglConditionsAttribute, tglConditionsRarity, tglConditionsSkill, tglConditionsMember;
  Ref<Node> goSkill;

  /// Not shown yet.
  static Ref<UnitListFilterSettingDialog> Create(const UnitListFilter& filter);
  const UnitListFilter& Filter() const { return filter; }
  /// The callback hears of each change that the player makes.
  void SetFilter(const UnitListFilter& next, Action changed = {});

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  /// A row of toggles, and where the filter keeps them.
  template <class Visit>
  void ForEachCondition(Visit visit);
  void HideSkills();
  void SetOrderDirection(UnitListFilter::ORDER_DIRECTION direction);
  /// The button looks different once a title is chosen.
  void SetTitleButton();
  void OpenTitleModal();
  void TellChange() const { Run(Action(filteredCallback)); }  // a copy: who hears it may set another filter

  UnitListFilter filter;
  Action filteredCallback;
};

/// Names a work on a row: by its logo or, where it has none, in words. 0 is no work.
void ShowWork(ListRow& row, int ipId, const std::string& name);

/// Tells that nothing passes a filter.
void OpenRefineAlertModal(const std::string& message);

/// The works whose partners a list shows, several at once.
class UnitListFilterTitleDialog : public DialogExtension {
 public:
  /// By the order_no of the works, as the filters keep them.
  using Titles = std::map<int, bool>;

  Ref<ScrollListController> titles;

  /// Shows the dialog at once, above the one that opens it, which is told each change.
  static void Open(Titles chosen, std::function<void(const Titles&)> changed);

  void Wire(Wires& w) override;

 private:
  void ShowTitles();

  Titles chosen;
  std::function<void(const Titles&)> callback;
};

}  // namespace Partner
}  // namespace Zeph
