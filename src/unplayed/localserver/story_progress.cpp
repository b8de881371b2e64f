/*
 * Answers questions about story progress from the local tables and makes the few changes that go
 * with them. The functions keep no state: each builds its table objects anew, so a result shows
 * the rows as they are at the call. The history functions filter whole tables and reduce the rows
 * to their selections.
 */
#include "unplayed/localserver/story_progress.h"

#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/novel_route.h"
#include "engine/base/log.h"
#include "localserver/model_history.h"
#include "localserver/model_tutorial.h"
#include "localserver/model_user_member.h"
#include "localserver/model_user_quest_main.h"

namespace Zeph::StoryProgress {
namespace {

template <class T>
std::vector<int> SelectionsOf(const Rows<T>& made) {
  std::vector<int> selections;
  for (const T& choice : made) selections.push_back(choice.selection);
  return selections;
}

struct SecretAlbum : ModelUserAlbum {
  void SetVoice(int memberId, int novelType) const {
    Write("UPDATE user_album SET secret_voice = 1 WHERE member_id = ? AND novel_type = ?", {memberId, novelType});
  }
};

}  // namespace

int GetClearNum() {
  const auto hasEnded = [](const User_Quest_Main& way) { return way.clear_num > 0; };
  // Rows with a clear_num of 0, 2 and 1 count as two stories, since repeated endings of one add
  // nothing.
  return static_cast<int>(ModelUserQuestMain(0).GetAll().Where(hasEnded).size());
}

int GetClearCount(int mainMemberId) {
  const auto way = ModelUserQuestMain(mainMemberId).GetRow();
  return way ? way->clear_num : 0;
}

void Reset() {
  const ModelUserQuestMain story = ModelUserQuestMain::Active();
  const auto way = story.GetRow();
  // A story that has no row is treated like one without an ending.
  if (!way || way->clear_num == 0) return LogInfo("一度もエンディングクリアしていないのでリセットできません");
  story.Reset();
  story.SetFirstQuest();
}

std::vector<int> GetHistoryOfRound(int stageId, int round) {
  return SelectionsOf(ModelHistoryQuestMain().GetAll().Where(
      [&](const History_Quest_Main& choice) { return choice.stage_id == stageId && choice.round == round; }));
}

std::vector<int> GetHistoryOfPartner(int stageId, int userMemberId) {
  return SelectionsOf(ModelHistoryQuestMember().GetAll().Where([&](const History_Quest_Member& choice) {
    return choice.stage_id == stageId && choice.user_member_id == userMemberId;
  }));
}

bool isSetSecretVoice(int userMemberId) {
  const auto partner = ModelUserMember().GetRowByUserMemberId(userMemberId);
  if (!partner) return false;
  const Rows<User_Album> album = ModelUserAlbum().GetAssocByMemberId(partner->member_id);
  if (album.empty()) {
    DAOBase::ShowError("対象パートナーが図鑑に登録されていません:" + std::to_string(partner->member_id));
  }
  const auto page = album.Find(&User_Album::novel_type, NovelRoute::GetNovelTypeFromStatus(partner->novel_status));
  // A route without a page counts as locked, as does a page whose secret_voice is 0; only a 1
  // gives false.
  return !page || page->secret_voice != 1;
}

// An UPDATE adds no row, so without a page for this member and route nothing is changed.
void SetVoice(int memberId, int novelType) { SecretAlbum().SetVoice(memberId, novelType); }

void CheckReturn(int requestTutorialId) {
  const Rows<m_Tutorial>& steps = Master().m_tutorial;
  const auto wanted = steps.Find(&m_Tutorial::tutorial_id, requestTutorialId);
  const auto saved = steps.Find(&m_Tutorial::tutorial_id, ModelTutorial().GetCurrentTutorialId());
  // Steps are compared by order_no, not by id. With a saved order of 30, a wanted 20 throws, while
  // 30 and 40 pass. An id that the master data doesn't know, on either side, passes too.
  if (wanted && saved && wanted->order_no < saved->order_no) {
    DAOBase::ThrowException("チュートリアルを戻ることはできません");
  }
}

}  // namespace Zeph::StoryProgress
