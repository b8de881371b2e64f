#include "quest/campaign.h"

#include <algorithm>

#include "core/utility_date_time.h"
#include "data/master_data_pack.h"
#include "data/user_data_pack.h"
#include "data/user_info.h"
#include "game/game_manager.h"

namespace Zeph::Campaign {
namespace {

const GameManager& Game() { return *GameManager::Instance(); }

/// Some offers are only for players up to a rank.
bool IsForRank(const m_Campaign_Quest& offer) {
  const auto status = Game().userInfo->UserStatus();
  return status && status->rank <= offer.to_rank;
}

/// Some offers only last for so many hours after the tutorial.
bool IsForNewcomer(const m_Campaign_Quest& offer) {
  DateTime finished = MIN_DATE;
  for (const User_Tutorial& tutorial : Game().user->user_tutorial) {
    finished = std::max(finished, ReadDate(tutorial.finish_date).value_or(MIN_DATE));
  }
  return UtilityDateTime::IsPeriodAgo(finished + std::chrono::hours(offer.elapsed_expire));
}

/// Whether an offer means this player. One that names several conditions needs only one of them.
bool IsForPlayer(const m_Campaign_Quest& offer) {
  if (offer.to_rank <= 0 && offer.elapsed_expire <= 0) return true;
  return (offer.to_rank > 0 && IsForRank(offer)) || (offer.elapsed_expire > 0 && IsForNewcomer(offer));
}

}  // namespace

Rows<m_Campaign> InSession(Category category) {
  if (Game().userInfo->IsTutorial()) return {};
  return Game().master->m_campaign.Where([category](const m_Campaign& campaign) {
    return campaign.campaign_category == static_cast<int>(category) &&
           UtilityDateTime::IsPeriodDuring(campaign.open_date, campaign.close_date);
  });
}

QuestCampaign::QuestCampaign() : campaigns(InSession(Category::QUEST)) {
  for (const m_Campaign& campaign : campaigns) {
    const auto offer =
        Game().master->m_campaign_quest.Find(&m_Campaign_Quest::campaign_detail_id, campaign.campaign_detail_id);
    if (offer) campaignQuests.push_back(offer);
  }
}

/// An offer without any condition holds for all quests. One that has a rank or a time but no category never does.
int QuestCampaign::HpRatio(int categoryId) const {
  int ratio = 0;
  for (const auto& offer : campaignQuests) {
    const bool isForAll = offer->quest_categories.empty() && offer->to_rank == 0 && offer->elapsed_expire == 0;
    const bool isMeant = offer->quest_categories == std::to_string(categoryId) && IsForPlayer(*offer);
    if (isForAll || isMeant) ratio = std::max(ratio, offer->hp_ratio);
  }
  return ratio;
}

int QuestCampaign::DropRatio(int categoryId) const {
  int ratio = 0;
  for (const auto& offer : campaignQuests) {
    if (offer->quest_categories == std::to_string(categoryId)) ratio = std::max(ratio, offer->drop_ratio);
  }
  return ratio > 0 ? ratio : 100;
}

int QuestCampaign::CalculateVital(int vital, int categoryId) const {
  const int ratio = HpRatio(categoryId);
  return ratio >= 100 ? 0 : std::max(1, vital * (100 - ratio) / 100);
}

std::vector<Row<m_Banner>> QuestCampaign::GetBanners() const {
  std::vector<Row<m_Banner>> banners;
  for (const m_Campaign& campaign : campaigns) {
    if (const auto banner = Game().master->m_banner.Find(&m_Banner::banner_id, campaign.banner_id)) {
      banners.push_back(banner);
    }
  }
  return banners;
}

}  // namespace Zeph::Campaign
