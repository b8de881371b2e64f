#pragma once

#include "core/engine.h"

namespace Zeph {
class BaseContentPage;
}

namespace Zeph::Quest {

struct RelationTaleData;

/// Sets the next episode of a story between partners free: for keys, or for stones when the player hasn't enough of
/// those. Who has none is shown the way to the shop.
namespace RelationConfirmDialogChain {

/// The action runs when the episode can be read.
void ShowDialog(BaseContentPage& page, const RelationTaleData& episode, Action released);

}  // namespace RelationConfirmDialogChain
}  // namespace Zeph::Quest
