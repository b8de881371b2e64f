/*
 * Turns the JSON of an answer into three lists, puts one of them into the player's data pack and
 * looks stills up there by id. The kind of story picks the request, the list to replace and the
 * list to search, so one answer needs the same kind in GetUrl and SetList.
 */
#include "data/stills/user_still_list_model.h"

#include <map>

#include "data/packs.h"
#include "data/records/json.h"
#include "data/user_data_pack.h"

namespace Zeph::Model::UserStillListModel {

// A name that the object lacks reads as an empty array; value() throws if the answer is not a JSON
// object.
void from_json(const nlohmann::json& object, UserStillTable& table) {
  const auto read = [&](const char* name, auto& list) { object.value(name, nlohmann::json::array()).get_to(list); };
  read("user_still_story", table.user_still_story);
  read("user_still_member", table.user_still_member);
  read("user_still_event", table.user_still_event);
}

// The map is built on the first call and lives on, so the reference stays valid; at() throws for a
// kind without an entry.
const std::string& GetUrl(StillUrlType type) {
  static const std::map<StillUrlType, std::string> urls{{StillUrlType::Story, "user/still/story/list"},
                                                        {StillUrlType::Member, "user/still/member/list"},
                                                        {StillUrlType::Event, "user/still/event/list"}};
  return urls.at(type);
}

bool IsExist(StillUrlType type, int stillId) {
  const UserDataPack& user = User();
  switch (type) {
    case StillUrlType::Story:
      return user.user_still_story.Find(&User_Still_Story::still_id, stillId) != nullptr;
    case StillUrlType::Member:
      return user.user_still_member.Find(&User_Still_Member::still_id, stillId) != nullptr;
    case StillUrlType::Event:
      return user.user_still_event.Find(&User_Still_Event::still_id, stillId) != nullptr;
  }
  return false;
}

// The list is replaced whole, not merged. The table's other two lists are not read, so their being
// empty can't wipe what the player has.
void SetList(StillUrlType type, const UserStillTable& table) {
  UserDataPack& user = User();
  if (type == StillUrlType::Story) user.user_still_story = table.user_still_story;
  if (type == StillUrlType::Member) user.user_still_member = table.user_still_member;
  if (type == StillUrlType::Event) user.user_still_event = table.user_still_event;
}

}  // namespace Zeph::Model::UserStillListModel
