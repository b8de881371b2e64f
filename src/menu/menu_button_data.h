#pragma once

#include <string>

#include "core/engine.h"
#include "engine/base/signal.h"
#include "engine/render/sprite.h"
#include "ui/lists/cell_data.h"

namespace Zeph::MenuScene {

/// An entry of the menu: leads to a page, or to an address outside.
struct MenuButtonData {
  std::string name{};
  std::string nextSceneName{};
  /// The number of its icon; empty for none.
  std::string iconPath{};
  std::string URL{};
  bool isPlaySe = true;
};

/// The same as a row.
struct MenuProductData : CellData {
  MenuProductData() = default;
  explicit MenuProductData(const MenuButtonData& entry);

  /// None when there is no such icon.
  static SpriteRef GetSprite(const std::string& iconPath);

  bool isPlaySe = true;
  std::string buttonName;
  std::string nextSceneName;
  std::string URL;
  bool isShowIcon = false;
  SpriteRef iconSprite;
  /// Tells the page or the address of a row that was tapped.
  Signal<std::string> ClickEevent;
};

}  // namespace Zeph::MenuScene
