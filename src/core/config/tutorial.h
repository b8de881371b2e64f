#pragma once

#include "core/config/table.h"

namespace Zeph::GameConfig::Tutorial {

enum class Step {
  SERVICE = 1,
  FIRST_DOWNLOAD = 2,
  STORY1 = 3,
  OP = 4,
  TUTORIAL_DOWNLOAD = 5,
  STORY2 = 6,
  NAME_INPUT = 10,
  STORY3 = 11,
  STORY4 = 21,
  STORY5 = 22,
  MEMBER_SELECT = 30,
  MEMBER_SELECT_NOVEL = 31,
  REWARD_SELECT = 40,
  BLANK = 41,
  DOWNLOAD = 42,
  PARTNER_ORGANIZATION = 50,
  PARTNER_REINFORCEMENT = 60,
  PARTNER_REINFORCEMENT_AFTER = 61,
  HOME_AFTER = 62,
  LOGIN_BONUS = 70,
  GACHA_NEWS = 71,
  BEGINNER = 80,
  END = 100,
  PUZZLE_PLAY_PIECE = 180,
  PUZZLE_PLAY_BOMB = 181,
  PUZZLE_PLAY_IPBOMB = 182,
  PUZZLE_PLAY_SKILL = 183,
  PUZZLE_PLAY_HEAL = 184,
  PUZZLE_PLAY_FEVER_AND_JEWEL = 185,
};

inline constexpr Step END_STEP = Step::END;

/// The way through the tutorial; steps beside it have no successor.
inline constexpr auto nextStepList = MakeTable<Step, Step>({
    {Step::SERVICE, Step::STORY1},
    {Step::STORY1, Step::OP},
    {Step::OP, Step::STORY2},
    {Step::STORY2, Step::NAME_INPUT},
    {Step::NAME_INPUT, Step::STORY3},
    {Step::STORY3, Step::STORY4},
    {Step::STORY4, Step::STORY5},
    {Step::STORY5, Step::MEMBER_SELECT},
    {Step::MEMBER_SELECT, Step::BLANK},
    {Step::BLANK, Step::END},
    {Step::END, Step::END},
});

/// The scenario that a story step plays.
inline constexpr auto scenarioStage = MakeTable<Step, const char*>({
    {Step::STORY1, "990000010"},
    {Step::STORY2, "990000020"},
    {Step::STORY3, "990000030"},
    {Step::STORY4, "990000050"},
    {Step::STORY5, "990000060"},
});

/// The search_member_id of its pictures: they belong to no partner.
inline constexpr int STILLS = 99;

}  // namespace Zeph::GameConfig::Tutorial

namespace Zeph::GameConfig::Navigation {

/// Groups of the guide's messages.
enum class Group {
  STEP1 = 1,
  STEP2 = 2,
  STEP3 = 3,
  STEP4 = 4,
  STEP5 = 5,
  STEP6 = 6,
  STEP7 = 7,
  STEP8 = 8,
  STEP9 = 9,
  PUZZLE_COMPLETE = 10,
  HOME = 20001,
  PARTNER_ORGANIZATION = 21001,
  PARTNER_REINFORCEMENT = 22001,
  REINFORCEMENT_COMPLETE = 23001,
  BEGINNER_HOME = 30001,
  BEGINNER = 31001,
  DEBUG_STEP1 = 100001,
  DEBUG_STEP2 = 100002,
  DEBUG_STEP3 = 100003,
  DEBUG_STEP4 = 100004,
  DEBUG_STEP5 = 100005,
  DEBUG_STEP6 = 100006,
};

}  // namespace Zeph::GameConfig::Navigation

/// Groups of an explanation's pictures.
namespace Zeph::GameConfig::Explain {

inline constexpr int SUB_TUTORIAL_CURRENTSTORY_TOP = 107001;

}  // namespace Zeph::GameConfig::Explain
