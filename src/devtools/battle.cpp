/*
 * Turns an attribute's name into its id and builds the paths of treasure box pictures.
 */
#include "devtools/battle.h"

#include <cctype>

#include "core/util_string.h"
#include "data/partners/member.h"

namespace Zeph {

int Model::Enemy::GetAttributeId(std::string_view attributeName) {
  std::string name(attributeName);
  // The cast matters: toupper is undefined for negative char values.
  for (char& letter : name) letter = static_cast<char>(std::toupper(static_cast<unsigned char>(letter)));
  return Member::GetAttributeId(name);
}

std::string TreasureBoxLoader::GetImagePath(int boxType, ImgType type) {
  // Box 3 with OPEN gives treasure_box_03_open.png.
  return UtilString::Format("image/battle/treasure_box/treasure_box_{0:D2}_{1}.png", boxType,
                            type == ImgType::OPEN ? "open" : "close");
}

}  // namespace Zeph
