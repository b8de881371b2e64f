#pragma once

namespace Zeph::GameConfig::Novel {

/// The words of the two routes.
inline constexpr const char* LAW = "純";
inline constexpr const char* CHAOS = "艶";

inline constexpr const char* BACK_GROUND_PATH = "image/novel/background/{0}/{1}.jpg";
inline constexpr const char* ITEM_WINDOW_PATH = "image/novel/itemwindow/{0}.png";
inline constexpr const char* STILL_PATH = "image/still/{0}/1.jpg";

enum class NovelType { Normal = 1, Law = 2, Chaos = 3 };

}  // namespace Zeph::GameConfig::Novel
