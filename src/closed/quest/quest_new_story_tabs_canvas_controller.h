#pragma once

#include <vector>

#include "ui/system/base_content_page.h"

namespace engine {
class Button;
class Toggle;
}  // namespace engine

namespace Zeph {
class Badge;
class ScrollListController;
}  // namespace Zeph

namespace Zeph::Library {
class NewStoryTools;
}

namespace Zeph::Quest {

struct RelationTaleData;

namespace New {

enum class NewStoryTabType { PARTNER, RELATION };

/// The next stories: those of the player's cards, and those between partners. Nothing leads here: this edition has
/// none between partners.
class CanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "QuestNewStoryTabs";
  struct Args {
    NewStoryTabType tab = NewStoryTabType::PARTNER;
  };

  // By NewStoryTabType.
  std::vector<Ref<Toggle>> tabs;
  std::vector<Ref<Badge>> badges;
  std::vector<Ref<ScrollListController>> lists;

  /// For the partners' stories alone.
  Ref<Library::NewStoryTools> goTools;
  Ref<Node> centerText;
  /// To all stories of the tab.
  Ref<Button> btnAlreadyRead;
  Ref<Button> btnReward;

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;

 private:
  void BindButtons();
  void ShowTab(NewStoryTabType tab);
  int ShowPartners();
  int ShowRelations();
  void OnClickRelation(const RelationTaleData& tale);

  NewStoryTabType shown{};
};

}  // namespace New
}  // namespace Zeph::Quest
