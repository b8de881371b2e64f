#pragma once

#include <memory>

#include "ui/lists/scroll_list_product.h"

namespace engine {
class Button;
class Image;
}  // namespace engine

namespace Zeph::MenuScene {

/// A row of the menu. A tap tells its MenuProductData.
class MenuProduct : public ScrollListProduct {
 public:
  Ref<Button> BtnNextScene;
  Ref<Image> icon;

  void Wire(Wires& w) override;

 protected:
  void SetData(CellData& row) override;
  void Start() override;
};

}  // namespace Zeph::MenuScene
