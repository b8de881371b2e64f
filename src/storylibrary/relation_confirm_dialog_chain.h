#pragma once

#include "core/engine.h"

namespace Zeph {
class BaseContentPage;
}

namespace Zeph::Quest {

struct RelationTaleData;

/// Opens the next episode of a story between partners for keys, or for stones when the keys aren't enough. A player
/// without either is shown the way to the shop.
namespace RelationConfirmDialogChain {

/// The action runs when the episode can be read.
void ShowDialog(BaseContentPage& page, const RelationTaleData& episode, Action released);

}  // namespace RelationConfirmDialogChain
}  // namespace Zeph::Quest
