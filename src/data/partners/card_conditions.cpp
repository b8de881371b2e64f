/*
 * Decides which cards a narrowed list keeps. Attribute and rarity go through Keeps, which reads a
 * row of switches by number, while titles have a map of switches by order_no that SetAssetIpFilter
 * fills. TitleOrderOf gives the number to look up in that map.
 */
#include "data/partners/card_conditions.h"

#include <algorithm>
#include <functional>

#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member.h"

namespace Zeph {
namespace {

bool SaysNothing(const auto& switches, auto isOn) {
  return std::ranges::none_of(switches, isOn) || std::ranges::all_of(switches, isOn);
}

/// A title that the table has twice counts where it comes first.
int OrderOf(int ipId) {
  int first = -1;
  for (const m_Asset_Ip& title : Master().m_asset_ip) {
    if (title.ip_id == ipId && (first == -1 || title.order_no < first)) first = title.order_no;
  }
  return first;
}

}  // namespace

int TitleOrderOf(const m_Member& card) { return OrderOf(card.ip_id); }

void CardConditions::SetAssetIpFilter() {
  // Choices made before are lost. Titles with the same order_no share one switch.
  conditionAssetIps.clear();
  for (const m_Asset_Ip& title : Master().m_asset_ip) conditionAssetIps[OrderOf(title.ip_id)] = false;
}

bool CardConditions::Keeps(std::span<const bool> switches, std::optional<int> value) {
  if (SaysNothing(switches, std::identity())) return true;
  if (!value) return false;
  // The range is checked first, so that switches[-1] is never read: an unknown attribute letter
  // gives 0 and passes here.
  return *value < 1 || *value > static_cast<int>(switches.size()) || switches[*value - 1];
}

bool CardConditions::FilteringAttribute(const m_Member& card) const {
  return Keeps(conditionsAttribute, Model::Member::GetAttributeId(card.attribute));
}

bool CardConditions::FilteringRarity(const m_Member& card) const { return Keeps(conditionsRarity, card.rarity); }

bool CardConditions::FilteringAssetIp(std::optional<int> order) const {
  if (SaysNothing(conditionAssetIps, [](const auto& title) { return title.second; })) return true;
  const auto found = order ? conditionAssetIps.find(*order) : conditionAssetIps.end();
  // Without an order the card fails; an order that has no switch, such as -1, passes.
  return found == conditionAssetIps.end() ? order.has_value() : found->second;
}

}  // namespace Zeph
