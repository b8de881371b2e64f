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

  /// Takes over the pictures that an answer lists for some partners.
  void GetUserStillListJson(const std::any& answer);
  /// The pictures of one partner; none before an answer has listed them.
  std::optional<UserStillList> GetUserStillList(int memberId) const;
};

}  // namespace Zeph
