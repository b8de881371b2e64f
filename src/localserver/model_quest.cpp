#include "localserver/model_quest.h"

#include <stdexcept>

#include "core/config/member.h"
#include "core/config/quest.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/records/json.h"
#include "engine/store/json.h"
#include "localserver/model_quest_novel_selection.h"
#include "localserver/model_user_member.h"
#include "localserver/model_user_member_novel.h"
#include "localserver/model_user_quest.h"

namespace Zeph {

using enum GameConfig::Quest::StageCategory;

namespace {

using nlohmann::json;

json Beginning(const ModelQuestNovelSelectionBase& selection) {
  return {{"selection", selection.GetBeforeSelected()},
          {"jump_selection", selection.GetJumpSelected()},
          {"master_data", nullptr}};
}

}  // namespace

ModelQuest::ModelQuest(int stageId) : stage(Master().m_quest_stage.Find(&m_Quest_Stage::stage_id, stageId)) {
  if (!stage) throw std::runtime_error("m_Quest_Stageに選択されたstage_idが存在しません");
  const Row<m_Quest> quest = Master().m_quest.Find(&m_Quest::quest_id, stage->quest_id);
  if (!quest || quest->quest_category != int(GameConfig::Quest::Category::Main)) return;
  mQuestMain = Master().m_quest_main.Find(&m_Quest_Main::quest_id, stage->quest_id);
  if (!mQuestMain) throw std::runtime_error("m_Quest_Mainに選択されたquest_idが存在しません");
}

int ModelQuest::CheckStageCategory(const Rows<m_Quest_Stage>& stages) const {
  return stages.size() == 1 || !mQuestMain ? Novel : Ending();
}

int ModelQuest::Ending() const {
  const int memberId = mQuestMain->main_member_id;
  const Row<User_Quest_Main> way = ModelUserQuestMain(memberId).GetRow();
  if (!way || way->likeability < BAD_LIKEABILITY) return BadEnd;
  const Row<m_Main_Member> member = Master().m_main_member.Find(&m_Main_Member::main_member_id, memberId);
  return member && way->happy_key < member->happy_key ? NormalEnd : HappyEnd;
}

/// A quest's only stage is played whatever its category, and so is one of a partner's own story.
int ModelQuest::PlayedStage() const {
  if (!mQuestMain) return stage->stage_id;
  const Rows<m_Quest_Stage> stages =
      Master().m_quest_stage.Where([&](const m_Quest_Stage& other) { return other.quest_id == stage->quest_id; });
  const Row<m_Quest_Stage> played = stages.Find(&m_Quest_Stage::stage_category, CheckStageCategory(stages));
  return played ? played->stage_id : stages.front().stage_id;
}

json ModelQuest::ExecuteStart(int userMemberId) const {
  if (mQuestMain) return Beginning(ModelQuestNovelSelectionMain(PlayedStage()));
  const ModelQuestNovelSelectionMember selection(PlayedStage(), userMemberId);
  json answer = Beginning(selection);
  if (selection.IsAsked()) answer["master_data"] = selection.MasterData();
  return answer;
}

json ModelQuest::ExecuteHistory(int userMemberId) const {
  if (mQuestMain) return Beginning(ModelQuestNovelSelectionMain(stage->stage_id));
  json answer = ExecuteStart(userMemberId);
  const Row<User_Member> partner = ModelUserMember().GetRowByUserMemberId(userMemberId);
  const bool isBeforeAwakening = partner && partner->novel_status == int(GameConfig::Member::NovelStatus::Normal);
  if (!isBeforeAwakening) answer["selection"] = nullptr;
  return answer;
}

void ModelQuest::ExecuteEnd(int userMemberId, const std::vector<int>& selection) const {
  if (mQuestMain) {
    ModelQuestNovelSelectionMain(PlayedStage()).Execute(selection);
    ClearMain();
  } else {
    ModelQuestNovelSelectionMember(PlayedStage(), userMemberId).Execute(selection);
    ClearMember(userMemberId);
  }
}

/// After a first completion any episode may be read again, and the story goes on from there.
void ModelQuest::ClearMain() const {
  const int questId = stage->quest_id;
  const ModelUserQuestMain story(mQuestMain->main_member_id);
  const Row<User_Quest_Main> way = story.GetRow();
  const bool isEarlier = way && way->clear_num > 0 && way->active_quest_id != questId;
  ModelUserQuest().IncrClearNum(questId);
  const int next =
      isEarlier ? story.SetTargetNextQuestId(questId) : story.SetNextQuestId(mQuestMain->main_member_id);
  if (next == 0) CompleteMain();
  ModelUserQuest().Insert(next, 0);
}

void ModelQuest::CompleteMain() const {
  const int memberId = mQuestMain->main_member_id;
  const ModelUserQuestMain story(memberId);
  const Row<User_Quest_Main> way = story.GetRow();
  const Row<m_Main_Member> member = Master().m_main_member.Find(&m_Main_Member::main_member_id, memberId);
  const bool hasEnded = way && (way->clear_happy_flg == 1 || way->clear_normal_flg == 1 || way->clear_bad_flg == 1);
  if (member && !hasEnded) {
    ModelUserMember().InsertMember(member->ending_member_id);
    ModelUserAlbum().Insert(member->ending_member_id);
  }
  if (mQuestMain->ending_flg == 1) {
    const int ending = Ending();
    story.SetEnding(ending == BadEnd      ? "clear_bad_flg"
                    : ending == NormalEnd ? "clear_normal_flg"
                                          : "clear_happy_flg");
  }
  story.Reset();
  story.IncrClearNum();
}

/// A story that belongs to no single partner only counts.
void ModelQuest::ClearMember(int userMemberId) const {
  const ModelUserMemberNovel partner(userMemberId);
  const Row<m_Quest_Member> quest = Master().m_quest_member.Find(&m_Quest_Member::quest_id, stage->quest_id);
  if (quest && !partner.IsNext(*quest)) return;
  ModelUserQuest().IncrClearNum(stage->quest_id);
  if (quest) partner.Cleared(quest->quest_id);
}

}  // namespace Zeph
