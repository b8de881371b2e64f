#include "localserver/model_quest_member.h"

#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/novel_route.h"
#include "localserver/model_user_quest.h"

namespace Zeph {

ModelQuestMember::ModelQuestMember(int quest, int userMemberId)
    : questId(quest),
      masterData(Master().m_quest_member.Find(&m_Quest_Member::quest_id, quest)),
      modelUserMemberNovel(userMemberId) {}

bool ModelQuestMember::Check() const {
  if (!masterData) return true;
  const Row<User_Member>& partner = modelUserMemberNovel.GetUserData();
  if (!partner || partner->member_id != masterData->member_id) return false;
  if (NovelRoute::GetNovelTypeFromStatus(partner->novel_status) != masterData->novel_type) return false;
  const Row<m_Quest_Member> before = Master().m_quest_member.Find([&](const m_Quest_Member& other) {
    return other.quest_id + 1 == questId && other.novel_type == masterData->novel_type;
  });
  return partner->quest_id == (before ? before->quest_id : 0);
}

void ModelQuestMember::Cleared() const {
  if (!Check()) return;
  ModelUserQuest().IncrClearNum(questId);
  if (masterData) modelUserMemberNovel.Cleared(questId);
}

}  // namespace Zeph
