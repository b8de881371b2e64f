#pragma once

#include "ui/system/base_content_page.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace Zeph::Quest {

class IncentiveView;
enum class IncentiveType;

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

  /// Without rewards of the kind it isn't there.
  void UpdateUI(IncentiveType type);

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

 private:
  void SetUp(IncentiveButton& button, IncentiveType type);
};

}  // namespace Zeph::Quest
