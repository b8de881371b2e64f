/*
 * Turns an attribute's name into its id and a box type into the path of its open or closed
 * picture. Neither function keeps anything between calls.
 */
#include "closed/battle/battle.h"

#include <cctype>

#include "core/util_string.h"
#include "data/partners/member.h"

namespace Zeph {
namespace {

constexpr const char* IMAGE_OPEN_FORMAT = "image/battle/treasure_box/treasure_box_{0:D2}_open.png";
constexpr const char* IMAGE_CLOSE_FORMAT = "image/battle/treasure_box/treasure_box_{0:D2}_close.png";

}  // namespace

int Model::Enemy::GetAttributeId(std::string_view attributeName) {
  std::string name(attributeName);
  // The detour over unsigned char is needed because std::toupper is undefined for negative values,
  // which a plain char can hold.
  for (char& letter : name) letter = static_cast<char>(std::toupper(static_cast<unsigned char>(letter)));
  return Member::GetAttributeId(name);
}

std::string TreasureBoxLoader::GetImagePath(int boxType, ImgType type) {
  return UtilString::Format(type == ImgType::OPEN ? IMAGE_OPEN_FORMAT : IMAGE_CLOSE_FORMAT, boxType);
}

}  // namespace Zeph
