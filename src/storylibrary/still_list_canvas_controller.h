/*
 * Declares the page that lists the stills of one category, with its filter and its slider.
 */
#pragma once

#include <string>

#include "storylibrary/still_records.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Zeph::Partner {

class StillGroupSliderComponent;
class StillListFilterSettingDialog;

/// The stills of one part of the album, with those that haven't been found yet.
class StillListCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "StillList";
  using Args = StillListSceneArgs;

  Ref<Button> btnFilter;
  Ref<Label> txtStillCount, txtTitle;
  Ref<StillGroupSliderComponent> slider;
  Ref<Node> txtEmpty;

  void Wire(Wires& w) override;

 protected:
  std::string GetBGName() const override { return "partner_bg_003"; }
  void OnLoadComplete() override;
  void OnStart() override;

 private:
  // The page counts from 0.
  void SetUpStill(std::vector<StillData> stills, int page = 0);
  void OnClickList(const StillData& still);
  void OpenFilterModal();
  void Search(StillListFilterSettingDialog& dialog);

  // As the page was opened. Its filter and page number serve only the first display; category and
  // debug flag hold throughout.
  StillListSceneArgs sceneArgs;
  // The filter behind the stills on show, not what an open dialog has chosen so far.
  StillListFilter filter;
};

}  // namespace Zeph::Partner
