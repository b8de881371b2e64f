#pragma once

namespace Zeph {

/// What guides and explanations say on the developers' pages, as long as the game has no tables of that.
void FillGuideTables();

}  // namespace Zeph
