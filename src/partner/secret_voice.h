#pragma once

#include "data/records/rows.h"

namespace Zeph {
class UserMemberCustom;
struct AssetMessageBase;
struct User_Member;
}  // namespace Zeph

/// What a partner says to his reader alone, once he is awake. When both of his roads are read, there is more of it.
namespace Zeph::Partner::SecretVoice {

/// The icon of the button behind which it waits. No card: a partner whom the player hasn't.
const char* GetIcon(const Row<User_Member>& card);
/// By lot. Of an awakened card; none when nothing is written for it.
Row<AssetMessageBase> ChooseLine(const UserMemberCustom& card);
/// The same for a tap: as long as there is no secret, the player is told how one gets to hear it.
Row<AssetMessageBase> Hear(const Row<User_Member>& card);

}  // namespace Zeph::Partner::SecretVoice
