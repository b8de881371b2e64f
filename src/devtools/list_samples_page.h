#pragma once

#include <string>

#include "ui/lists/cell_view_ex.h"
#include "ui/lists/scroll_list_snap_controller.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Label;
class Pager;
}  // namespace engine

namespace Zeph {

class CustomSlider;
class PageIndicator;
class RowPicture;
class ScrollListControllerEx;

struct ListSampleData : CellDataEx {
  int number = 0;
  std::string title;
  /// Of the partner whose picture it shows.
  int card = 0;
  /// A letter has none.
  Action onClick;
};

class ListSampleRow : public BaseQuestListProduct<ListSampleData> {
 public:
  Ref<RowPicture> thumb;

  void Wire(Wires& w) override;

 protected:
  void UpdateUI(ListSampleData* row) override;
  void OnClick(ListSampleData& row) override { Run(row.onClick); }
};

/// A face in the list that rests on one of them.
class PortraitView : public ScrollListSnapView<ListSampleData> {
 public:
  Ref<RowPicture> thumb;

  void Wire(Wires& w) override;

 protected:
  void UpdateUI(ListSampleData* row) override;
};

/// For developers: a long list, and above it pages with what one writes in, chooses from or moves. The list's first
/// rows open the modals that the dialog samples don't have.
class ListSamplesPage : public BaseContentPage {
 public:
  using People = ScrollListSnapController<ListSampleData>;

  Ref<Pager> pager;
  Ref<PageIndicator> dots;
  Ref<CustomSlider> lamp;
  Ref<People> people;
  Ref<Label> told;
  Ref<ScrollListControllerEx> scroller;

  void Wire(Wires& w) override;

 protected:
  std::string GetPageName() const override { return "ListSamples"; }
  std::string GetPageTitle() const override { return "リスト見本"; }
  void OnStart() override;

 private:
  void FillPages();
  void FillList();
};

}  // namespace Zeph
