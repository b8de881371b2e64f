#pragma once

#include <string>

namespace Zeph {
class ListRow;
}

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

/// On a row of layout menu/MenuRow.
void DrawMenuRow(ListRow& row, const MenuButtonData& entry);

}  // namespace Zeph::MenuScene
