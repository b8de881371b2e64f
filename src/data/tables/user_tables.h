/*
 * Gathers the player's tables in one set, each TABLE line pairing a record type with the member
 * that holds its rows. UserDataPack derives from this class and walks the set through Tables() to
 * read and write JSON, so that most tables need no code of their own there.
 */
#pragma once

#include "data/records/table_set.h"
#include "data/tables/user.h"

namespace Zeph {

/// What the player has.
class UserTables : public TableSet {
 public:
  // Defined in tables.cpp, because the members are made here and the template Add has its body in
  // that source alone.
  UserTables();
  ~UserTables();

  TABLE(User_Album, user_album);
  TABLE(User_Album_Count, user_album_count);
  TABLE(User_Box, user_box);
  TABLE(User_Campaign_Commu_Bbs, user_campaign_commu_bbs);
  TABLE(User_Challenge, user_challenge);
  TABLE(User_Content_Release, user_content_release);
  TABLE(User_Friend, user_friend);
  TABLE(User_Gacha_Count, user_gacha_count);
  TABLE(User_Item, user_item);
  TABLE(User_Item_Trade_Count, user_item_trade_count);
  TABLE(User_Login_Bonus, user_login_bonus);
  TABLE(User_Member, user_member);
  TABLE(User_Member_Deck, user_member_deck);
  TABLE(User_Member_Favorite, user_member_favorite);
  TABLE(User_Mission_Beginner, user_mission_beginner);
  TABLE(User_Mission_Daily, user_mission_daily);
  TABLE(User_Quest, user_quest);
  TABLE(User_Quest_Battle, user_quest_battle);
  TABLE(User_Quest_Challenge, user_quest_challenge);
  TABLE(User_Quest_Main, user_quest_main);
  TABLE(User_Quest_Relation, user_quest_relation);
  TABLE(User_Quest_Training, user_quest_training);
  TABLE(User_Quest_Weekly, user_quest_weekly);
  TABLE(User_Status, user_status);
  TABLE(User_Still_Event, user_still_event);
  TABLE(User_Still_Member, user_still_member);
  TABLE(User_Still_Story, user_still_story);
  TABLE(User_Subtutorial, user_subtutorial);
  TABLE(User_Tutorial, user_tutorial);
  // One record instead of rows, so Tables() doesn't list it. FromJson and ToJson treat it
  // separately.
  User_Select_Member user_select_member;
};

}  // namespace Zeph
