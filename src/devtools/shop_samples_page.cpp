#include "devtools/shop_samples_page.h"

#include "devtools/shop_menu.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"

namespace Zeph {
namespace {

const Kind<ShopSamplesPage> kind("ShopSamplesPage");

void Open(Shop::Menu menu) { menu == Shop::Menu::EXTENSION ? Shop::OpenUseItemModal() : Shop::ShortageStone(); }

}  // namespace

void ShopSamplesPage::Wire(Wires& w) { w(products, "products"); }

void ShopSamplesPage::OnStart() {
  for (const auto& product : products) product->ObservableClick().Subscribe(*this, Open);
}

}  // namespace Zeph
