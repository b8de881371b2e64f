#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string>

#include "data/records/rows.h"

namespace Zeph {

struct User_Still_Event;
struct User_Still_Member;
struct User_Still_Story;

/// The stills that the player has, in a list for each kind of story that gives them.
namespace Model::UserStillListModel {

enum class StillUrlType { Story = 0, Member = 1, Event = 2 };

/// The lists in an answer: the one that was asked for is filled, the other two are empty.
struct UserStillTable {
  Rows<User_Still_Story> user_still_story;
  Rows<User_Still_Member> user_still_member;
  Rows<User_Still_Event> user_still_event;
};
void from_json(const nlohmann::json& object, UserStillTable& table);

/// The request that answers with a list.
const std::string& GetUrl(StillUrlType type);
bool IsExist(StillUrlType type, int stillId);
/// Replaces the player's list of this kind.
void SetList(StillUrlType type, const UserStillTable& table);

}  // namespace Model::UserStillListModel
}  // namespace Zeph
