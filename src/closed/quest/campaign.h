#pragma once

#include <string>
#include <vector>

#include "data/records/rows.h"

namespace Zeph {
struct m_Campaign;
struct m_Campaign_Quest;
}  // namespace Zeph

/// What is cheaper or brings more for a while. There are no campaigns during the tutorial.
namespace Zeph::Campaign {

enum class Category { ENHANCE = 1, QUEST = 6, STONE = 7 };

/// The campaigns of a category that run at this moment.
Rows<m_Campaign> InSession(Category category);

/// What the running campaigns change about quests, read once when the object is made. Categories: 1 main, 2 free, 7
/// of a weekday, 8 training.
class QuestCampaign {
 public:
  QuestCampaign();

  /// How much less strength a quest takes, in percent: the best offer counts.
  int HpRatio(int categoryId) const;
  // The same by offers for players up to a rank, for those who have just begun, and for everybody.
  int HpRatioFromRankCampaign(int categoryId) const;
  int HpRatioFromElapseCampaign(int categoryId) const;
  int HpRatioFromConsumeCampaign(int categoryId) const;
  /// How much it brings, in percent.
  int DropRatio(int categoryId) const;
  bool HasCampaign(int categoryId) const { return HpRatio(categoryId) > 0 || DropRatio(categoryId) > 100; }
  /// The same for quests of any category.
  bool HasQuestCampaign() const;
  /// The stamina that a quest then takes: at least 1, unless the campaign gives all of it.
  int CalculateVital(int vital, int categoryId) const;
  /// The banners of the campaigns, in their order.
  std::vector<int> GetBannerIds() const;

 private:
  int BestHpRatio(const std::string& categories, bool (*isForPlayer)(const m_Campaign_Quest&)) const;

  Rows<m_Campaign> campaigns;
  std::vector<Row<m_Campaign_Quest>> campaignQuests;
};

}  // namespace Zeph::Campaign
