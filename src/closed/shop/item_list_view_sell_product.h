#pragma once

#include <functional>
#include <string>

#include "core/engine.h"
#include "engine/pictures/sprite.h"
#include "engine/scene/component.h"

namespace engine {
class Button;
class Image;
class Label;
}  // namespace engine

namespace Zeph {

class RowPicture;

namespace ItemListView {

/// An item for sale, alone or together with stones.
struct ItemListViewSellProductData {
  using Action = std::function<void(const ItemListViewSellProductData&)>;
  enum Status { GREY = 1, ITEM = 2, STONE = 4 };

  int itemId = 0, item_category = 0;
  std::string itemName{}, detail{}, num{};
  /// A word drawn as a picture, beside the name.
  SpriteRef imageText{};
  Action btnAction{};
  /// Which button there is, and whether it looks switched off.
  int btnStatus = 0;
};

/// The row of such an item, which a list reuses. No list of this edition has it.
class ItemListViewSellProduct : public Component {
 public:
  Ref<RowPicture> icon;
  Ref<Image> imageText;
  Ref<Label> itemName, detail, num;
  /// At most one of the two is shown.
  Ref<Button> buttonItem, buttonStone;

  void SetData(const ItemListViewSellProductData& next);

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  ItemListViewSellProductData data;
};

}  // namespace ItemListView
}  // namespace Zeph
