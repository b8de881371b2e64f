#include "menu/menu_button_data.h"

#include "core/sprite_atlas.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "ui/input/ui_click_extension.h"
#include "ui/input/ui_click_snatcher.h"
#include "ui/lists/record_list.h"

namespace Zeph::MenuScene {

void DrawMenuRow(ListRow& row, const MenuButtonData& entry) {
  auto& button = row.Part<Button>();
  button.SetText(entry.name);
  UIClickExtension::BindTo(button).isPlaySe = entry.isPlaySe;
  auto& icon = row.Part<Image>("icon");
  icon.node->SetActive(!entry.iconPath.empty());
  if (!icon.node->IsSelfActive()) return;
  icon.SetSprite(SpriteAtlas::GetSpriteDirect("Images/Atlas/MenuAtlas", "menu_icon_" + entry.iconPath));
}

}  // namespace Zeph::MenuScene
