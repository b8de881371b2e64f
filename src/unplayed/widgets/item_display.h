#pragma once

#include "core/engine.h"
#include "data/item_data.h"
#include "engine/scene/component.h"

namespace engine {
class Image;
}

namespace Zeph {

/// The place of an item's icon. Whoever fills it knows by the category what belongs there.
class ItemDisplay : public Component {
 public:
  Ref<Image> itemImage;
  ItemData::Category itemCategory = ItemData::Category::None;

  void Wire(Wires& w) override;
};

}  // namespace Zeph
