/*
 * Answers what the screens ask about main stories by joining the master tables with the player's
 * progress. Offer builds the entries of both selection lists, with the conditions that decide
 * whether a partner is open. StoryOf gathers a partner's quests with their stages, from which the
 * lists of chapters and episodes are made. GetClearedBranch supplies the endings that those lists
 * may show.
 */
#include "quest/data_access.h"

#include <algorithm>

#include "core/config/quest.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member.h"
#include "data/user_data_pack.h"

namespace Zeph::Quest {
namespace {

/// An episode with what is played in it: one stage, or one for each ending.
struct Episode {
  Row<m_Quest_Main> quest;
  Rows<m_Quest_Stage> stages;

  // False for an episode without stages, so such an episode never brings a chapter into the list.
  bool HasStage(bool (*isMeant)(int category)) const {
    return std::any_of(stages.begin(), stages.end(),
                       [&](const m_Quest_Stage& stage) { return isMeant(stage.stage_category); });
  }
};

bool IsStory(int category) { return category == GameConfig::Quest::Novel; }
bool IsEnding(int category) {
  // Relies on the endings having consecutive numbers, 11 to 13. Another category placed between
  // them would count as an ending.
  return category >= GameConfig::Quest::BadEnd && category <= GameConfig::Quest::HappyEnd;
}
bool IsRead(int category) { return IsStory(category) || IsEnding(category); }

// Keeps the order of m_quest_main, which thereby becomes the order of chapters and episodes on the
// pages.
std::vector<Episode> StoryOf(MainMemberId partner) {
  std::vector<Episode> story;
  for (const auto& quest : Master().m_quest_main.Held()) {
    if (MainMemberId{quest->main_member_id} != partner) continue;
    const auto isOfQuest = [&](const m_Quest_Stage& stage) { return stage.quest_id == quest->quest_id; };
    story.push_back({quest, Master().m_quest_stage.Where(isOfQuest)});
  }
  return story;
}

bool CheckMainQuestClear(MainMemberId partner) {
  const auto way = DataAccess::GetQuestMain(partner);
  // clear_num doesn't tell which ending was reached; the flags behind IsClearBad, IsClearNormal
  // and IsClearHappy do.
  return way && way->clear_num > 0;
}

std::string NameOf(MainMemberId partner) {
  const auto person = DataAccess::GetMainChara(partner);
  return person ? person->name : "";
}

// Each relation names one story to be finished first. A partner without relations gets an empty
// list. A condition whose partner has no row keeps its place, with an empty name.
std::vector<CharaSelectData::Condition> ConditionsOf(int mainMemberId) {
  std::vector<CharaSelectData::Condition> conditions;
  for (const m_Main_Member_Relation& relation : Master().m_main_member_relation) {
    if (relation.main_member_id != mainMemberId) continue;
    const MainMemberId before{relation.relation_main_member_id};
    conditions.push_back({NameOf(before), CheckMainQuestClear(before)});
  }
  return conditions;
}

/// Nobody is offered without his voice.
void Offer(std::vector<CharaSelectData>& offered, const m_Main_Member& person) {
  if (!Master().m_asset_cv.Find(&m_Asset_Cv::cv_id, person.cv_id)) return;
  const MainMemberId id{person.main_member_id};
  offered.push_back({.main_member_id = id,
                     .member_id = MemberId{person.member_id},
                     .name = person.name,
                     .conditions = ConditionsOf(person.main_member_id),
                     .isClear = CheckMainQuestClear(id)});
}

}  // namespace

bool CharaSelectData::IsOpen() const {
  // Every condition has to be met. With an empty list this is true, so a partner without
  // conditions is open from the start.
  return std::all_of(conditions.begin(), conditions.end(), [](const Condition& one) { return one.isCleared; });
}

namespace DataAccess {

Row<m_Member> GetChara(MemberId card) { return Model::Member::GetMasterMember(static_cast<int>(card)); }

Row<User_Member> GetUserChara(uint64_t userMemberId) { return Model::Member::GetUserMember(userMemberId); }

Row<m_Main_Member> GetMainChara(MainMemberId partner) {
  return Master().m_main_member.Find(&m_Main_Member::main_member_id, static_cast<int>(partner));
}

Row<m_Main_Member> GetActiveMainChara() {
  const auto way = GetActiveUserQuest(User());
  // None also when the active story belongs to a partner without a row in m_main_member.
  return way ? GetMainChara(MainMemberId{way->main_member_id}) : nullptr;
}

Row<m_Quest_Stage> GetStage(int questId) { return Master().m_quest_stage.Find(&m_Quest_Stage::quest_id, questId); }

int GetStageId(int questId) {
  const auto stage = GetStage(questId);
  return stage ? stage->stage_id : 0;
}

std::vector<CharaSelectData> GetMainCharaSelectData() {
  // Sorted as a copy, so the master table keeps its own order.
  std::vector<m_Main_Member> people = Master().m_main_member.Copy();
  // Compares order_no first and the number only on a tie: (1, 5) comes before (1, 7), and both
  // before (2, 3).
  std::ranges::sort(people, {}, [](const auto& one) { return std::pair(one.order_no, one.main_member_id); });
  std::vector<CharaSelectData> offered;
  for (const m_Main_Member& person : people) Offer(offered, person);
  return offered;
}

std::vector<CharaSelectData> GetCharaSelectData() {
  std::vector<CharaSelectData> offered;
  for (const User_Quest_Main& way : User().user_quest_main) {
    const auto person = GetMainChara(MainMemberId{way.main_member_id});
    // Progress with a partner who is missing from the master table is passed over.
    if (person) Offer(offered, *person);
  }
  return offered;
}

Row<User_Quest_Main> GetQuestMain(MainMemberId partner) {
  return User().user_quest_main.Find(&User_Quest_Main::main_member_id, static_cast<int>(partner));
}

bool IsClear(int questId) {
  const auto quest = User().user_quest.Find(&User_Quest::quest_id, questId);
  // A quest without a row counts as unread, like one whose clear_num is 0.
  return quest && quest->clear_num > 0;
}

std::string GetChapterName(int chapterId) {
  // Chapters 0 and 9 have fixed names; any other number is put in as it is, so 3 gives "第3章".
  if (chapterId == 0) return "導入章";
  if (chapterId == 9) return "最終章";
  return "第" + std::to_string(chapterId) + "章";
}

bool IsClearBad(MainMemberId partner) {
  const auto way = GetQuestMain(partner);
  return way && way->clear_bad_flg > 0;
}

bool IsClearNormal(MainMemberId partner) {
  const auto way = GetQuestMain(partner);
  return way && way->clear_normal_flg > 0;
}

bool IsClearHappy(MainMemberId partner) {
  const auto way = GetQuestMain(partner);
  return way && way->clear_happy_flg > 0;
}

// The values are stage categories, so that CanAddToData can compare them directly with
// stage_category.
std::vector<int> GetClearedBranch(MainMemberId partner) {
  std::vector<int> reached;
  if (IsClearBad(partner)) reached.push_back(GameConfig::Quest::BadEnd);
  if (IsClearNormal(partner)) reached.push_back(GameConfig::Quest::NormalEnd);
  if (IsClearHappy(partner)) reached.push_back(GameConfig::Quest::HappyEnd);
  return reached;
}

bool CanAddToData(const m_Quest_Stage& stage, MainMemberId partner) {
  if (IsStory(stage.stage_category)) return true;
  const std::vector<int> reached = GetClearedBranch(partner);
  // The list holds nothing but endings, so a stage that is neither story nor ending is refused
  // here.
  return std::find(reached.begin(), reached.end(), stage.stage_category) != reached.end();
}

// Works in two passes: the first lists the chapters in which a shown episode was read, the second
// marks those that branch. The marking needs the finished list, since any episode of a chapter can
// set the mark, read or not.
std::vector<ChapterData> GetChapterList(MainMemberId partner) {
  const bool knowsAnEnding = !GetClearedBranch(partner).empty();
  std::vector<ChapterData> chapters;
  // Searches the list as it stands at each call, so the first pass also finds chapters that it has
  // just added.
  const auto find = [&chapters](int id) {
    return std::find_if(chapters.begin(), chapters.end(), [id](const auto& one) { return one.chapterID == id; });
  };
  const std::vector<Episode> story = StoryOf(partner);
  for (const Episode& episode : story) {
    const int id = episode.quest->chapter_id;
    // Until the player knows an ending, an episode with only ending stages doesn't bring its
    // chapter into the list. Afterwards it does, once its quest was read.
    const bool isShown = episode.HasStage(knowsAnEnding ? IsRead : IsStory) && IsClear(episode.quest->quest_id);
    if (isShown && find(id) == chapters.end()) chapters.push_back({id, GetChapterName(id), partner});
  }
  // A chapter is also listed for an episode that is still to be read.
  for (const Episode& episode : story) {
    const auto chapter = find(episode.quest->chapter_id);
    if (knowsAnEnding && chapter != chapters.end() && episode.HasStage(IsEnding)) chapter->isBranchScene = true;
  }
  return chapters;
}

// Gives one entry for each shown stage, so an episode with two shown endings appears twice, with
// the same taleID and name but different stageID.
std::vector<TaleData> GetTaleList(MainMemberId partner, int chapterId, int stageCategory) {
  // Story stages pass whatever stageCategory is; endings have to be wanted and reached. With
  // endings 11 and 12 reached, 0 shows both, 12 shows only 12, and 13 shows neither.
  const auto isShown = [&](const m_Quest_Stage& stage) {
    const bool isWanted = stageCategory == 0 || stage.stage_category == stageCategory;
    return (IsStory(stage.stage_category) || isWanted) && CanAddToData(stage, partner);
  };
  std::vector<TaleData> tales;
  for (const auto& [quest, stages] : StoryOf(partner)) {
    if (quest->chapter_id != chapterId || !IsClear(quest->quest_id)) continue;
    for (const m_Quest_Stage& stage : stages) {
      // An episode with a single stage has been read when its quest has.
      const bool isOnlyOne = stages.size() == 1 && IsRead(stage.stage_category);
      // A lone story or ending stage skips the filter, so it is listed even when stageCategory
      // names a different ending. A lone stage of another kind still goes through isShown and is
      // refused.
      if (!isOnlyOne && !isShown(stage)) continue;
      const std::string name = "第" + std::to_string(quest->episode_id) + "話";
      tales.push_back({chapterId, quest->episode_id, name, stage.stage_id, partner});
    }
  }
  return tales;
}

}  // namespace DataAccess
}  // namespace Zeph::Quest
