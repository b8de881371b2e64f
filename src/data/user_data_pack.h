#pragma once

#include <array>
#include <cstdint>
#include <vector>

namespace Zeph {

struct User_Status {
  int rank = 1;
  uint64_t exp = 0;
  int finish_flg = 0;
};
struct User_Member {
  uint64_t user_member_id = 0;
  int member_id = 0;
};
struct User_Member_Favorite {
  /// Owned-partner ids of positions 1 to 5; 0 is an empty position.
  std::array<uint64_t, 5> user_member_id_pos{};
};
struct User_Quest_Main {
  int main_member_id = 0;
  int active_flg = 0;
  int active_quest_id = 0;
};

/// The player's tables.
class UserDataPack {
 public:
  std::vector<User_Status> user_status;
  std::vector<User_Member> user_member;
  std::vector<User_Member_Favorite> user_member_favorite;
  std::vector<User_Quest_Main> user_quest_main;
};

/// The main story that the player is in, or none.
const User_Quest_Main* GetActiveUserQuest(const UserDataPack& user);

}  // namespace Zeph
