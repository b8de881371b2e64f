#pragma once

namespace Zeph {

/// Asks a server whether the story that the player has interrupted still counts. A bookmark that can't be read is
/// forgotten.
void CheckTokenAPI();

}  // namespace Zeph
