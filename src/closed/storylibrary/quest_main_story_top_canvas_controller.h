#pragma once

#include <vector>

#include "quest/data_access.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Button;
class Label;
class Pager;
}  // namespace engine

namespace Zeph {
class PageIndicator;
}

namespace Zeph::Quest::Memory {

/// The partners side by side; during the tutorial one of them leads to his chapters. No page opens it: the library
/// uses "QuestCharaSelect".
class TopCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "QuestMainStoryTop";

  Ref<Pager> snap;
  Ref<PageIndicator> pagerGroup;
  Ref<Button> next, prev, btnSelect;
  Ref<Label> charaName;

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;

 private:
  void Add(const CharaSelectData& partner);
  void OnPageChanged(int page);

  std::vector<CharaSelectData> dataList;
};

}  // namespace Zeph::Quest::Memory
