#pragma once

#include <optional>
#include <string>

#include "quest/incentive_table.h"
#include "ui/system/base_content_page.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace Zeph::Quest {

class IncentiveView;

/// The way to one kind of rewards: which one comes next, and how far it is.
class IncentiveButton : public Component {
 public:
  Ref<IncentiveView> reward;
  /// Gone when there is nothing left to get.
  Ref<Node> textGroupCond;
  Ref<Label> txtCount, nextIncentive, alreadyGetText;
  Ref<Image> bar;
  /// What is counted: 人 or 話.
  std::string unit;

  /// Shows the next reward, or the last one when all were received. Without either it isn't there.
  void UpdateUI(const std::optional<Incentive>& next, const std::optional<Incentive>& last,
                const DataAccess::IncentiveCount& count);

  void Wire(Wires& w) override;
};

/// Rewards for the partners whom the player has met, and for their stories that he has read.
class IncentiveTopCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "QuestIncentiveTop";

  Ref<IncentiveButton> bPartner, bStory;
  Ref<Node> txtEmpty;

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;
};

}  // namespace Zeph::Quest
