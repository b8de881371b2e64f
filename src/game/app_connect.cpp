/*
 * Builds the requests that several screens send and passes them to GameManager::AccessRequest,
 * which may answer within the same call. Answers that carry the player's data are stored in the
 * objects GameManager shares before the caller's action runs, so that action can read the new
 * state. Starting a stage takes one step more: the active main story is looked up first, and its
 * quest may put another stage in place of the one asked for.
 */
#include "game/app_connect.h"

#include "core/config/game_config.h"
#include "core/json/utility_json.h"
#include "core/settings/util_player_prefs.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/user_data_pack.h"
#include "data/user_info.h"
#include "data/user_still_list_data.h"
#include "engine/base/log.h"
#include "engine/store/json.h"
#include "game/game_manager.h"
#include "localserver/model_quest.h"
#include "localserver/model_user_quest_main.h"
#include "net/game_lib_data.h"

namespace Zeph::AppConnect {
namespace {

using nlohmann::json;

// Only what the answer holds is replaced. Without a table the player's data stay as they were, and
// without a token the one that UserInit has cleared stays empty.
void TakeUser(const json& answer) {
  GameManager& game = *GameManager::Instance();
  if (answer.contains("table")) game.user->FromJson(answer["table"].dump());
  if (answer.contains("auth_token")) game.userInfo->authToken = UtilityJson::ChangeStringItem(answer["auth_token"]);
}

/// The main story that is being read. One that hasn't begun begins now, and has no stages to choose from yet.
int ActiveQuest() {
  UserDataPack& user = User();
  const Row<User_Quest_Main> active = GetActiveUserQuest(user);
  // No active story gives 0, and StageToPlay then looks for the stages of quest 0.
  if (!active) return 0;
  if (active->active_quest_id == 0) {
    const ModelUserQuestMain model(active->main_member_id);
    model.SetFirstQuest();
    user.user_quest_main = model.GetAll();
  }
  return active->active_quest_id;
}

/// A quest with several stages has one for each ending. Another quest's stage is what was asked for.
int StageToPlay(int asked) {
  const int questId = ActiveQuest();
  const Rows<m_Quest_Stage> stages =
      Master().m_quest_stage.Where([&](const m_Quest_Stage& stage) { return stage.quest_id == questId; });
  // The stage asked for stands unless the quest has two stages or more and it is one of them. Say
  // the quest has stages 11 and 12: asked for 11, with 12 in the category that fits, the answer is
  // 12; asked for 30, it stays 30.
  if (stages.size() < 2 || !stages.Find(&m_Quest_Stage::stage_id, asked)) return asked;
  const int category = ModelQuest(asked).CheckStageCategory(stages);
  const Row<m_Quest_Stage> chosen = stages.Find(&m_Quest_Stage::stage_category, category);
  return chosen ? chosen->stage_id : asked;
}

}  // namespace

void BlankRequest(bool, const AnswerAction& successCallBack, const AnswerAction&) {
  // The action runs before this returns, so the caller must have set up what it reads, as
  // GameManager::Initialize does with ReadyCB.
  if (successCallBack) successCallBack({});
}

void UserInit(AnswerAction successCallBack, AnswerAction errorCallBack) {
  GameManager& game = *GameManager::Instance();
  // The kept time goes before the request does, so that CheckDateUpdate has no earlier day to
  // compare with until it stores a new one.
  UtilPlayerPrefs::DeleteKey(GameConfig::PlayerPrefs::NETWORK_TIME);
  game.userInfo->authToken.clear();
  ConnectContainer request("user/init");
  request.isUpdateCheck = false;
  request.commonParams["xuid"] = game.gameLibData->xuid;
  const AnswerAction success = [successCallBack](const Answer& answer) {
    TakeUser(AnswerAs<json>(answer));
    if (successCallBack) successCallBack({});
  };
  game.AccessRequest(std::move(request), success, std::move(errorCallBack));
}

void NovelStartRequest(int stageId, int memberId, bool isMstAccess, AnswerAction successCallBack,
                       AnswerAction errorCallBack) {
  ConnectContainer request("quest/novel/start");
  // When the databases fail here the request still runs: what it can't do without, it tells the player.
  Attempt("The stage to play", [&] { stageId = StageToPlay(stageId); });
  // After a failure this is still the number asked for, since stageId is assigned only when
  // StageToPlay returns.
  request.argParams["stage_id"] = stageId;
  request.argParams["member_id"] = memberId;
  request.argParams["mflg"] = isMstAccess ? 1 : 0;
  GameManager::Instance()->AccessRequest(std::move(request), std::move(successCallBack), std::move(errorCallBack));
}

void LoadUserStill(Action successCallBack, Access::LoaderType) {
  GameManager& game = *GameManager::Instance();
  ConnectContainer request("user/still/member", Access::LoaderType::CLEAR);
  const auto favorites = game.userInfo->GetFavoriteUserDeck(true);
  request.argParams["member_ids"] = favorites.empty() ? game.userInfo->GetActiveUserDeck(true) : favorites;
  game.AccessRequest(std::move(request), [successCallBack](const Answer& answer) {
    GameManager::Instance()->userStillListData->GetUserStillListJson(answer);
    Run(successCallBack);
  });
}

void GetLoginBonusData(AnswerAction successCallBack, Access::LoaderType loaderType) {
  GameManager::Instance()->AccessRequest(ConnectContainer("loginbonus/get", loaderType),
                                         std::move(successCallBack));
}

}  // namespace Zeph::AppConnect
