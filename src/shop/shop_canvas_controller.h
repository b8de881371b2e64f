#pragma once

#include <optional>
#include <string>

#include "ui/system/base_content_page.h"

namespace engine {
class Toggle;
}

namespace Zeph {

class ScrollListController;

namespace Shop {

class ShopKeeper;

/// The tab and the entry with which the shop opens.
struct ShopArgs {
  static constexpr int MAIN = 1, PARTNER = 2;

  int shopType = MAIN;
  /// The entry to show: a main partner's order_no, or a place among the seasons.
  int orderNum = 1;
  std::string backScene{};
};

/// The postman's stall: lists the partners with a main story, and the partners' seasonal stories with their
/// prologues.
class ShopCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "Shop";
  using Args = std::optional<ShopArgs>;

  Ref<ShopKeeper> keeper;
  Ref<Toggle> mainToggle, partnerToggle;
  Ref<Node> notice;  // on which the main stories stand
  Ref<ScrollListController> mainStories, partnerStories;

  ShopArgs shopArgs;

  void Wire(Wires& w) override;

 protected:
  std::string GetBGName() const override { return "shop_bg_001"; }
  void OnStart() override;
  void OnFadeComplete() override;

 private:
  void ShowMainStories();
  void ShowPartnerStories();
  void StartNovelHistory(int stageId);
};

}  // namespace Shop
}  // namespace Zeph
