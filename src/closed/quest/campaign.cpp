/*
 * Works out what the running campaigns change about the stamina and the drops of quests. The
 * constructor collects the open quest campaigns and the offer of each; the ratios are then the
 * highest among the offers that fit the category and, for stamina, the player. The list stays as
 * it was when the object was made, but rank and hours are tested anew at each call.
 */
#include "closed/quest/campaign.h"

#include <algorithm>
#include <array>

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
  // A to_rank of 0 means that the offer has no such limit, so it doesn't count here. The limit
  // itself is included: 10 holds for rank 10 but not for 11. A player without a status gets
  // nothing.
  const auto status = Game().userInfo->UserStatus();
  return status && 0 < offer.to_rank && status->rank <= offer.to_rank;
}

/// Some offers only last for so many hours after the tutorial.
bool IsForNewcomer(const m_Campaign_Quest& offer) {
  if (offer.elapsed_expire <= 0) return false;
  // The hours run from the latest finish among the tutorials. A date that can't be read counts as
  // MIN_DATE and so never displaces a real one.
  DateTime finished = MIN_DATE;
  for (const User_Tutorial& tutorial : Game().user->user_tutorial) {
    finished = std::max(finished, ReadDate(tutorial.finish_date).value_or(MIN_DATE));
  }
  return UtilityDateTime::IsPeriodAgo(finished + std::chrono::hours(offer.elapsed_expire));
}

bool IsForEverybody(const m_Campaign_Quest& offer) { return offer.to_rank <= 0 && offer.elapsed_expire <= 0; }

Row<m_Campaign_Quest> SelectCampaignQuest(const m_Campaign& campaign) {
  return Game().master->m_campaign_quest.Find(&m_Campaign_Quest::campaign_detail_id, campaign.campaign_detail_id);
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
    // A campaign without an offer changes no ratio but stays in campaigns, so GetBannerIds can
    // still list its banner.
    if (const auto offer = SelectCampaignQuest(campaign)) campaignQuests.push_back(offer);
  }
}

// Offers don't add up: 20 and 50 give 50, and none gives 0. The text of the categories is compared
// as a whole.
int QuestCampaign::BestHpRatio(const std::string& categories, bool (*isForPlayer)(const m_Campaign_Quest&)) const {
  int ratio = 0;
  for (const auto& offer : campaignQuests) {
    if (offer->quest_categories == categories && isForPlayer(*offer)) ratio = std::max(ratio, offer->hp_ratio);
  }
  return ratio;
}

int QuestCampaign::HpRatioFromRankCampaign(int categoryId) const {
  return BestHpRatio(std::to_string(categoryId), IsForRank);
}

int QuestCampaign::HpRatioFromElapseCampaign(int categoryId) const {
  return BestHpRatio(std::to_string(categoryId), IsForNewcomer);
}

int QuestCampaign::HpRatioFromConsumeCampaign(int categoryId) const {
  return BestHpRatio(std::to_string(categoryId), IsForEverybody);
}

/// An offer without any condition holds for all quests. One that has a rank or a time but no category never does.
int QuestCampaign::HpRatio(int categoryId) const {
  return std::max({BestHpRatio("", IsForEverybody), HpRatioFromRankCampaign(categoryId),
                   HpRatioFromElapseCampaign(categoryId), HpRatioFromConsumeCampaign(categoryId)});
}

bool QuestCampaign::HasQuestCampaign() const {
  const auto isForAll = [](const auto& offer) { return offer->quest_categories.empty() && IsForEverybody(*offer); };
  return std::ranges::any_of(campaignQuests, isForAll) ||
         std::ranges::any_of(std::array{1, 2, 7, 8}, [this](int category) { return HasCampaign(category); });
}

int QuestCampaign::DropRatio(int categoryId) const {
  int ratio = 0;
  for (const auto& offer : campaignQuests) {
    if (offer->quest_categories == std::to_string(categoryId)) ratio = std::max(ratio, offer->drop_ratio);
  }
  // 100 is the usual amount, so HasCampaign only counts what lies above it.
  return ratio > 0 ? ratio : 100;
}

int QuestCampaign::CalculateVital(int vital, int categoryId) const {
  const int ratio = HpRatio(categoryId);
  // Multiplies before it divides, since (100 - ratio) / 100 alone would be 0 in whole numbers for
  // any ratio from 1 to 99. A cost of 15 at 50 percent gives 750 / 100 = 7, rounded down; a cost
  // of 1 would give 0 and is raised to 1.
  return ratio >= 100 ? 0 : std::max(1, vital * (100 - ratio) / 100);
}

std::vector<int> QuestCampaign::GetBannerIds() const {
  std::vector<int> banners;
  for (const m_Campaign& campaign : campaigns) {
    // Ids without a row in m_banner are left out.
    if (Game().master->m_banner.Find(&m_Banner::banner_id, campaign.banner_id))
      banners.push_back(campaign.banner_id);
  }
  return banners;
}

}  // namespace Zeph::Campaign
