/*
 * Draws a menu entry on a list row: its name, whether a tap makes a sound, and its icon from the
 * menu's atlas, where "003" becomes "menu_icon_003".
 */
#include "menu/menu_button_data.h"

#include "core/sprite_atlas.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "ui/input/ui_click_extension.h"
#include "ui/input/ui_click_snatcher.h"
#include "ui/lists/scroll_list_controller.h"

namespace Zeph::MenuScene {
namespace {

constexpr const char* MENU_ATLAS_PATH = "Images/Atlas/MenuAtlas";
constexpr const char* MENU_ICON_PATH_HEAD = "menu_icon_";

}  // namespace

void DrawMenuRow(ListRow& row, const MenuButtonData& entry) {
  auto& button = row.Part<Button>();
  button.SetText(entry.name);
  UIClickExtension::BindTo(button).isPlaySe = entry.isPlaySe;
  auto& icon = row.Part<Image>("icon");
  // Set both ways, so a row whose icon was hidden shows one again when drawn with another entry.
  icon.node->SetActive(!entry.iconPath.empty());
  if (!icon.node->IsSelfActive()) return;
  icon.SetSprite(SpriteAtlas::GetSpriteDirect(MENU_ATLAS_PATH, MENU_ICON_PATH_HEAD + entry.iconPath));
}

}  // namespace Zeph::MenuScene
