#pragma once

namespace Zeph {

/// Gives a player what a newer game has brought: partners, cards that everybody has or that an ending of his gives,
/// and pictures of stories that he has read, or that lie on a road behind him. What he has stays as it is. When it
/// can't be stored, he begins without it.
void CatchUp();

}  // namespace Zeph
