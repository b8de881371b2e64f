#pragma once

#include <string>

namespace Zeph {

/// Opens a page outside the game. One whose address isn't known opens nothing, and says so.
void OpenSite(const std::string& address);

}  // namespace Zeph
