#pragma once

#include "engine/base/geometry.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Button;
}

namespace Zeph {

class ScrollListController;

namespace Library {

class NewStoryTools;

/// The player's cards that have a story to read.
class QuestNewStoryCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "QuestNewStory";
  /// Handed back by the story's page: the list stands where it was left.
  struct Args {
    Vec2 offset;
  };

  Ref<Button> btnReward;
  Ref<NewStoryTools> goTools;
  Ref<ScrollListController> scrollController;
  Ref<Node> txtNoNewStory;

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;

 private:
  void ShowStories();
};

}  // namespace Library
}  // namespace Zeph
