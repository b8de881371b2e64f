#pragma once

#include <string>

#include "ui/system/base_content_page.h"

namespace engine {
class Button;
}

namespace Zeph::Shop {

struct ShopItemData;

/// Sells items for premium stones, with a link to the legal notice.
class ShopBuyItemCanvasController : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "ShopBuyItem";

  /// Holds the rows.
  Ref<Node> scroller;
  /// Shown when nothing is for sale.
  Ref<Node> txtEmpty;
  Ref<Button> btnTermsOfService, btnSpecificCommercialTransaction, btnFundSettlementLaw;

  void Wire(Wires& w) override;

 protected:
  std::string GetBGName() const override { return "shop_bg_003"; }
  void OnStart() override;

 private:
  void Initialize();
  void OpenOnTap(Button& button, const char* url);
  static void OnBuy(const ShopItemData& offer);
  static void BuyItem(int shopId, int buyCount);
};

}  // namespace Zeph::Shop
