#include "localserver/model_user_quest_main.h"

#include "core/config/quest.h"
#include "core/util_random.h"
#include "data/master_data_pack.h"
#include "data/packs.h"

namespace Zeph {
namespace {

/// The quests of a partner's main story.
Rows<m_Quest_Main> StoryOf(int mainMemberId) {
  return Master().m_quest_main.Where(
      [&](const m_Quest_Main& quest) { return quest.main_member_id == mainMemberId; });
}

/// 0 after the last; the first one follows a quest that doesn't belong to the story.
int QuestAfter(int questId, const Rows<m_Quest_Main>& story) {
  size_t next = 0;
  for (size_t i = 0; i < story.size(); ++i) {
    if (story[i].quest_id == questId) next = i + 1;
  }
  return next < story.size() ? story[next].quest_id : 0;
}

}  // namespace

ModelUserQuestMain::ModelUserQuestMain(int mainMember) : DAOTable("user_quest_main"), mainMemberId(mainMember) {}

ModelUserQuestMain ModelUserQuestMain::Active() {
  const Row<User_Quest_Main> active = ModelUserQuestMain(0).Read("WHERE active_flg = 1").At(0);
  return ModelUserQuestMain(active ? active->main_member_id : 0);
}

Row<User_Quest_Main> ModelUserQuestMain::GetRowByMainMemberId(int id) const {
  return Read("WHERE main_member_id = ?", {id}).At(0);
}

int ModelUserQuestMain::GetRound() const {
  const Row<User_Quest_Main> way = GetRow();
  return way ? way->round : 0;
}

void ModelUserQuestMain::CreateDefaultData() const {
  DeleteAll();
  AddMissing();
  if (GetRowByMainMemberId(1)) ChangeActiveFlag(1, 1);
}

void ModelUserQuestMain::AddMissing() const {
  const Rows<User_Quest_Main> known = GetAll();
  std::string user;
  const int count = static_cast<int>(Master().m_main_member.size());
  for (int i = 0; i < count; ++i) {
    if (known.Find(&User_Quest_Main::main_member_id, i + 1)) continue;
    if (user.empty()) user = std::to_string(UtilRandom::Range(111111, 999999));
    const auto first = StoryOf(i + 1).At(0);
    Write(
        "INSERT INTO user_quest_main (user_id, main_member_id, active_quest_id, active_step, round) "
        "VALUES (?, ?, ?, 1, 1)",
        {std::stoll(user + std::to_string(i)), i + 1, first ? first->quest_id : 0});
  }
}

void ModelUserQuestMain::ChangeActiveFlag(int id, int flg) const {
  if (!GetRowByMainMemberId(id)) ThrowException("このパートナーの物語は\nまだ届いていません");
  Write("UPDATE user_quest_main SET active_flg = CASE main_member_id WHEN ? THEN ? ELSE 0 END", {id, flg});
}

void ModelUserQuestMain::SetFirstQuest() const {
  UpdateActiveQuestId(mainMemberId, QuestAfter(0, StoryOf(mainMemberId)));
}

int ModelUserQuestMain::SetNextQuestId(int id) const {
  const auto way = GetRowByMainMemberId(id);
  const int active = way ? way->active_quest_id : 0;
  const Rows<m_Quest_Main> story = StoryOf(id);
  // An episode that this package lacks waits for one that has it.
  if (active != 0 && !story.Find(&m_Quest_Main::quest_id, active)) return active;
  const int next = QuestAfter(active, story);
  UpdateActiveQuestId(id, next);
  return next;
}

int ModelUserQuestMain::SetTargetNextQuestId(int targetQuestId) const {
  const int next = QuestAfter(targetQuestId, StoryOf(mainMemberId));
  UpdateActiveQuestId(mainMemberId, next);
  return next;
}

void ModelUserQuestMain::UpdateActiveQuestId(int id, int questId) const {
  Write("UPDATE user_quest_main SET active_quest_id = ?, active_step = 1 WHERE main_member_id = ?", {questId, id});
}

void ModelUserQuestMain::SetHappyKey(int happyKey) const {
  if (happyKey >= 1) Change("happy_key = happy_key + 1");
}

void ModelUserQuestMain::AddLikeability(int likeability) const {
  Change("likeability = min(max(likeability + ?, 0), ?)", {likeability, GameConfig::Quest::LIMIT_LIKEABILITY});
}

void ModelUserQuestMain::Reset() const {
  Change("round = round + 1, active_quest_id = 0, active_step = 0, likeability = 0, happy_key = 0");
}

void ModelUserQuestMain::Change(const std::string& changes, SqlValues values) const {
  values.push_back(mainMemberId);
  Write("UPDATE user_quest_main SET " + changes + " WHERE main_member_id = ?", values);
}

}  // namespace Zeph
