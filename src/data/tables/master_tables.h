/*
 * Gathers the tables of the game's own data as members of one set. Members are initialised in the
 * order of their declaration, after the TableSet base, so startCount takes the size of the set
 * when the tables above it exist and those below do not. A table's place therefore decides on
 * which side of that count it falls. Rows refer to each other across tables by id, and an id in a
 * shipped row can point into a table that is empty.
 */
#pragma once

#include "data/records/table_set.h"
#include "data/tables/battles.h"
#include "data/tables/campaigns.h"
#include "data/tables/events.h"
#include "data/tables/items.h"
#include "data/tables/messages.h"
#include "data/tables/partners.h"
#include "data/tables/rewards.h"
#include "data/tables/stories.h"
#include "data/tables/town.h"

namespace Zeph {

/// The game's own data: tables that it only reads.
class MasterTables : public TableSet {
 public:
  // Defined out of line. The tables and startCount are initialised before the constructor's body
  // runs, so the body can already use them.
  MasterTables();
  ~MasterTables();

  /// The resource name of a shipped table's file, which hides the table's name.
  static std::string FileName(const std::string& table);

  // The first of the 26 tables before startCount. A new table that ships belongs among them: put
  // below startCount, it would not be counted.
  TABLE(m_Asset_Book_Room, m_asset_book_room);
  // m_Member names its rows here by chara_id, and those of m_asset_cv by cv_id.
  TABLE(m_Asset_Chara, m_asset_chara);
  TABLE(m_Asset_Cv, m_asset_cv);
  TABLE(m_Asset_Help, m_asset_help);
  TABLE(m_Asset_Ip, m_asset_ip);
  TABLE(m_Asset_Message_Home, m_asset_message_home);
  TABLE(m_Asset_Message_System, m_asset_message_system);
  TABLE(m_Asset_Novel_Chara, m_asset_novel_chara);
  TABLE(m_Asset_Novel_Title, m_asset_novel_title);
  TABLE(m_Asset_Subtutorial, m_asset_subtutorial);
  TABLE(m_Config, m_config);
  // Two fields lead from here into m_member: member_id to the partner's card and ending_member_id
  // to the card of an ending.
  TABLE(m_Main_Member, m_main_member);
  TABLE(m_Main_Member_Relation, m_main_member_relation);
  TABLE(m_Member, m_member);
  TABLE(m_Novel_Select_Main, m_novel_select_main);
  TABLE(m_Novel_Select_Member, m_novel_select_member);
  TABLE(m_Novel_Jump, m_novel_jump);
  // quest_id joins this table to m_quest_main or m_quest_member, which hold what is special to
  // each kind, and to the steps in m_quest_stage.
  TABLE(m_Quest, m_quest);
  TABLE(m_Quest_Main, m_quest_main);
  TABLE(m_Quest_Member, m_quest_member);
  TABLE(m_Quest_Stage, m_quest_stage);
  // How a still is won is not in its own row: m_still_novel ties still_id to a stage, or to one
  // option of a choice there.
  TABLE(m_Still, m_still);
  TABLE(m_Still_Novel, m_still_novel);
  TABLE(m_Story_Relation, m_story_relation);
  TABLE(m_Tutorial, m_tutorial);
  TABLE(m_Tutorial_User_Name, m_tutorial_user_name);

  /// The tables above ship with the game, and are read in this order. The tables below have no rows in this
  /// edition: code that reads them has to cope with that.
  const size_t startCount = Tables().size();

  // This and the next five tables have the fields of AssetMessageBase, as the home and system
  // messages above do, so code written for the base can read their lines.
  TABLE(m_Asset_Message_Birthday, m_asset_message_birthday);
  TABLE(m_Asset_Message_Community, m_asset_message_community);
  TABLE(m_Asset_Message_Loading, m_asset_message_loading);
  TABLE(m_Asset_Message_Login, m_asset_message_login);
  TABLE(m_Asset_Message_Partner, m_asset_message_partner);
  TABLE(m_Asset_Message_Puzzle, m_asset_message_puzzle);
  // Not an AssetMessageBase: it picks lines by event and level range, and has no use_type and no
  // other speakers for the routes.
  TABLE(m_Asset_Message_Event, m_asset_message_event);
  TABLE(m_Asset_Navigation_Message, m_asset_navigation_message);
  TABLE(m_Mission_Message, m_mission_message);
  TABLE(m_Asset_Download_Tips, m_asset_download_tips);
  TABLE(m_Asset_Puzzle_Tips, m_asset_puzzle_tips);

  // The grow_id of a card picks its curve here. Without rows no level can be worked out from
  // experience.
  TABLE(m_Member_Exp, m_member_exp);
  TABLE(m_Member_Generic, m_member_generic);
  TABLE(m_Member_Upgrade_Condition, m_member_upgrade_condition);
  TABLE(m_User_Exp, m_user_exp);
  // Cards carry skill_battle_id and skill_leader_id, but neither id finds a row in this edition.
  // The names of the skills are still at hand, since they stand in m_member itself.
  TABLE(m_Skill_Battle, m_skill_battle);
  TABLE(m_Skill_Leader, m_skill_leader);
  TABLE(m_Asset_Download_Member, m_asset_download_member);
  TABLE(m_Tutorial_Incentive_Select, m_tutorial_incentive_select);

  TABLE(m_Quest_Free, m_quest_free);
  TABLE(m_Quest_Relation, m_quest_relation);
  TABLE(m_Quest_Training, m_quest_training);
  TABLE(m_Quest_Weekly, m_quest_weekly);
  // Shipped episodes have an incentive_id too, so a search here that finds nothing is an ordinary
  // result and not a sign of broken data.
  TABLE(m_Quest_Incentive, m_quest_incentive);
  TABLE(m_Quest_Dropcomp, m_quest_dropcomp);
  // m_quest_main has a map_id and a point_id, yet no map or point answers to them here.
  TABLE(m_Quest_Map, m_quest_map);
  TABLE(m_Asset_Quest_Point, m_asset_quest_point);
  TABLE(m_Quest_Wave, m_quest_wave);
  // The battle_bg_id of a shipped stage likewise finds no row.
  TABLE(m_Asset_Battle_Bg, m_asset_battle_bg);
  TABLE(m_Enemy, m_enemy);
  TABLE(m_Enemy_Drop, m_enemy_drop);
  TABLE(m_Enemy_Param, m_enemy_param);
  TABLE(m_Asset_Enemy_Action_Pattern, m_asset_enemy_action_pattern);
  TABLE(m_Asset_Enemy_Skill, m_asset_enemy_skill);
  TABLE(m_Special, m_special);
  TABLE(m_Special_Gift, m_special_gift);

  // Events keep quests, stages, enemies and items in tables of their own, so a search in
  // m_quest_stage does not find the stage of an event.
  TABLE(m_Event, m_event);
  TABLE(m_Event_Param, m_event_param);
  TABLE(m_Event_Album, m_event_album);
  TABLE(m_Event_Bonus_Time, m_event_bonus_time);
  TABLE(m_Event_Book_Room, m_event_book_room);
  TABLE(m_Event_Book_Room_Novel, m_event_book_room_novel);
  TABLE(m_Event_Enemy, m_event_enemy);
  TABLE(m_Event_Enemy_Drop, m_event_enemy_drop);
  TABLE(m_Event_Incentive, m_event_incentive);
  TABLE(m_Event_Item, m_event_item);
  TABLE(m_Event_Member, m_event_member);
  TABLE(m_Event_Member_Exp, m_event_member_exp);
  TABLE(m_Event_Point, m_event_point);
  TABLE(m_Event_Quest, m_event_quest);
  TABLE(m_Event_Quest_Stage, m_event_quest_stage);
  TABLE(m_Event_Quest_Wave, m_event_quest_wave);
  TABLE(m_Event_Quest_Dropcomp, m_event_quest_dropcomp);
  TABLE(m_Event_Quest_Incentive, m_event_quest_incentive);
  TABLE(m_Event_Type003, m_event_type003);
  TABLE(m_Asset_Event_Lv_Effect, m_asset_event_lv_effect);

  // The item_id of a reward can belong to this table or to m_event_item; both have an
  // item_category as well.
  TABLE(m_Item, m_item);
  TABLE(m_Item_Trade, m_item_trade);
  TABLE(m_Item_Trade_Condition, m_item_trade_condition);
  TABLE(m_Item_Trade_Group, m_item_trade_group);
  TABLE(m_Item_Trade_Incentive, m_item_trade_incentive);
  TABLE(m_Item_Trade_Requirement, m_item_trade_requirement);
  TABLE(m_Asset_Ring_Trade, m_asset_ring_trade);
  TABLE(m_Shop, m_shop);
  TABLE(m_Gacha, m_gacha);
  TABLE(m_Gacha_Campaign, m_gacha_campaign);
  TABLE(m_Gacha_Group, m_gacha_group);
  TABLE(m_Asset_Gacha_Ad, m_asset_gacha_ad);
  TABLE(m_Asset_Gacha_Ad_Member, m_asset_gacha_ad_member);

  // campaign_detail_id is the key of both m_campaign_quest and m_campaign_commu_bbs, so the id
  // alone does not tell which of them holds the details.
  TABLE(m_Campaign, m_campaign);
  TABLE(m_Campaign_Quest, m_campaign_quest);
  TABLE(m_Campaign_Commu_Bbs, m_campaign_commu_bbs);
  TABLE(m_Banner, m_banner);
  TABLE(m_Asset_News_Sale, m_asset_news_sale);
  // The member's name is not just the type's name in lower case, as it is for the other tables, so
  // it can't be derived from the type.
  TABLE(m_NewKeyCustom, m_newkey_custom);

  TABLE(m_Login_Bonus, m_login_bonus);
  TABLE(m_Login_Bonus_Incentive, m_login_bonus_incentive);
  TABLE(m_Mission_Action, m_mission_action);
  // Has its own layout, while the daily, weekly and total missions share MissionBase.
  TABLE(m_Mission_Beginner, m_mission_beginner);
  TABLE(m_Mission_Daily, m_mission_daily);
  TABLE(m_Mission_Weekly, m_mission_weekly);
  TABLE(m_Mission_Total, m_mission_total);
  TABLE(m_Mission_Incentive, m_mission_incentive);
  TABLE(m_Album_Incentive, m_album_incentive);
  TABLE(m_Album_Member, m_album_member);
  TABLE(m_Album_Novel, m_album_novel);
  TABLE(m_Birthday_Incentive, m_birthday_incentive);
  TABLE(m_Commu_Incentive, m_commu_incentive);

  // The tables of the town. One added down here leaves startCount as it is.
  TABLE(m_Commu_Facility_Cottage, m_commu_facility_cottage);
  TABLE(m_Commu_Facility_Fountain, m_commu_facility_fountain);
  TABLE(m_Commu_Facility_Library, m_commu_facility_library);
  TABLE(m_Commu_Facility_Meetingplace, m_commu_facility_meetingplace);
  TABLE(m_Commu_Facility_Visitor, m_commu_facility_visitor);
};

}  // namespace Zeph
