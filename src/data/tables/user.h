#pragma once

#include "data/records/record.h"

/// What the player has. Each record is a row of the table with its name in small letters.
namespace Zeph {

/// How far a partner's story has been read.
RECORD(User_Album, {
  int member_id = 0, quest_id = 0, secret_voice = 0;
  int novel_type = 0;  // a GameConfig::Member::NovelType
});

RECORD(User_Album_Count, { int member = 0, novel = 0; });

/// A present that waits.
RECORD(User_Box, {
  uint64_t user_box_id = 0;
  int item_category = 0, item_id = 0, amount = 0, user_amount = 0;
  std::string body{}, expire_date{}, create_date{}, update_date{};
});

RECORD(User_Campaign_Commu_Bbs, {
  int campaign_detail_id = 0;
  std::string base_datetime{};
  int count = 0, total_count = 0;
});

RECORD(User_Challenge, {
  int orb = 0;
  std::string orb_change_date{};
  int title_pt = 0;
});

RECORD(User_Content_Release, { int content_release_id = 0, available = 0; });

RECORD(User_Friend, { uint64_t user_id = 0; });

RECORD(User_Gacha_Count, {
  int gacha_id = 0;
  std::string base_datetime{};
  int count = 0;
});

RECORD(User_Item, { int item_id = 0, amount = 0; });

RECORD(User_Item_Trade_Count, {
  int item_trade_id = 0;
  std::string base_datetime{};
  int count = 0, total_count = 0;
});

RECORD(User_Login_Bonus, {
  int login_bonus_id = 0, last_per_id = 0;
  std::string last_received_date{};
  int round = 0;
});

/// A partner whom the player has.
RECORD(User_Member, {
  uint64_t user_member_id = 0;  // the owned card's own id
  int member_id = 0, exp = 0, skill_lv = 0, law_param = 0, chaos_param = 0, overlimit_count = 0, quest_id = 0,
      lock_flg = 0, ref_cnt = 0;
  int novel_status = 0;  // a GameConfig::Member::NovelStatus
});

/// A deck: partners who stand together.
RECORD(User_Member_Deck, {
  int deck_no = 0;
  std::string deck_name{};
  std::array<uint64_t, 5> user_member_id_pos{};  // 0: nobody
  int main_deck_flg = 0;                         // 1: the one in use
});

/// Who may greet the player at home.
RECORD(User_Member_Favorite, {
  std::array<uint64_t, 5> user_member_id_pos{};  // 0: nobody
});

RECORD(User_Mission_Beginner, { int mission_id = 0, norma = 0, status = 0; });

RECORD(User_Mission_Daily, {
  std::string base_datetime{};
  int mission_id = 0, norma = 0, status = 0;
});

/// How often a quest was finished.
RECORD(User_Quest, { int quest_id = 0, clear_num = 0; });

RECORD(User_Quest_Battle, { std::string token{}, battle_data{}; });

RECORD(User_Quest_Challenge, { int quest_id = 0, high_score = 0; });

/// Where the player stands in a partner's main story.
RECORD(User_Quest_Main, {
  int main_member_id = 0;
  int round = 0;  // from 1
  int active_flg = 0, active_quest_id = 0, active_step = 0, happy_key = 0, likeability = 0, clear_num = 0,
      clear_happy_flg = 0, clear_normal_flg = 0, clear_bad_flg = 0;
});

RECORD(User_Quest_Relation, { int story_relation_id = 0, active_quest_id = 0, active_step = 0, status = 0; });

RECORD(User_Quest_Training, { std::string receive_date{}, expire_date{}, use_stone_date{}, use_item_date{}; });

RECORD(User_Quest_Weekly, { int quest_id = 0, clear_num = 0; });

RECORD(User_Select_Member, { int select_member_id = 0; });

/// The player; one row.
RECORD(User_Status, {
  std::string name{}, s_name{};
  int rank = 0;
  uint64_t exp = 0;
  int hp = 0;
  std::string hp_change_date{};
  int max_member_num = 0;
  int fpt = 0;  // friend points
  int gold = 0;
  int ring = 0;  // memory pieces
  std::string birthday{}, speech{};
  int title_id = 0;
  int finish_flg = 0;  // not 0: the tutorial is behind the player
  int stone_pay = 0, stone_free = 0, ban_flg = 0;
});

/// Pictures in the album, by what gave them.
RECORD(User_Still_Event, { int still_id = 0; });

RECORD(User_Still_Member, { int still_id = 0; });

RECORD(User_Still_Story, { int still_id = 0; });

/// An explanation that was read.
RECORD(User_Subtutorial, {
  uint64_t user_id = 0;
  int sub_tutorial_group_id = 0;
});

/// How far the tutorial is; one row.
RECORD(User_Tutorial, {
  int tutorial_id = 0, input_user_name_flg = 0, select_incentive_id = 0, select_main_member_id = 0, enhance_flg = 0;
  std::string finish_date{};
});

}  // namespace Zeph
