#pragma once

#include <string>
#include <string_view>

/// Names and pictures for battles. This edition has no battles.
namespace Zeph {

namespace Model::Enemy {

/// Like Member::GetAttributeId, but takes small letters, too.
int GetAttributeId(std::string_view attributeName);

}  // namespace Model::Enemy

namespace TreasureBoxLoader {

enum class ImgType { OPEN, CLOSE };
/// A picture among the resources.
std::string GetImagePath(int boxType, ImgType type);

}  // namespace TreasureBoxLoader

}  // namespace Zeph
