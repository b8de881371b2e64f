#include "localserver/model_user_member_novel.h"

#include <algorithm>

#include "core/config/member.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/novel_route.h"
#include "engine/base/log.h"
#include "localserver/model_user_member.h"

namespace Zeph {

using namespace GameConfig::Member;

ModelUserMemberNovel::ModelUserMemberNovel(int userMemberId)
    : userData(ModelUserMember().GetRowByUserMemberId(userMemberId)) {}

void ModelUserMemberNovel::Cleared(int questId) const {
  const int id = static_cast<int>(userData->user_member_id);
  const int route = NovelRoute::GetNovelTypeFromStatus(userData->novel_status);
  ModelUserAlbum().Set(userData->member_id, questId, route);
  ModelUserMember().SetQuestId(id, questId);
  int last = 0;
  for (const m_Quest_Member& quest : Master().m_quest_member) {
    const bool isOfRoute = quest.member_id == userData->member_id && quest.novel_type == route;
    if (isOfRoute) last = std::max(last, quest.quest_id);
  }
  if (last == questId) TranceMember();
}

/// He awakens, or his other route begins.
void ModelUserMemberNovel::TranceMember() const {
  // Read anew: the last episode's choices count, too.
  const Row<User_Member> partner =
      ModelUserMember().GetRowByUserMemberId(static_cast<int>(userData->user_member_id));
  const auto begin = [&](int memberId, NovelStatus status) {
    ModelUserMember().SetRoute(static_cast<int>(partner->user_member_id), memberId, int(status));
  };
  switch (static_cast<NovelStatus>(partner->novel_status)) {
    case NovelStatus::Normal: {
      const int awakened = partner->member_id + 1;
      if (!Master().m_member.Find(&m_Member::member_id, awakened)) {
        return LogError("覚醒後メンバーのマスターデータが取得できません: " + std::to_string(awakened));
      }
      begin(awakened, partner->law_param < partner->chaos_param ? NovelStatus::Chaos : NovelStatus::Law);
      return ModelUserAlbum().Insert(awakened);
    }
    case NovelStatus::Law:
      return begin(partner->member_id, NovelStatus::ReleaseLaw);
    case NovelStatus::Chaos:
      return begin(partner->member_id, NovelStatus::ReleaseChaos);
    default:
      return LogInfo("既にルートを解放済みです");
  }
}

}  // namespace Zeph
