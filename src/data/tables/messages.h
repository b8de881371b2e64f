#pragma once

#include "data/records/record.h"

namespace Zeph {

/// A line that a partner speaks.
RECORD(AssetMessageBase, {
  int message_id = 0;
  int message_category = 0;  // when it is spoken: a GameConfig::AssetMessage category
  int member_id = 0;
  int use_type = 0;               // a GameConfig::AssetMessage::UseType: on which routes
  std::string voice_name{};       // the cue
  std::string voice_file_name{};  // the cue sheet
  std::string serif{};            // the words
  std::string pose_name{}, expression{};
  int law_member_id = 0;  // who says it on the other routes
  int chaos_member_id = 0;
});

/// Lines on the home screen, and where a partner is chosen.
struct m_Asset_Message_Home : AssetMessageBase {};

/// Lines on the title screen and in the options.
struct m_Asset_Message_System : AssetMessageBase {};

struct m_Asset_Message_Birthday : AssetMessageBase {};

/// Lines in the town.
struct m_Asset_Message_Community : AssetMessageBase {};

struct m_Asset_Message_Loading : AssetMessageBase {};

/// Lines that go with a login bonus.
struct m_Asset_Message_Login : AssetMessageBase {};

struct m_Asset_Message_Partner : AssetMessageBase {};

struct m_Asset_Message_Puzzle : AssetMessageBase {};

/// Lines of an event, by its level.
RECORD(m_Asset_Message_Event, {
  int event_id = 0, message_id = 0, message_category = 0, member_id = 0, lv_start = 0, lv_end = 0;
  std::string voice_name{}, voice_file_name{}, serif{}, pose_name{}, expression{};
});

/// What a guide says, line after line.
RECORD(m_Asset_Navigation_Message, {
  int navigation_message_id = 0, navigation_message_group_id = 0, page_id = 0;
  std::string chara_name{};
  int chara_pos_id = 0;
  std::string message{}, image_file_name{};
  int next_message_id = 0;
});

RECORD(m_Mission_Message, {
  int mission_message_id = 0, mission_id = 0;
  std::string message_1{}, message_2{};
});

/// Hints that are shown while the player waits.
RECORD(m_Asset_Download_Tips, { std::string tips{}; });

RECORD(m_Asset_Puzzle_Tips, {
  int puzzle_tips_seq_id = 0;
  std::string tips{};
});

/// The pages of the help tree.
RECORD(m_Asset_Help, {
  int help_id = 0, parent_id = 0;
  std::string title{}, about{};
  int action = 0;  // not 0: the text is a page of its own
});

/// The pictures of an explanation.
RECORD(m_Asset_Subtutorial, {
  uint64_t sub_tutorial_seq_id = 0;
  int sub_tutorial_group_id = 0;
  std::string file_name{};
});

/// The steps of the tutorial; the next one has the next order number.
RECORD(m_Tutorial, {
  int tutorial_id = 0;
  std::string name{};
  int order_no = 0;
  int end_flg = 0;  // 1: the last one
  int del_flg = 0, dl_point = 0;
});

/// Names that the tutorial proposes.
RECORD(m_Tutorial_User_Name, {
  int tutorial_user_name_id = 0;
  std::string name{};
});

RECORD(m_Config,
       { std::string config_key{}, config_value{}, custom_value{}, open_date{}, closed_date{}, comment{}; });

}  // namespace Zeph
