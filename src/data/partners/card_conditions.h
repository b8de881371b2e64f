#pragma once

#include <array>
#include <map>
#include <optional>
#include <span>

namespace Zeph {

struct m_Member;

/// What every list of cards can be narrowed down by: colours, stars and works. Each Filtering... tells whether one
/// of these conditions lets a card pass.
struct CardConditions {
  std::array<bool, 5> conditionsAttribute{};  // from the attribute 1 on
  std::array<bool, 6> conditionsRarity{};     // from the rarity 1 on
  std::map<int, bool> conditionAssetIps{};    // by the order_no of the titles

  /// A switch for each title, all of them off.
  void SetAssetIpFilter();

  bool FilteringAttribute(const m_Member& card) const;
  bool FilteringRarity(const m_Member& card) const;
  /// Pass no order for a card that belongs to no title.
  bool FilteringAssetIp(std::optional<int> order) const;

  /// Whether a row of switches, one for each value from 1 on, lets a card pass. All on means the same as all off:
  /// no condition. A value without a switch always passes; a card without a value only when there is no condition.
  static bool Keeps(std::span<const bool> switches, std::optional<int> value);
};

/// The order_no of the title that a card comes from; for one that isn't in the tables a number that no title has.
int TitleOrderOf(const m_Member& card);

}  // namespace Zeph
