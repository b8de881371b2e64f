#pragma once

#include "core/engine.h"
#include "data/tables/items.h"
#include "engine/scene/component.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Zeph {

class RowPicture;

namespace Shop {

/// An offer, and the item that it sells.
struct ShopItemData {
  m_Shop mstShop;
  m_Item mstItem;
};

/// The row of an offer. It needs the layout shop/Offer.
class ShopItemDataView : public Component {
 public:
  Ref<Label> txtItemName, txtItemAbout, txtHavingItem;
  /// Both show the item.
  Ref<RowPicture> imgItemIcon, imgStoneIcon;
  /// The buy button, with the price on it.
  Ref<Button> btnBuy;

  void Initialize(const ShopItemData& data);

  void Wire(Wires& w) override;
};

}  // namespace Shop
}  // namespace Zeph
