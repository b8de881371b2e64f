#pragma once

#include "closed/shop/shop_question.h"

namespace engine {
class Label;
}

namespace Zeph {

class DialogPaper;

namespace Shop {

struct ShopItemData;

/// Asks whether to buy an item for so many stones.
class ShopCheckBuyItemModalController : public ShopQuestion {
 public:
  Ref<Label> txtCheckBuyItem;

  void Initialize(const ShopItemData& item, Action ok, Action cancel);

  void Wire(Wires& w) override;

 private:
  Ref<DialogPaper> paper;
};

}  // namespace Shop
}  // namespace Zeph
