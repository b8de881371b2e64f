#pragma once

#include <optional>

#include "data/partners/user_member_filter_model.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Button;
class Toggle;
}  // namespace engine

namespace Zeph {

class ScrollListController;

namespace Library {

/// The player's cards that have a story to read.
class QuestNewStoryCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "QuestNewStory";
  /// Handed back by the story's page: the list stands where it was left.
  struct Args {
    Vec2 offset;
  };

  Ref<Button> btnFilter, btnReward;
  /// Choose between all cards and one for each partner.
  Ref<Toggle> btnAllDisplay, btnNotAllDisplay;
  Ref<ScrollListController> scrollController;
  Ref<Node> goTools, txtNoNewStory;

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;

 private:
  void ShowStories();

  /// Set once the new stories are known.
  std::optional<Filter::UserMemberFilterModel> model;
};

}  // namespace Library
}  // namespace Zeph
