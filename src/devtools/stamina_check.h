#pragma once

/// Whether a quest that takes strength can begin. No quest of this edition takes any.
namespace Zeph::Quest {

/// True when it can't: the player has been told why, or asked whether he wants to rest.
bool CheckStamina(int needStamina);

}  // namespace Zeph::Quest
