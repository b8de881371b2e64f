#pragma once

#include <vector>

#include "ui/system/base_content_page.h"

namespace Zeph {

namespace Shop {
class Product;
}

/// For developers: what the stall would sell beside stories, to a player with stones and to one without.
class ShopSamplesPage : public BaseContentPage {
 public:
  static constexpr const char* PAGE = "ShopSamples";

  std::vector<Ref<Shop::Product>> products;

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;
};

}  // namespace Zeph
