#include "data/user_data_pack.h"

#include <algorithm>

namespace Zeph {

const User_Quest_Main* GetActiveUserQuest(const UserDataPack& user) {
  const auto& rows = user.user_quest_main;
  const auto found = std::find_if(rows.begin(), rows.end(), [](const User_Quest_Main& row) { return row.active_flg > 0; });
  return found == rows.end() ? nullptr : &*found;
}

}  // namespace Zeph
