#pragma once

#include "data/records/record.h"

/// What changes for a while, and the news of it. No such table ships with this edition.
namespace Zeph {

RECORD(m_Campaign, {
  int campaign_id = 0, campaign_category = 0, campaign_detail_id = 0;
  std::string name{}, about{};
  int banner_id = 0;
  std::string ios_gamelib_campaign_id{}, android_gamelib_campaign_id{}, open_date{}, close_date{};
});

/// What a campaign changes about quests.
RECORD(m_Campaign_Quest, {
  int campaign_detail_id = 0, to_rank = 0, elapsed_expire = 0;
  std::string quest_categories{};
  int hp_ratio = 0, drop_ratio = 0;
});

/// What it gives for the town's board.
RECORD(m_Campaign_Commu_Bbs, { int campaign_detail_id = 0, limit_count = 0, incentive_id = 0; });

RECORD(m_Banner, {
  int banner_id = 0;
  std::string title{}, img_url{};
  int size = 0, action = 0;
  std::string action_param{};
  int id_param = 0;
  std::string option_param{}, open_date{}, close_date{};
});

RECORD(m_Asset_News_Sale, {
  std::string title{}, open_date{}, close_date{};
  int order_no = 0, link_type = 0;
  std::string link_value{}, title_img{};
  int ios_flg = 0, android_flg = 0;
});

RECORD(m_NewKeyCustom, { std::string notice{}, save{}; });

}  // namespace Zeph
