#include "unplayed/quest/story_members.h"

#include <algorithm>

#include "core/game_manager.h"
#include "data/partners/member.h"
#include "data/user_data_pack.h"

namespace Zeph::Quest::DataAccess {
namespace {

using GameConfig::Member::NovelType;
using Model::Member;

bool CanNextPlay(const CharaStoryData& partner) {
  const auto routes = partner.Routes();
  if (routes.empty()) return false;
  const auto& [memberId, route, isMet, questId, stories] = routes.front();
  if (questId == 0) return true;
  const auto last = std::ranges::find(stories, questId, &CharaStoryData::StoryData::quest_id);
  const auto next = std::ranges::find_if(last, stories.end(),
                                         [&](const auto& story) { return story.episode_id > last->episode_id; });
  return next != stories.end() && next->lv <= Member::GetLevel(*Member::GetCardOf(memberId), true);
}

}  // namespace

std::vector<CharaStoryData> GetStoryUserMember() {
  const std::vector<CharaStoryData> everybody = GetMemoryMember();
  std::vector<CharaStoryData> owned;
  for (const User_Member& card : GameManager::Instance()->user->user_member) {
    const auto partner = std::ranges::find(everybody, card.member_id / 10 * 10, &CharaStoryData::member_id);
    if (partner == everybody.end()) continue;
    const NovelType route = Member::GetNovelStatus(card);
    owned.push_back(*partner);
    if (route != NovelType::Normal) owned.back().normal.reset();
    if (route != NovelType::Law) owned.back().evol01.reset();
    if (route != NovelType::Chaos) owned.back().evol02.reset();
  }
  return owned;
}

std::vector<CharaStoryData> GetNewStoryMember() {
  auto members = GetStoryUserMember();
  std::erase_if(members, [](const CharaStoryData& partner) { return !CanNextPlay(partner); });
  return members;
}

}  // namespace Zeph::Quest::DataAccess
