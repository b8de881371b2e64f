/*
 * Turns a filter into scenario numbers, and scenario numbers into titled rows, out of the master
 * tables. FindNovelIds gathers the numbers from the stages of quests and events and narrows them
 * by category, then by the sub ids. MakeRows looks up each number with GetData and has TitleOf
 * word it by category. Both ways go through GetData, so the category that filters a story is also
 * the one that shapes its title. No results are kept between calls.
 */
#include "devtools/novel_list_data.h"

#include <algorithm>
#include <array>
#include <optional>

#include "core/util_string.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member.h"
#include "data/user_data_pack.h"
#include "scenario/novel_app.h"
#include "storylibrary/quest_main_story_branch_canvas_controller.h"

namespace Zeph::Novel {
namespace {

using UtilString::Format;

/// "3話".
std::string Episode(int number) { return Format("{0}話", number); }

/// The three endings are one quest, and each has its own name.
std::string EndingName(const m_Quest_Stage& stage) {
  // A stage outside the main quests gives an empty name, and GetData then keeps the name of the
  // quest.
  const auto quest = Master().m_quest_main.Find(&m_Quest_Main::quest_id, stage.quest_id);
  if (!quest) return "";
  const auto partner = static_cast<Quest::MainMemberId>(quest->main_member_id);
  return Quest::QuestMainStoryBranchController::GetBranchName(partner, stage.stage_category);
}

/// None for a stage whose quest is missing.
template <class Stage, class Quest>
std::optional<ListOneData> Describe(const Stage& stage, const Rows<Quest>& quests) {
  // A stage without a quest still gets an entry, with a fixed name and category 0, and is thereby
  // told apart from one whose quest id leads nowhere.
  if (stage.quest_id == 0) return ListOneData{"クエストIdなし", stage.novel_id, stage.stage_id, 0, 0};
  const Row<Quest> quest = quests.Find(&Quest::quest_id, stage.quest_id);
  if (!quest) return std::nullopt;
  return ListOneData{quest->name, stage.novel_id, stage.stage_id, quest->quest_id, quest->quest_category};
}

}  // namespace

ListOneData GetData(int novelId) {
  const auto stage = Master().m_quest_stage.Find(&m_Quest_Stage::novel_id, novelId);
  if (stage) {
    // If the quest is missing, the numbers stay 0. The event tables are not asked in that case,
    // since the scenario does belong to a quest stage.
    ListOneData story = Describe(*stage, Master().m_quest).value_or(ListOneData());
    const std::string ending = EndingName(*stage);
    if (!ending.empty()) story.name = ending;
    return story;
  }
  const auto event = Master().m_event_quest_stage.Find(&m_Event_Quest_Stage::novel_id, novelId);
  const auto found = event ? Describe(*event, Master().m_event_quest) : std::nullopt;
  // Reached by a scenario that no stage has, and by an event stage whose quest is missing. The
  // scenario's number then also stands for stage and quest: 4711 becomes "未 4711" with category 0.
  return found.value_or(ListOneData{"未 " + std::to_string(novelId), novelId, novelId, novelId, 0});
}

// ---------------------------------------------------------------- which ones

namespace {

using Ids = std::vector<int>;

// Stages with a novel_id of 0 or less add nothing. Duplicates are kept.
template <class Stage>
void AddNovels(const Rows<Stage>& stages, Ids& ids) {
  for (const Stage& stage : stages) {
    if (stage.novel_id > 0) ids.push_back(stage.novel_id);
  }
}

/// In the order of the stages.
Ids GetNovelIdsFromQuestIds(const Ids& questIds) {
  Ids ids;
  for (const m_Quest_Stage& stage : Master().m_quest_stage) {
    // Inserts the scenario as often as its quest occurs in questIds: not at all for a count of 0,
    // twice if the quest was collected twice.
    if (stage.novel_id > 0) ids.insert(ids.end(), std::ranges::count(questIds, stage.quest_id), stage.novel_id);
  }
  return ids;
}

Ids OfMainMember(int mainMemberId) {
  Ids quests;
  for (const m_Quest_Main& quest : Master().m_quest_main) {
    if (quest.main_member_id == mainMemberId) quests.push_back(quest.quest_id);
  }
  return GetNovelIdsFromQuestIds(quests);
}

Ids OfPartners(int ipId, int charaId) {
  Ids quests;
  for (const m_Quest_Member& quest : Master().m_quest_member) {
    const auto card = Model::Member::GetMasterMember(quest.member_id);
    // A charaId of 0 takes in every character of the ipId. Quests whose member has no master entry
    // are passed over.
    if (card && card->ip_id == ipId && (charaId == 0 || card->chara_id == charaId))
      quests.push_back(quest.quest_id);
  }
  return GetNovelIdsFromQuestIds(quests);
}

Ids OfEvent(int eventId) {
  Ids ids;
  for (const m_Event_Quest& quest : Master().m_event_quest) {
    // The category is tested along with the event id. The outer loop runs over quests, so the
    // numbers come out grouped by quest and not in plain stage order.
    if (quest.quest_category != NovelApp::Q_CATEGORY_9_EVENT || quest.event_id != eventId) continue;
    AddNovels(Master().m_event_quest_stage.Where(
                  [&](const m_Event_Quest_Stage& stage) { return stage.quest_id == quest.quest_id; }),
              ids);
  }
  return ids;
}

Ids OfPrologues(int ipId) {
  Ids ids;
  for (const m_Quest_Stage& stage : Master().m_quest_stage) {
    const auto isListed = [&](const m_Asset_Book_Room& row) {
      return row.ip_id == ipId && row.stage_id == stage.stage_id;
    };
    // Asks whether a row exists, not how many, so a stage that is listed several times for this
    // ipId is added once.
    if (Master().m_asset_book_room.Find(isListed)) ids.push_back(stage.novel_id);
  }
  return ids;
}

}  // namespace

std::vector<int> FindNovelIds(const NovelListFilter& filter) {
  Ids all;
  AddNovels(Master().m_quest_stage, all);
  AddNovels(Master().m_event_quest_stage, all);
  if (filter.activeCategoryID == 0) return all;
  // Calls GetData for each number, which searches the tables anew; the cost grows with the number
  // of stories.
  std::erase_if(all, [&](int id) { return GetData(id).quest_category != filter.activeCategoryID; });
  if (filter.activeCategorySubID == 0) return all;
  // With a sub id the main, partner and event lists are built afresh from their own tables, not
  // cut out of what is left in all. A new category with sub ids needs its own case here; until
  // then it shows the whole category.
  switch (filter.activeCategoryID) {
    case NovelApp::Q_CATEGORY_1_MAIN:
      return OfMainMember(filter.activeCategorySubID);
    case NovelApp::Q_CATEGORY_4_PARTNER:
      return OfPartners(filter.activeCategorySubID, filter.activeCategorySubCharaID);
    case NovelApp::Q_CATEGORY_9_EVENT:
      return OfEvent(filter.activeCategorySubID);
    case NovelApp::Q_CATEGORY_10_PROLOGUE: {
      const Ids found = OfPrologues(filter.activeCategorySubID);
      // No match for the sub id shows the whole category instead of an empty list.
      return found.empty() ? all : found;
    }
    default:
      return all;
  }
}

// ---------------------------------------------------------------- what they are called

namespace {

/// "M.標編 最終章 2話 BAD 受取人不在".
std::optional<std::string> MainTitle(const ListOneData& story) {
  const auto quest = Master().m_quest_main.Find(&m_Quest_Main::quest_id, story.quest_id);
  const auto member =
      quest ? Master().m_main_member.Find(&m_Main_Member::main_member_id, quest->main_member_id) : nullptr;
  // Without quest or member there is no title, and MakeRows falls back to its plain one.
  if (!member) return std::nullopt;
  const std::string chapter = quest->chapter_id == 0   ? "導入"
                              : quest->chapter_id == 9 ? "最終"
                                                       : std::to_string(quest->chapter_id);
  // The hundreds digit picks the ending and the last two digits the episode: 12305 gives 305 / 100
  // = 3, " BAD", and episode 5. Digits 0 to 2 add nothing.
  const int ending = story.novel_id % 1000 / 100;
  const std::string end = ending < 3    ? ""
                          : ending == 3 ? " BAD"
                          : ending == 4 ? " NOR"
                          : ending == 5 ? " HAP"
                                        : std::to_string(ending);
  return Format("M.{0}編 ", member->name) + chapter + "章 " + Episode(story.novel_id % 100) + end + " " +
         story.name;
}

/// Of several, the one that is furthest on.
Row<User_Member> CardOf(const m_Member& member) {
  // Stays null if the player holds no card of this member; the title then goes without its number.
  Row<User_Member> card;
  for (const auto& other : User().user_member.Held()) {
    if (other->member_id != member.member_id) continue;
    if (!card || (other->exp >= card->exp && other->quest_id > card->quest_id)) card = other;
  }
  return card;
}

/// "P.標 素 1話8 夜勤の引き継ぎ": the number behind the episode is that of the player's card.
std::optional<std::string> PartnerTitle(const ListOneData& story, Row<User_Member>& card) {
  const auto quest = Master().m_quest_member.Find(&m_Quest_Member::quest_id, story.quest_id);
  const auto member = quest ? Model::Member::GetMasterMember(quest->member_id) : nullptr;
  if (!member) return std::nullopt;
  int episode = story.novel_id % 100;
  // Cards with a sub attribute count their episodes further on: up to rarity 3 by 2, for 4 and 5
  // by 3, above that by 4. A scenario ending in 01 on a card of rarity 4 is thus episode 1 + 3 =
  // 4.
  if (Model::Member::GetSubAttributeId(member->sub_attribute) != Model::Member::SubAttribute{}) {
    episode += member->rarity <= 3 ? 2 : member->rarity <= 5 ? 3 : 4;
  }
  // For other novel types the member's sub_attribute text itself stands here, without a space
  // behind it.
  const std::string route = quest->novel_type == 3   ? "艶 "
                            : quest->novel_type == 2 ? "純 "
                            : quest->novel_type == 1 ? "素 "
                                                     : member->sub_attribute;
  // Goes out through the reference into the row, so that a tap can start the story with this very
  // card. The other kinds of title leave the row's card null.
  card = CardOf(*member);
  return Format("P.{0} ", member->name) + route + Episode(episode) +
         (card ? std::to_string(card->user_member_id) : "") + " " + story.name;
}

/// None where a table lacks what it needs.
std::optional<std::string> TitleOf(const ListOneData& story, Row<User_Member>& card) {
  // Events, prologues and the default case take the episode from the hundreds digit: 2305 gives 3.
  // MainTitle and PartnerTitle work out their own from the last two digits.
  const std::string episode = Episode(story.novel_id % 1000 / 100);
  switch (story.quest_category) {
    case NovelApp::Q_CATEGORY_1_MAIN:
      return MainTitle(story);
    case NovelApp::Q_CATEGORY_4_PARTNER:
      return PartnerTitle(story, card);
    case NovelApp::Q_CATEGORY_9_EVENT:
      return Format("E.{0} ", story.name) + episode;
    case NovelApp::Q_CATEGORY_10_PROLOGUE:
      return story.name + episode;
    default:
      return "序章 " + episode + " " + story.name;
  }
}

// MakeRows drops stories of other categories before TitleOf sees them, so a new case there has no
// effect until its category is added here.
constexpr std::array listed = {NovelApp::Q_CATEGORY_1_MAIN, NovelApp::Q_CATEGORY_4_PARTNER,
                               NovelApp::Q_CATEGORY_9_EVENT, NovelApp::Q_CATEGORY_10_PROLOGUE,
                               NovelApp::Q_CATEGORY_99_TUTORIAL};

}  // namespace

std::vector<NovelListData> MakeRows(const std::vector<int>& novelIds) {
  std::vector<NovelListData> rows;
  for (const int id : novelIds) {
    const ListOneData story = GetData(id);
    if (std::ranges::find(listed, story.quest_category) == listed.end()) continue;
    // The row is added first because TitleOf writes the card straight into it. The reference holds
    // until the next emplace_back, which is in the next round of the loop.
    NovelListData& row = rows.emplace_back();
    const auto title = TitleOf(story, row.user_member);
    // Without a title the scenario's number takes the place of the stage, and that is what a tap
    // passes on.
    row.stage_id = title ? story.stage_id : id;
    row.title = title ? Format("<size=25><color=#DDD778FF>N:{0} / S:{1} / Q:{2}\n</color></size>", story.novel_id,
                               story.stage_id, story.quest_id) +
                            *title
                      : Format("<size=25><color=#DDD778FF>N:{0}\n</color></size>未 ", id) +
                            (story.name.empty() ? std::to_string(id) : story.name);
  }
  return rows;
}

}  // namespace Zeph::Novel
