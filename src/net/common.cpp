/*
 * Lays the service blocks of a server answer over the values held so far. Each block goes to JSON
 * and back, so the field lists in the macros decide which names can be taken over. The work is
 * done on a copy, which replaces the original at the very end.
 */
#include "net/common.h"

#include <stdexcept>

#include "engine/store/json.h"

namespace Zeph {

using nlohmann::json;

NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(CommonBadge, box, friend_acceptance, gacha_friend, mission_beginner,
                                                mission_beginner_cleared, mission_daily, mission_weekly,
                                                mission_total, party_close, party_invite, party_open)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(CommonSystem, master_version, resource_version,
                                                android_version_code, ios_version_code, ios_in_review_version_code,
                                                server_date_time, retry)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(CommonStatus, action, code, inquiry_no, msg, view_flg)
NLOHMANN_DEFINE_TYPE_NON_INTRUSIVE_WITH_DEFAULT(CommonMaintenance, all, home, member, quest, comm, gacha, friends)

namespace {

/// Some twenty dialogs full. Five megabytes would take ten seconds to lay out.
constexpr size_t LONGEST_MESSAGE = 1 << 14;

/// Null for what isn't there.
json Part(const json& answer, const char* name) { return answer.contains(name) ? answer.at(name) : json(); }

// The present values are the base and the answer's non-null fields go on top. A badge with box 3
// and party_open 1 that is told box 5 and party_open null ends with 5 and 1. A block that isn't an
// object throws.
template <class Block>
void Merge(Block& block, const json& answer, const char* name) {
  const json told = Part(answer, name);
  if (told.is_null()) return;
  json merged = block;
  for (const auto& [field, value] : told.get_ref<const json::object_t&>()) {
    if (!value.is_null()) merged[field] = value;
  }
  block = merged.get<Block>();
}

}  // namespace

void Common::Overwrite(const json& answer) {
  Common next = *this;  // a bad value leaves everything as it was
  Merge(next.badge, answer, "badge");
  Merge(next.system, answer, "system");
  Merge(next.status, answer, "status");
  if (next.status.msg.size() > LONGEST_MESSAGE) throw std::length_error("its message is too long");
  Merge(next.maintenance, answer, "maintenance");
  // The one name that C++ keeps for itself.
  const json friends = Part(Part(answer, "maintenance"), "friend");
  // Merge only knows the member's name, "friends", and ignores "friend", so that value is fetched
  // separately.
  if (!friends.is_null()) friends.get_to(next.maintenance.friends);
  *this = std::move(next);
}

}  // namespace Zeph
