#pragma once

namespace Zeph {

class GameManager;

/// Somebody to play as while nothing is stored yet: the tutorial is behind them, and 標's second chapter is open.
void MeetStandInPlayer(GameManager& game);

}  // namespace Zeph
