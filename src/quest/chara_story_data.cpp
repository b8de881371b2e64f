/*
 * Joins the master tables of cards, quests and stages with the player's cards and album into
 * partners and the routes of their own stories. GetNormalMember makes the partners from their
 * first cards. GetMemoryMember takes that list, groups the episodes of GetStoryList by card and
 * route, and has ReadRoute fill in each route. The results are copies, so later changes of the
 * tables don't reach them.
 */
#include "quest/chara_story_data.h"

#include <algorithm>
#include <map>
#include <unordered_map>
#include <utility>

#include "core/config/quest.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member.h"
#include "data/partners/novel_route.h"
#include "data/user_data_pack.h"

namespace Zeph::Quest {
namespace {

using GameConfig::Member::NovelType;
using Model::Member;
using HaveChara = CharaStoryData::HaveChara;
using StoryData = CharaStoryData::StoryData;
using Stories = std::map<std::pair<int, NovelType>, std::vector<StoryData>>;

bool IsAwakened(const m_Member& card) {
  return Member::GetSubAttributeId(card.sub_attribute) == GameConfig::Member::SubAttribute::A;
}

// Gives a route even when the player has nothing for it: without a card the id and level are 0,
// without an album page isMet is false, and without episodes storyList is empty. So a filled
// optional doesn't mean that the route was read or written.
HaveChara ReadRoute(int memberId, NovelType route, const Stories& stories) {
  const Row<User_Album> page = Member::GetUserAlbum(memberId, route);
  const auto own = stories.find({memberId, route});
  // Law and Chaos are looked up under the same member_id, so only the card's novel_status tells
  // which of the two it reads.
  const auto card = User().user_member.Find([&](const User_Member& one) {
    // His first card reads the first route, whatever it says.
    return one.member_id == memberId &&
           (route == NovelType::Normal || NovelRoute::GetNovelTypeFromStatus(one.novel_status) == int(route));
  });
  return {.user_member_id = card ? card->user_member_id : 0,
          .lv = card ? Member::GetLevel(*card, true) : 0,
          .member_id = memberId,
          .novelStatus = route,
          .isMet = page != nullptr,
          .quest_id = page ? page->quest_id : 0,
          .storyList = own == stories.end() ? std::vector<StoryData>() : own->second};
}

}  // namespace

// Each of the three rows is read below, so a single missing one gives up the partner. The routes
// stay unset here; GetMemoryMember fills them.
std::optional<CharaStoryData> CharaStoryData::Of(const m_Member& card) {
  const auto person = Master().m_asset_chara.Find(&m_Asset_Chara::chara_id, card.chara_id);
  const auto voice = Master().m_asset_cv.Find(&m_Asset_Cv::cv_id, card.cv_id);
  const auto title = Master().m_asset_ip.Find(&m_Asset_Ip::ip_id, card.ip_id);
  if (!person || !voice || !title) return {};
  return CharaStoryData{card.member_id, title->ip_id, title->name, person->name, person->kana,
                        person->about,  voice->cv_id, voice->name, card.rarity,  card.attribute};
}

// GetMemoryMember sets evol01 and evol02 together, so for an awakened partner this gives Chaos,
// whether or not the player has read it.
std::optional<HaveChara> CharaStoryData::GetChara() const { return evol02 ? evol02 : evol01 ? evol01 : normal; }

std::vector<HaveChara> CharaStoryData::Routes() const {
  std::vector<HaveChara> routes;
  // The order is Normal, Law, Chaos. A route without episodes is left out, but one that the player
  // hasn't met stays in.
  for (const auto& route : {normal, evol01, evol02}) {
    if (route && !route->storyList.empty()) routes.push_back(*route);
  }
  return routes;
}

bool CharaStoryData::IsMet() const {
  return (normal && normal->isMet) || (evol01 && evol01->isMet) || (evol02 && evol02->isMet);
}

namespace DataAccess {

// Gives one entry for each pair of episode and stage: an episode whose quest has two stages
// appears twice, with the same episode_id and different stage_id.
std::vector<StoryData> GetStoryList() {
  // The pointers lead into the master table and are used only during this call; names and texts
  // are copied into the entries.
  std::unordered_map<int, const m_Quest*> quests;
  for (const m_Quest& quest : Master().m_quest) {
    if (quest.quest_category == int(GameConfig::Quest::Category::Partner)) quests.emplace(quest.quest_id, &quest);
  }
  std::unordered_map<int, std::vector<int>> stages;
  for (const m_Quest_Stage& stage : Master().m_quest_stage) stages[stage.quest_id].push_back(stage.stage_id);

  std::vector<StoryData> stories;
  for (const m_Quest_Member& episode : Master().m_quest_member) {
    const auto quest = quests.find(episode.quest_id);
    if (quest == quests.end()) continue;
    // For a quest without stages the index makes an empty list, so its episode adds nothing.
    for (const int stage : stages[episode.quest_id]) {
      stories.push_back({episode.member_id, episode.quest_id, stage, episode.episode_id, quest->second->name,
                         quest->second->about, episode.lv, static_cast<NovelType>(episode.novel_type)});
    }
  }
  return stories;
}

std::vector<CharaStoryData> GetNormalMember() {
  std::vector<Row<m_Member>> cards;
  for (const auto& card : Master().m_member.Held()) {
    // Awakened cards are left out, because a partner would otherwise be listed once more for his
    // second card.
    if (Member::IsPartner(card) && !IsAwakened(*card)) cards.push_back(card);
  }
  // Stable, so cards with the same order_no keep the order of the table.
  std::ranges::stable_sort(cards, {}, [](const auto& card) { return card->order_no; });

  std::vector<CharaStoryData> people;
  for (const auto& card : cards) {
    if (auto person = CharaStoryData::Of(*card)) people.push_back(std::move(*person));
  }
  return people;
}

std::vector<CharaStoryData> GetMemoryMember() {
  Stories stories;
  for (StoryData& story : GetStoryList()) {
    // The map is keyed by card and route, as ReadRoute looks it up. The move empties only the
    // texts of the temporary list, and the key is made before it.
    stories[{story.member_id, story.novel_type}].push_back(std::move(story));
  }
  std::vector<CharaStoryData> people = GetNormalMember();
  for (CharaStoryData& person : people) {
    person.normal = ReadRoute(person.member_id, NovelType::Normal, stories);
    const Row<m_Member> awakened = Member::GetAwakenedMember(person.member_id);
    // Without an awakened card evol01 and evol02 stay unset, which GetChara, Routes and IsMet all
    // allow for.
    if (!awakened || !IsAwakened(*awakened)) continue;
    // The later routes are read under the awakened card's id, while person.member_id remains that
    // of the first card.
    person.evol01 = ReadRoute(awakened->member_id, NovelType::Law, stories);
    person.evol02 = ReadRoute(awakened->member_id, NovelType::Chaos, stories);
  }
  return people;
}

}  // namespace DataAccess
}  // namespace Zeph::Quest
