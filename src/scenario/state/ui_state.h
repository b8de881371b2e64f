#pragma once

#include <optional>
#include <variant>

namespace Zeph::Novel {

/// How the player reads.
enum class ScreenState { Neutral = 0, Fullscreen = 1, Auto = 2, Skip = 3 };

struct UIState {
  ScreenState screenState = ScreenState::Neutral;
};

struct NeutralAction {};
struct FullscreenAction {};
struct AutoAction {};
struct SkipAction {};
/// In the order of ScreenState: the reducer relies on it.
using UIAction = std::variant<NeutralAction, FullscreenAction, AutoAction, SkipAction>;

namespace UIReducers {

inline std::optional<UIState> UI(const UIState&, const UIAction& action) {
  return UIState{static_cast<ScreenState>(action.index())};
}

}  // namespace UIReducers
}  // namespace Zeph::Novel
