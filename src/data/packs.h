#pragma once

namespace Zeph {

class MasterDataPack;
class UserDataPack;

namespace Model {
class UserModel;
}

/// The tables of the running game, and what it knows of its player. GameManager holds them.
MasterDataPack& Master();
UserDataPack& User();
/// The player's cards, as screens see them.
Model::UserModel& UserCards();
/// Whether these are there: not before the game has begun, nor after its end.
bool HasPacks();

}  // namespace Zeph
