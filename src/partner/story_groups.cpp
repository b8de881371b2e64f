#include "partner/story_groups.h"

#include <algorithm>
#include <array>
#include <map>

#include "core/config/member.h"
#include "core/config/quest.h"
#include "core/config/shop.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member.h"
#include "engine/base/log.h"

namespace Zeph::Partner {
namespace {

using namespace GameConfig::Shop;
using GameConfig::Member::CardId;
using Quest::MainMemberId;

constexpr const char* BANNER_PATH_MAIN = "banner_main";
constexpr const char* BANNER_PATH_SWIM = "banner_swimsuit";
constexpr const char* BANNER_PATH_XMAS = "banner_xmas";

/// A stage without a shop_id belongs to the same group as its card.
int ShopIdOf(const m_Quest_Stage& stage, int memberId, MainMemberId partner) {
  if (stage.shop_id != 0) return stage.shop_id;
  return StoriesOf(CardId(memberId).season, static_cast<int>(partner));
}

struct Season {
  int shopId;
  int prologueId;
  const char* imgPath;
};
constexpr std::array seasons = {Season{STORIES_OF_SUMMER, GameConfig::Quest::SUMMER_PROLOGUE, BANNER_PATH_SWIM},
                                Season{STORIES_OF_WINTER, GameConfig::Quest::WINTER_PROLOGUE, BANNER_PATH_XMAS}};

/// Fills in what a group shows. Answers whether there is such a group.
bool Dress(PartnerStoryListData& group, int shopId) {
  if (shopId > STORIES_OF_PARTNER && shopId < STORIES_OF_PARTNER + 10) {
    group.imgPath = BANNER_PATH_MAIN;
    return true;
  }
  const auto* season = std::ranges::find(seasons, shopId, &Season::shopId);
  if (season == seasons.end()) return false;
  group.imgPath = season->imgPath;
  group.isSeasonal = true;
  group.prologueStageId = Quest::DataAccess::GetStageId(season->prologueId);
  return true;
}

}  // namespace

MainMemberId ToMainMemberId(int memberId) { return MainMemberId{CardId(memberId).MainMember()}; }

std::vector<PartnerStoryListData> GetStoryGroups(MainMemberId partner) {
  std::map<int, PartnerStoryListData> groups;
  for (const m_Quest_Member& quest : Master().m_quest_member) {
    const int id = quest.member_id;
    if (ToMainMemberId(id) != partner || id % 10 != 0 || groups.contains(id)) continue;
    const auto stage = Quest::DataAccess::GetStage(quest.quest_id);
    PartnerStoryListData group;
    group.memberId = static_cast<Quest::MemberId>(id);
    group.userMember = Model::Member::GetCardOf(id);
    if (stage && Dress(group, ShopIdOf(*stage, id, partner))) {
      groups.emplace(id, std::move(group));
    } else {
      LogWarning("Nobody knows where the story " + std::to_string(quest.quest_id) + " belongs");
    }
  }
  std::vector<PartnerStoryListData> sorted;
  for (auto& [id, group] : groups) sorted.push_back(std::move(group));
  return sorted;
}

}  // namespace Zeph::Partner
