#pragma once

#include <string>
#include <string_view>

/// What battles ask for. This edition has none.
namespace Zeph {

namespace Model::Enemy {

/// Like Member's, but small letters count, too.
int GetAttributeId(std::string_view attributeName);

}  // namespace Model::Enemy

namespace TreasureBoxLoader {

enum class ImgType { OPEN, CLOSE };
/// A picture among the resources.
std::string GetImagePath(int boxType, ImgType type);

}  // namespace TreasureBoxLoader

}  // namespace Zeph
