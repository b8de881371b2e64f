#pragma once

#include "data/records/rows.h"

namespace Zeph {
class UserMemberCustom;
struct AssetMessageBase;
struct User_Member;
}  // namespace Zeph

/// Secret lines, which a partner speaks once he has awakened. There are more when both of his routes have been
/// read.
namespace Zeph::Partner::SecretVoice {

/// The icon of the button for secret lines. Pass no card for a partner whom the player hasn't got.
const char* GetIcon(const Row<User_Member>& card);
/// The secret line of an awakened card, or one of several; none when it has no lines.
Row<AssetMessageBase> ChooseLine(const UserMemberCustom& card);
/// The same beside his stills: any secret of the road on which he has got furthest, or of both when both were read.
Row<AssetMessageBase> ChooseLineOfStill(const UserMemberCustom& card);
/// The same for a tap on the button. As long as there is no secret line, the player is told how to get one.
Row<AssetMessageBase> Hear(const Row<User_Member>& card,
                           Row<AssetMessageBase> (*choose)(const UserMemberCustom&) = ChooseLine);

}  // namespace Zeph::Partner::SecretVoice
