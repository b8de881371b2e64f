#pragma once

#include <any>
#include <vector>

#include "quest/chara_story_data.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Image;
class Label;
class LayoutGroup;
}  // namespace engine

namespace Zeph {

class ScrollListController;

namespace Model {
class MemberFigure;
}

namespace Quest::Memory::Partner {

/// One partner, and how far his stories have been read.
namespace Detail {

class CanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "QuestPartnerStoryDetail";
  struct Args {
    CharaStoryData data{};
    int scroll_poz = 0;  // the shelf on which he stands
  };

  Ref<Model::MemberFigure> illust;
  Ref<Image> imgMoon, imgPlate;
  Ref<LayoutGroup> goName;
  Ref<Label> charaName, subName, flavor, cvName;
  std::vector<Ref<Node>> roads;  // by NovelType, from 1 on

  void Wire(Wires& w) override;

 protected:
  std::any PreSetArgs() override;
  void OnStart() override;

 private:
  Routine Come();
  void ShowPartner();
  void ShowRoad(Node& panel, const CharaStoryData::HaveChara& road);
  void OnClickStory(const CharaStoryData::HaveChara& road);

  Args sceneArgs;
};

}  // namespace Detail

/// The episodes of one of his routes, to be read again. No player reaches them in this edition: the details lead to
/// "CharDetailStory", which shows the same.
namespace Tale {

class CanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "QuestPartnerStoryTale";
  struct Args {
    CharaStoryData::HaveChara data{};
    /// Handed to the page before when the player goes back.
    std::any return_data{};
  };

  Ref<ScrollListController> scroller;

  void Wire(Wires& w) override;

 protected:
  std::any PreSetArgs() override;
  void OnStart() override;
};

}  // namespace Tale
}  // namespace Quest::Memory::Partner
}  // namespace Zeph
