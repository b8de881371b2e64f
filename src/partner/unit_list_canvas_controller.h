#pragma once

#include "data/partners/unit_list_filter.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Zeph {

class UnitIconList;

namespace Partner {

class UnitListFilterSettingDialog;

/// All cards that the player has. Order and filter are kept as long as the game runs.
class UnitListCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "UnitList";

  /// How far the list is scrolled. The page "CharDetail" hands it back.
  struct Args {
    float scrollPosition = 0;
  };

  Ref<Button> btnFilter, btnLimit;
  Ref<Label> txtMemberNum;
  Ref<UnitIconList> unitIconList;

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;

 private:
  using Cards = UnitListFilter::Cards;

  void SetupThumbnailList(const Cards& shown, float scrollPosition);
  void ChangeScene(const Row<User_Member>& card);
  void OpenFilterModal();
  void Search(UnitListFilterSettingDialog& dialog);
  void FuncLimit();

  Cards selfUserMembers;
};

}  // namespace Partner
}  // namespace Zeph
