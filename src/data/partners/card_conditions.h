#pragma once

#include <array>
#include <map>
#include <optional>
#include <span>

namespace Zeph {

struct m_Member;

/// What every list of cards can be narrowed down by: colours, stars and works.
struct CardConditions {
  std::array<bool, 5> conditionsAttribute{};  // from the attribute 1 on
  std::array<bool, 6> conditionsRarity{};     // from the rarity 1 on
  std::map<int, bool> conditionAssetIps{};    // by the order_no of the titles

  /// Nothing is chosen, and there is a switch for each title.
  void Clear();
  bool HasColourAndStars(const m_Member& card) const;
  /// None for a card that belongs to no title.
  bool HasTitle(std::optional<int> order) const;

  /// Whether the switches of one respect, from the value 1 on, leave a card in. All of them on say as little as
  /// none. A value without a switch always stays; a card without any value only while they say nothing.
  static bool Keeps(std::span<const bool> switches, std::optional<int> value);
};

/// The order_no of the title that a card comes from; for one that isn't in the tables a number that no title has.
int TitleOrderOf(const m_Member& card);

}  // namespace Zeph
