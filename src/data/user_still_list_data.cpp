/*
 * Keeps a list of picture ids for each partner, filled from answers and looked up by member_id.
 */
#include "data/user_still_list_data.h"

#include <algorithm>

#include "engine/store/json.h"

namespace Zeph {

// A key missing from the JSON leaves the field at its default instead of throwing.
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(UserStillList, member_id, still_ids)

void UserStillListData::GetUserStillListJson(const std::any& answer) {
  // The pointer form of any_cast gives null for another type, where the reference form would
  // throw.
  const auto* map = std::any_cast<nlohmann::json>(&answer);
  if (!map || !map->is_object() || !map->contains("user_still_list")) return;
  for (const UserStillList& entry : map->at("user_still_list").get<std::vector<UserStillList>>()) {
    // A known partner's list is replaced, not joined: {1, 2} followed by {2, 3} leaves {2, 3}.
    // Partners whom the answer doesn't name keep theirs.
    const auto known = std::find_if(user_still_list.begin(), user_still_list.end(),
                                    [&](const UserStillList& held) { return held.member_id == entry.member_id; });
    if (known == user_still_list.end()) {
      user_still_list.push_back(entry);
    } else {
      *known = entry;
    }
  }
}

std::optional<UserStillList> UserStillListData::GetUserStillList(int memberId) const {
  // Gives a copy, which later answers don't change.
  const auto found = std::ranges::find(user_still_list, memberId, &UserStillList::member_id);
  return found == user_still_list.end() ? std::nullopt : std::optional(*found);
}

}  // namespace Zeph
