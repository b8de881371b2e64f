#pragma once

#include <string>

namespace engine {

/// While it is wanted the screen neither dims nor sleeps.
void KeepScreenOn(bool isWanted);
bool IsScreenKeptOn();

/// Opens a page of the web outside the game; only http and https. Answers whether the device took it.
bool OpenUrl(const std::string& address);

}  // namespace engine
