#include "localserver/model_tutorial.h"

#include "core/config/tutorial.h"
#include "core/json/utility_json.h"
#include "core/utility_date_time.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "engine/base/log.h"
#include "engine/store/json.h"
#include "localserver/model_user_quest.h"
#include "localserver/model_user_quest_main.h"
#include "localserver/model_user_status.h"
#include "localserver/model_user_still.h"

namespace Zeph {

using nlohmann::json;

void ModelUserTutorial::Begin() const {
  if (!GetAll().empty()) return;
  Write("INSERT INTO user_tutorial (user_id, tutorial_id) VALUES (9999, ?)",
        {int(GameConfig::Tutorial::Step::SERVICE)});
}

ModelTutorial::ModelTutorial() {
  modelUserTutorial.Begin();
  userTutorial = modelUserTutorial.GetAll().At(0);
}

int ModelTutorial::GetCurrentTutorialId() const { return userTutorial->tutorial_id; }

int ModelTutorial::GetNextTutorialId() const {
  const Rows<m_Tutorial>& steps = Master().m_tutorial;
  const int current = userTutorial->tutorial_id;
  const Row<m_Tutorial> saved = steps.Find(&m_Tutorial::tutorial_id, current);
  if (saved && saved->end_flg == 1) return -1;
  const Row<m_Tutorial> next = current < 1 ? steps.At(0)
                               : saved     ? steps.Find(&m_Tutorial::order_no, saved->order_no + 1)
                                           : nullptr;
  return next ? next->tutorial_id : 0;
}

void ModelTutorial::CreateSaveData(const json& args) const {
  const int tutorialId = UtilityJson::ChangeIntItem(args.at("tutorial_id"));
  const Row<User_Status> status = ModelUserStatus().GetAll().At(0);
  if (status && status->finish_flg > 0) DAOBase::ThrowException("チュートリアルを既に突破してます");
  modelUserTutorial.UpdateRow(tutorialId);
  const Row<m_Tutorial> step = Master().m_tutorial.Find(&m_Tutorial::tutorial_id, tutorialId);
  if (!step) return;
  if (step->end_flg == 1) CreateEndData();
  UpdateUserData(args, *step);
}

void ModelTutorial::CreateEndData() const {
  ModelUserStillStory().TutorialStillSave();
  ModelUserStatus().SetFinishFlg();
}

void ModelTutorial::UpdateUserData(const json& args, const m_Tutorial& step) const {
  if (args.contains("user_name")) {
    modelUserTutorial.SetInputUserNameFlg();
    ModelUserStatus().UpdateScenarioName(UtilityJson::ChangeStringItem(args["user_name"]));
  }
  if (args.contains("member_id")) {
    const int memberId = UtilityJson::ChangeIntItem(args["member_id"]);
    const ModelUserQuestMain story(memberId);
    const Row<User_Quest_Main> way = story.GetRow();
    if (way && step.tutorial_id == int(GameConfig::Tutorial::Step::MEMBER_SELECT_NOVEL)) {
      // The first episode was read in the tutorial.
      ModelUserQuest().Insert(way->active_quest_id, 1);
      story.SetNextQuestId(memberId);
    }
    if (userTutorial->select_main_member_id != 0) return;  // the choice stands
    if (!Master().m_main_member.Find(&m_Main_Member::main_member_id, memberId)) {
      LogInfo("main_member_id Error: " + std::to_string(memberId));
      DAOBase::ThrowException("存在しない初期メンバーが選択されました");
    }
    modelUserTutorial.SetSelectMainMemberId(memberId);
    story.ChangeActiveFlag(memberId, 1);
  }
  if (step.end_flg == 1) {
    modelUserTutorial.SetFinishDate(UtilityDateTime::GetBaseChangeDateFormat(UtilityDateTime::GetServerDate()));
  }
}

}  // namespace Zeph
