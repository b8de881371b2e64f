/*
 * Answers questions about the player from the tables in User(). The status decides whether the
 * tutorial still runs, and both deck queries pass their five positions through WhoStands, which
 * turns them into a list of ids.
 */
#include "data/user_info.h"

#include <array>

#include "data/packs.h"
#include "data/partners/member.h"
#include "data/user_data_pack.h"

namespace Zeph {
namespace {

// Empty positions are left out, so an index in the result is no position in the deck. With {7, 0,
// 9, 0, 0}, where card 7 is owned with member_id 3 and card 9 isn't owned, the result is 7, 9
// without the flag and 3 with it.
std::vector<uint64_t> WhoStands(const std::array<uint64_t, 5>& positions, bool memberIdFlag) {
  const Rows<User_Member>& owned = User().user_member;
  std::vector<uint64_t> found;
  for (const uint64_t id : positions) {
    if (id == 0) continue;
    const Row<User_Member> member = owned.Find(&User_Member::user_member_id, id);
    if (!memberIdFlag) {
      found.push_back(id);
    } else if (member) {
      found.push_back(static_cast<uint64_t>(member->member_id));
    }
  }
  return found;
}

}  // namespace

// HasPacks comes first, because there may be no pack for User() to give.
Row<User_Status> UserInfo::UserStatus() const { return HasPacks() ? User().user_status.At(0) : nullptr; }

bool UserInfo::IsTutorial() const {
  const Row<User_Status> status = UserStatus();
  return !status || status->finish_flg == 0;
}

std::vector<uint64_t> UserInfo::GetActiveUserDeck(bool memberIdFlag) const {
  const Row<User_Member_Deck> deck = Model::Member::GetMainDeck();
  return deck ? WhoStands(deck->user_member_id_pos, memberIdFlag) : std::vector<uint64_t>();
}

std::vector<uint64_t> UserInfo::GetFavoriteUserDeck(bool memberIdFlag) const {
  // A new UserDataPack has favourites 1, 2, 3 but no cards: without the flag this gives those
  // three, with it nothing.
  const Row<User_Member_Favorite> favorites = User().user_member_favorite.At(0);
  return favorites ? WhoStands(favorites->user_member_id_pos, memberIdFlag) : std::vector<uint64_t>();
}

}  // namespace Zeph
