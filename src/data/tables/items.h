/*
 * Rows that say what an item is and what has to be given for one. A trade joins its group, what it
 * gives and what it takes by id. A draw belongs to a group; campaigns hang on the draw, while
 * pictures and the partners shown hang on the group. Opening dates are text, so code that uses
 * them has to read and compare them itself.
 */
#pragma once

#include "data/records/record.h"

/// Items, and where they come from: trades, the shop, lots. No such table ships with this edition.
namespace Zeph {

RECORD(ItemBase, {
  int item_id = 0, item_category = 0;
  std::string name{}, about{};
  int limit_amount = 0, param1 = 0, param2 = 0, param3 = 0;
  std::string open_date{}, close_date{};
});

// Adds no field to the base; m_Event_Item has the same columns but is not an ItemBase.
struct m_Item : ItemBase {};

// incentive_id and requirement_id each name a set of rows, so one trade can give and take several
// things at once. parent_item_trade_id and parent_need_count tie it to another trade and stay 0
// when the data names none.
RECORD(m_Item_Trade, {
  int item_trade_id = 0, item_trade_category = 0, item_trade_group_id = 0, parent_item_trade_id = 0,
      parent_need_count = 0;
  std::string title{}, about{}, open_date{}, close_date{};
  int limit_type = 0, limit_count = 0, incentive_id = 0, requirement_id = 0, order_no = 0;
});

// Tied to the trade by item_trade_id, so a trade can have several conditions, each with its type
// and two values.
RECORD(m_Item_Trade_Condition, {
  int item_trade_condition_id = 0, item_trade_id = 0;
  std::string about{};
  int type = 0, check_value_1 = 0, check_value_2 = 0;
});

RECORD(m_Item_Trade_Group, {
  int item_trade_group_id = 0;
  std::string title{}, title_img{}, open_date{}, close_date{}, news_link{};
});

/// What a trade gives.
RECORD(m_Item_Trade_Incentive, {
  int item_trade_incentive_id = 0, incentive_id = 0, item_category = 0, item_id = 0, member_id = 0, amount = 0,
      order_no = 0;
});

/// What a trade takes.
RECORD(m_Item_Trade_Requirement, {
  int item_trade_requirement_id = 0, requirement_id = 0, item_category = 0, item_id = 0, member_id = 0, amount = 0,
      order_no = 0;
});

/// The pictures of the trade pages.
RECORD(m_Asset_Ring_Trade, {
  int asset_ring_trade_id = 0, item_trade_group_id = 0;
  std::string open_date{}, close_date{};
  int order_no = 0;
  std::string bg_img{};
  int member_id_1 = 0;
});

// Unlike a trade, it holds its one item and its number of stones in the row itself.
RECORD(m_Shop, {
  int shop_id = 0, item_id = 0, stone_category = 0, stone_num = 0;
  std::string open_date{}, close_date{};
});

/// The draws, which give cards by lot.
RECORD(m_Gacha, {
  int gacha_id = 0, gacha_group_id = 0, gacha_category = 0, elapsed_expire = 0, draw_type = 0, draw_num = 0,
      item_category = 0, item_id = 0, amount = 0, stone_category = 0, stone_num = 0, limit_type = 0,
      limit_count = 0, incentive_group_id = 0, next_gacha_id = 0, order_no = 0;
  std::string button_img{}, button_text{};
});

// Tied to a single draw by gacha_id, with a stone_num of its own beside the draw's.
RECORD(m_Gacha_Campaign, {
  int gacha_campaign_id = 0, gacha_id = 0, category = 0;
  std::string sales_word1{}, sales_word2{}, open_date{}, close_date{};
  int stone_num = 0;
});

// enable_member_list starts at -1, so a 0 from the data can be told from a column that was not
// filled.
RECORD(m_Gacha_Group, {
  int gacha_group_id = 0, event_id = 0;
  std::string title{}, about{}, open_date{}, close_date{};
  int section_no = 0, gacha_type = 0, order_no = 0;
  std::string news_link{};
  int enable_member_list = -1;
});

RECORD(m_Asset_Gacha_Ad, {
  int asset_gacha_ad_id = 0, gacha_group_id = 0;
  std::string open_date{}, close_date{};
  int order_no = 0;
  std::string bg_img{}, bg_movie{};
  int member_id_1 = 0;
});

// One partner to a row, each with its own dates and order; m_Asset_Gacha_Ad has room for just one,
// in member_id_1.
RECORD(m_Asset_Gacha_Ad_Member, {
  int asset_gacha_ad_member_id = 0, gacha_group_id = 0;
  std::string open_date{}, close_date{};
  int order_no = 0, member_id = 0;
});

}  // namespace Zeph
