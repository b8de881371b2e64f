#pragma once

namespace Zeph::GameConfig::Shop {

/// The cards that a tab of the trades shows: those of one attribute, or all.
enum class TabAttribute { R = 1, B = 2, G = 3, Y = 4, M = 5, ALL = 6 };

}  // namespace Zeph::GameConfig::Shop
