#pragma once

/// Whether the player has the stamina for a quest. No quest of this edition takes any.
namespace Zeph::Quest {

/// True when the player lacks stamina: he has then been told so, or asked whether to restore it.
bool CheckStamina(int needStamina);

}  // namespace Zeph::Quest
