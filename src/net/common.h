#pragma once

#include <nlohmann/json_fwd.hpp>
#include <string>

namespace Zeph {

/// The number on each badge.
struct CommonBadge {
  int box = 0;
  int friend_acceptance = 0;
  int gacha_friend = 0;
  int mission_beginner = 0;
  int mission_beginner_cleared = 0;
  int mission_daily = 0;
  int mission_weekly = 0;
  int mission_total = 0;
  int party_close = 0;
  int party_invite = 0;
  int party_open = 0;
};

struct CommonSystem {
  int master_version = 0;
  int resource_version = 0;
  std::string android_version_code;  // three numbers with dots
  std::string ios_version_code;
  std::string ios_in_review_version_code;
  std::string server_date_time;
  int retry = 0;
};

struct CommonStatus {
  int action = 0;
  int code = 0;
  std::string inquiry_no;
  std::string msg;
  int view_flg = 0;
};

/// 1: closed for maintenance.
struct CommonMaintenance {
  int all = 0;
  int home = 0;
  int member = 0;
  int quest = 0;
  int comm = 0;
  int gacha = 0;
  int friends = 0;  // "friend" in the answer
};

/// What every server answer says about the service; the fields are named as in the answer.
struct Common {
  CommonBadge badge;
  CommonSystem system;
  CommonStatus status;
  CommonMaintenance maintenance;

  /// Takes over an answer's block; what it doesn't mention, or gives as null, stays. Throws when a value is of
  /// another kind.
  void Overwrite(const nlohmann::json& answer);
};

}  // namespace Zeph
