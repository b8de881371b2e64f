#pragma once

#include "closed/storylibrary/relation_data.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Label;
}

namespace Zeph {
class ScrollListController;
}

namespace Zeph::Quest::Relation {

/// The episodes of a story between partners: those that were read, the next one, and those that wait.
class DetailCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "QuestRelationStoryDetail";
  /// Only the id and the title in it are used.
  using Args = RelationData;

  Ref<ScrollListController> scroller;
  Ref<Node> keys, txtEmpty;
  Ref<Label> keyCount;

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;

 private:
  void ShowEpisodes();
  void OnClick(const RelationTaleData& episode);
  void Read(const RelationTaleData& episode);
  void ReadAgain(const RelationTaleData& episode);
};

}  // namespace Zeph::Quest::Relation
