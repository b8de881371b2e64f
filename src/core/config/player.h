#pragma once

namespace Zeph::GameConfig {

/// How long the protagonist's name may be, in UTF-16 units.
inline constexpr int PLAYER_NAME_MAX_WORD_NUM = 6;

}  // namespace Zeph::GameConfig
