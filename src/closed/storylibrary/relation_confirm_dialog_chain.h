#pragma once

#include <functional>

namespace Zeph::Quest {

struct RelationTaleData;

/// Opens the next episode of a story between partners for keys, or for stones when the keys aren't enough. A player
/// without either is asked whether he wants to go to the shop.
namespace RelationConfirmDialogChain {

enum class Outcome { Released, Shop, Declined, Failed };
using Ended = std::function<void(Outcome)>;

/// The caller hears how it ended. Whoever wants to go to the shop is led there by him.
void ShowDialog(const RelationTaleData& episode, const Ended& ended);

}  // namespace RelationConfirmDialogChain
}  // namespace Zeph::Quest
