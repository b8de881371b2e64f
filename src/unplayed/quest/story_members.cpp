/*
 * Joins the player's partner cards with the stories that GetMemoryMember gives for their base
 * cards. GetStoryUserMember writes the card's level and quest into the route that the card is on,
 * and IsNextPlay reads them there when GetNewStoryMember sorts out the cards that can't go on.
 */
#include "unplayed/quest/story_members.h"

#include <algorithm>

#include "data/packs.h"
#include "data/partners/member.h"
#include "data/tables/partners.h"
#include "data/user_data_pack.h"

namespace Zeph::Quest::DataAccess {
namespace {

using GameConfig::Member::NovelType;
using Model::Member;

/// Whether the route has a next episode, and the card's level opens it.
bool IsNextPlay(const CharaStoryData::HaveChara& reached) {
  const auto& [card, level, memberId, route, isMet, questId, stories] = reached;
  // Without a quest so far, any story at all is enough; the level isn't asked.
  if (questId == 0) return !stories.empty();
  const auto last = std::ranges::find(stories, questId, &CharaStoryData::StoryData::quest_id);
  // Looks for a higher episode, not just the next entry: after the first quest of episode 2 in 1,
  // 2, 2, 3 it finds 3. When questId isn't in the list, the range is empty, so the comparison
  // never reads through last.
  const auto next = std::ranges::find_if(last, stories.end(),
                                         [&](const auto& story) { return story.episode_id > last->episode_id; });
  return next != stories.end() && next->lv <= level;
}

bool CanNextPlay(const CharaStoryData& partner) {
  const auto route = partner.GetChara();
  return route && IsNextPlay(*route);
}

}  // namespace

std::vector<CharaStoryData> GetStoryUserMember() {
  const std::vector<CharaStoryData> everybody = GetMemoryMember();
  std::vector<CharaStoryData> owned;
  for (const User_Member& card : User().user_member) {
    const Row<m_Member> own = Member::GetMasterMember(card);
    // Card 10203 is looked up as 10200, the id of its base card.
    const auto partner = std::ranges::find(everybody, card.member_id / 10 * 10, &CharaStoryData::member_id);
    auto shown = Member::IsPartner(own) ? CharaStoryData::Of(*own) : std::nullopt;
    if (!shown || partner == everybody.end()) continue;
    const NovelType route = Member::GetNovelStatus(card);
    // Takes the route by value: the card's figures go into a copy, so several cards of one partner
    // each keep their own.
    const auto read = [&card](std::optional<CharaStoryData::HaveChara> way) {
      if (way) {
        way->user_member_id = card.user_member_id;
        way->lv = Member::GetLevel(card, true);
        way->quest_id = card.quest_id;
      }
      return way;
    };
    if (route == NovelType::Normal) shown->normal = read(partner->normal);
    if (route == NovelType::Law) shown->evol01 = read(partner->evol01);
    if (route == NovelType::Chaos) shown->evol02 = read(partner->evol02);
    owned.push_back(std::move(*shown));
  }
  return owned;
}

std::vector<CharaStoryData> GetNewStoryMember() {
  auto members = GetStoryUserMember();
  std::erase_if(members, [](const CharaStoryData& partner) { return !CanNextPlay(partner); });
  return members;
}

}  // namespace Zeph::Quest::DataAccess
