#include "localserver/model_quest.h"

#include <stdexcept>

#include "core/config/member.h"
#include "core/config/quest.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/records/json.h"
#include "engine/store/json.h"
#include "localserver/model_quest_member.h"
#include "localserver/model_quest_novel_selection.h"
#include "localserver/model_user_member.h"

namespace Zeph {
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
  if (quest && quest->quest_category == int(GameConfig::Quest::Category::Main))
    modelQuestMain.emplace(stage->quest_id);
}

int ModelQuest::CheckStageCategory(const Rows<m_Quest_Stage>& stages) const {
  if (stages.size() == 1 || !modelQuestMain) return GameConfig::Quest::Novel;
  return modelQuestMain->CheckStageCategory();
}

/// A quest's only stage is played whatever its category, and so is one of a partner's own story.
Row<m_Quest_Stage> ModelQuest::GetQuestStageMaster() const {
  if (!modelQuestMain) return stage;
  const Rows<m_Quest_Stage> stages =
      Master().m_quest_stage.Where([&](const m_Quest_Stage& other) { return other.quest_id == stage->quest_id; });
  const Row<m_Quest_Stage> played = stages.Find(&m_Quest_Stage::stage_category, CheckStageCategory(stages));
  return played ? played : stages.At(0);
}

json ModelQuest::ExecuteStart(int userMemberId) const {
  if (modelQuestMain) return Beginning(ModelQuestNovelSelectionMain(GetQuestStageMaster()->stage_id));
  const ModelQuestNovelSelectionMember selection(GetQuestStageMaster()->stage_id, userMemberId);
  json answer = Beginning(selection);
  if (selection.IsAsked()) answer["master_data"] = selection.MasterData();
  return answer;
}

json ModelQuest::ExecuteHistory(int userMemberId) const {
  if (modelQuestMain) return Beginning(ModelQuestNovelSelectionMain(stage->stage_id));
  json answer = ExecuteStart(userMemberId);
  const Row<User_Member> partner = ModelUserMember().GetRowByUserMemberId(userMemberId);
  const bool isBeforeAwakening = partner && partner->novel_status == int(GameConfig::Member::NovelStatus::Normal);
  if (!isBeforeAwakening) answer["selection"] = nullptr;
  return answer;
}

void ModelQuest::ExecuteEnd(int userMemberId, const std::vector<int>& selection) const {
  if (modelQuestMain) {
    ModelQuestNovelSelectionMain(GetQuestStageMaster()->stage_id).Execute(selection);
    modelQuestMain->Cleared();
  } else {
    ModelQuestNovelSelectionMember(GetQuestStageMaster()->stage_id, userMemberId).Execute(selection);
    ModelQuestMember(stage->quest_id, userMemberId).Cleared();
  }
}

}  // namespace Zeph
