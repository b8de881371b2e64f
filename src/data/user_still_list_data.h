#pragma once

#include <any>
#include <optional>
#include <vector>

namespace Zeph {

struct UserStillList {
  int member_id = 0;
  std::vector<int> still_ids;
};

/// The pictures that the player has, by partner.
class UserStillListData {
 public:
  std::vector<UserStillList> user_still_list;

  /// Takes what an answer says about some partners.
  void GetUserStillListJson(const std::any& answer);
  /// Those of one partner; none before an answer has told them.
  std::optional<UserStillList> GetUserStillList(int memberId) const;
};

}  // namespace Zeph
