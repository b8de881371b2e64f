#pragma once

#include <vector>

#include "quest/incentive_table.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Zeph {
class ScrollListController;
}

namespace Zeph::Quest {

/// The rewards of one kind: those that are still ahead, or those that the player has.
class IncentiveListCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "QuestIncentiveList";
  struct Args {
    IncentiveType type = IncentiveType::PARTNER;
  };

  Ref<Label> count;
  /// To those that were received, and back. One of them is there.
  std::vector<Ref<Button>> btnReceive;
  Ref<ScrollListController> scroller;
  Ref<Node> txtEmpty;
  Ref<Label> message;

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;

 private:
  void ReloadList(bool isReceived);

  IncentiveType type{};
};

}  // namespace Zeph::Quest
