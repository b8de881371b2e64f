#pragma once

#include <optional>
#include <vector>

#include "data/item_data.h"

/// What the player gets for partners whom he meets, and for their stories that he reads. This edition gives
/// nothing.
namespace Zeph::Quest {

/// What is counted.
enum class IncentiveType { PARTNER, STORY };

struct Incentive {
  int incentive_id = 0;
  ItemData::Category category{};
  int item_id = 0;     // a partner's is that of his card
  int cond_count = 0;  // it takes so many
  int amount = 0;
};

/// All of them, for partners and for stories. Those that take the least come first.
struct IncentiveTable {
  IncentiveTable();

  std::vector<Incentive> member, story;
};

namespace DataAccess {

struct IncentiveCount {
  int have = 0;
  int total = 0;  // those that can be met, or read
};
// Counted anew at each call. Where User_Album_Count has a row, that decides what the player has received, and how
// many stories he has read.
IncentiveCount GetMemberCount();
IncentiveCount GetStoryCount();

// Those that the player has, and those that are still ahead.
std::vector<Incentive> GetMemberIncentive4Received();
std::vector<Incentive> GetMemberIncentive4NoReceived();
std::vector<Incentive> GetStoryIncentive4Received();
std::vector<Incentive> GetStoryIncentive4NoReceived();

// None when all have been received.
std::optional<Incentive> GetNextMemberIncentive();
std::optional<Incentive> GetNextStoryIncentive();
// What is shown then: the one that took the least.
std::optional<Incentive> GetLastMemberIncentive();
std::optional<Incentive> GetLastStoryIncentive();

/// Without any, nothing leads to their pages.
bool HasIncentives();

}  // namespace DataAccess
}  // namespace Zeph::Quest
