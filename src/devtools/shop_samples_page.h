#pragma once

#include <vector>

#include "devtools/sample_rows_page.h"

namespace Zeph {

namespace Shop {
class Product;
class ShopAttributeTabComponent;
}  // namespace Shop

/// For developers: what the stall would sell beside stories, to a player with stones and to one without, and what
/// the player would get on his birthday. Tables that this edition doesn't have get a few rows.
class ShopSamplesPage : public SampleRowsPage {
 public:
  static constexpr const char* PAGE = "ShopSamples";

  std::vector<Ref<Shop::Product>> products;
  std::vector<Ref<Shop::ShopAttributeTabComponent>> tabs;

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;

 private:
  void AddItems();
  void AddQuestions();
  void AddBirthday();
  void AddSellRows();
  void ChooseTab(int attribute);
};

}  // namespace Zeph
