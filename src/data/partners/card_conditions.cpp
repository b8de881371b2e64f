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

}  // namespace

int TitleOrderOf(const m_Member& card) {
  const auto title = Master().m_asset_ip.Find(&m_Asset_Ip::ip_id, card.ip_id);
  return title ? title->order_no : -1;
}

void CardConditions::SetAssetIpFilter() {
  conditionAssetIps.clear();
  for (const m_Asset_Ip& title : Master().m_asset_ip) {
    conditionAssetIps[title.order_no] = false;
  }
}

bool CardConditions::Keeps(std::span<const bool> switches, std::optional<int> value) {
  if (SaysNothing(switches, std::identity())) return true;
  if (!value) return false;
  return *value < 1 || *value > static_cast<int>(switches.size()) || switches[static_cast<size_t>(*value - 1)];
}

bool CardConditions::FilteringAttribute(const m_Member& card) const {
  return Keeps(conditionsAttribute, Model::Member::GetAttributeId(card.attribute));
}

bool CardConditions::FilteringRarity(const m_Member& card) const { return Keeps(conditionsRarity, card.rarity); }

bool CardConditions::FilteringAssetIp(std::optional<int> order) const {
  if (SaysNothing(conditionAssetIps, [](const auto& title) { return title.second; })) return true;
  const auto found = order ? conditionAssetIps.find(*order) : conditionAssetIps.end();
  return found == conditionAssetIps.end() ? order.has_value() : found->second;
}

}  // namespace Zeph
