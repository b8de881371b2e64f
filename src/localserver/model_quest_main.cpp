#include "localserver/model_quest_main.h"

#include <stdexcept>

#include "core/config/quest.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "localserver/model_user_member.h"
#include "localserver/model_user_quest.h"

namespace Zeph {

using namespace GameConfig::Quest;

namespace {

Row<m_Quest_Main> MasterOf(int questId) {
  const Row<m_Quest_Main> quest = Master().m_quest_main.Find(&m_Quest_Main::quest_id, questId);
  if (!quest) throw std::runtime_error("m_Quest_Mainに選択されたquest_idが存在しません");
  return quest;
}

Row<m_Main_Member> MemberOf(const m_Quest_Main& quest) {
  return Master().m_main_member.Find(&m_Main_Member::main_member_id, quest.main_member_id);
}

}  // namespace

ModelQuestMain::ModelQuestMain(int quest)
    : questId(quest), masterData(MasterOf(quest)), modelUserQuestMain(masterData->main_member_id) {}

int ModelQuestMain::CheckStageCategory() const {
  const Row<User_Quest_Main> way = modelUserQuestMain.GetRow();
  const Row<m_Main_Member> member = MemberOf(*masterData);
  return way ? EndingFor(way->likeability, way->happy_key, member ? member->happy_key : 0) : BadEnd;
}

/// After a first completion any episode may be read again, and the story goes on from there.
void ModelQuestMain::Cleared() const {
  const Row<User_Quest_Main> way = modelUserQuestMain.GetRow();
  const bool isEarlier = way && way->clear_num > 0 && way->active_quest_id != questId;
  ModelUserQuest().IncrClearNum(questId);
  const int next = isEarlier ? modelUserQuestMain.SetTargetNextQuestId(questId)
                             : modelUserQuestMain.SetNextQuestId(masterData->main_member_id);
  if (next == 0) Complete();
  ModelUserQuest().Insert(next, 0);
}

void ModelQuestMain::Complete() const {
  const Row<User_Quest_Main> way = modelUserQuestMain.GetRow();
  const Row<m_Main_Member> member = MemberOf(*masterData);
  const bool hasEnded = way && (way->clear_happy_flg == 1 || way->clear_normal_flg == 1 || way->clear_bad_flg == 1);
  if (member && !hasEnded) {
    ModelUserMember().InsertMember(member->ending_member_id);
    ModelUserAlbum().Insert(member->ending_member_id);
  }
  if (masterData->ending_flg == 1) {
    const int ending = CheckStageCategory();
    if (ending == BadEnd) modelUserQuestMain.SetEndingBad();
    if (ending == NormalEnd) modelUserQuestMain.SetEndingNormal();
    if (ending == HappyEnd) modelUserQuestMain.SetEndingHappy();
  }
  modelUserQuestMain.Reset();
  modelUserQuestMain.IncrClearNum();
}

}  // namespace Zeph
