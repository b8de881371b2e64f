#include "menu/menu_button_data.h"

#include "ui/widgets/sprite_atlas.h"

namespace Zeph::MenuScene {

MenuProductData::MenuProductData(const MenuButtonData& entry)
    : isPlaySe(entry.isPlaySe),
      buttonName(entry.name),
      nextSceneName(entry.nextSceneName),
      URL(entry.URL),
      isShowIcon(!entry.iconPath.empty()),
      iconSprite(isShowIcon ? GetSprite(entry.iconPath) : nullptr) {}

SpriteRef MenuProductData::GetSprite(const std::string& iconPath) {
  return SpriteAtlas::GetSpriteDirect("Images/Atlas/MenuAtlas", "menu_icon_" + iconPath);
}

}  // namespace Zeph::MenuScene
