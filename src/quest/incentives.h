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

namespace DataAccess {

struct IncentiveCount {
  int have = 0;
  int total = 0;  // those that can be met, or read
};
/// Counted anew at each call: whom the player has met, or what he has read.
IncentiveCount GetIncentiveCount(IncentiveType type);

/// All of a kind, those first that take the least.
std::vector<Incentive> GetIncentives(IncentiveType type);
std::vector<Incentive> GetIncentive4Received(IncentiveType type);
std::vector<Incentive> GetIncentive4NoReceived(IncentiveType type);
/// None when all have been received.
std::optional<Incentive> GetNextIncentive(IncentiveType type);
/// What is shown then: the one that took the least.
std::optional<Incentive> GetLastIncentive(IncentiveType type);
/// Without any, nothing leads to their pages.
bool HasIncentives();

}  // namespace DataAccess
}  // namespace Zeph::Quest
