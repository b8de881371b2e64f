#include "menu/menu_product.h"

#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "menu/menu_button_data.h"
#include "ui/input/ui_click_extension.h"
#include "ui/input/ui_click_snatcher.h"

namespace Zeph::MenuScene {
namespace {

const Kind<MenuProduct> kind("MenuProduct");

}  // namespace

void MenuProduct::Wire(Wires& w) {
  BtnNextScene = node->Get<Button>();
  w(icon, "icon");
}

void MenuProduct::SetData(CellData& row) {
  const auto* shown = row.ConvertTo<MenuProductData>();
  if (!shown) return;
  BtnNextScene->SetText(shown->buttonName);
  icon->node->SetActive(shown->isShowIcon);
  if (shown->iconSprite) icon->SetSprite(shown->iconSprite);
  UIClickExtension::BindTo(*BtnNextScene).isPlaySe = shown->isPlaySe;
}

void MenuProduct::Start() {
  UIClickExtension::OnBindClickAsObservable(*BtnNextScene).Subscribe(*this, [this] {
    const auto held = cellView->data;  // the page may draw other rows at once
    if (auto* row = held ? held->ConvertTo<MenuProductData>() : nullptr) {
      row->ClickEevent.Emit(row->URL.empty() ? row->nextSceneName : row->URL);
    }
  });
}

}  // namespace Zeph::MenuScene
