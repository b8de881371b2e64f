#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "core/config/member.h"

namespace Zeph {
struct m_Member;
}

namespace Zeph::Quest {

/// A partner with his own stories, which take three routes.
struct CharaStoryData {
  /// An episode, and the stage in which it is played.
  struct StoryData {
    int member_id = 0, quest_id = 0, stage_id = 0, episode_id = 0;
    std::string title{}, about{};
    int lv = 0;  // the level that opens it
    GameConfig::Member::NovelType novel_type{};
  };
  /// A route. The two after his awakening belong to a card of their own.
  struct HaveChara {
    uint64_t user_member_id = 0;  // the player's card that reads it, with its level; 0 without one
    int lv = 0;
    int member_id = 0;
    GameConfig::Member::NovelType novelStatus{};
    /// The player has met him there, and has read up to this episode.
    bool isMet = false;
    int quest_id = 0;
    std::vector<StoryData> storyList{};

    /// An awakening opens both of its roads at once: there he has to have read something.
    bool is_played() const {
      return isMet && (novelStatus == GameConfig::Member::NovelType::Normal || quest_id != 0);
    }
    /// Whatever the name says: it was played, and the player still has the card.
    bool IsNoMet() const { return is_played() && user_member_id != 0; }
    bool IsLastStory() const { return !storyList.empty() && storyList.back().quest_id == quest_id; }
  };

  int member_id = 0, ip_id = 0;
  std::string ip_name{}, chara_name{}, chara_kana{}, description{};
  int cv_id = 0;
  std::string cv_actor{};
  int rarity = 0;
  std::string attribute{};
  std::optional<HaveChara> normal{}, evol01{}, evol02{};

  /// Whose card it is. None when he lacks his person, his voice or his work.
  static std::optional<CharaStoryData> Of(const m_Member& card);
  /// The furthest route that there is, or none.
  std::optional<HaveChara> GetChara() const;
  /// Those that somebody has written.
  std::vector<HaveChara> Routes() const;
  bool IsMet() const;
};

namespace DataAccess {

/// The episodes of all partners' own stories, as their tables list them.
std::vector<CharaStoryData::StoryData> GetStoryList();
/// All partners in their order, each with his first card and without his routes.
std::vector<CharaStoryData> GetNormalMember();
/// The same with their routes, and how far the player has read them.
std::vector<CharaStoryData> GetMemoryMember();

}  // namespace DataAccess
}  // namespace Zeph::Quest
