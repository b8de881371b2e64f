#pragma once

#include <array>
#include <cstddef>
#include <string>

/// Partners drawn in small, and their clips.
namespace Zeph::GameConfig::SDChara {

/// Whoever strikes a pose is drawn once, whatever he wears: "toki-winter" is "toki".
inline std::string FigureOf(const std::string& pose) { return pose.substr(0, pose.find('-')); }

enum class AnimIndex {
  IDLE = 0,
  RUN = 1,
  JUMP = 2,
  DAMAGE = 3,
  ATK_READY = 4,
  ATK = 5,
  ATK_END = 6,
  WIN = 7,
  LOSE = 8,
  SP1 = 9,
};
inline constexpr std::array AnimationName{"stay",        "move",         "touch", "pain", "before_action",
                                          "play_action", "after_action", "win",   "lose", "sp_touch1"};

/// An index without a clip gives the one in which the figure stands still.
constexpr const char* GetAnimationName(AnimIndex index) {
  const auto at = static_cast<size_t>(index);
  return at < AnimationName.size() ? AnimationName[at] : AnimationName[0];
}

}  // namespace Zeph::GameConfig::SDChara
