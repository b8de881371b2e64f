// What waits for a player who comes home: guides that lead him on, and gifts.

#include "core/config/game_config.h"
#include "core/json/utility_json.h"
#include "core/settings/util_player_prefs.h"
#include "data/user_info.h"
#include "engine/store/json.h"
#include "game/game_manager.h"
#include "home/birthday_modal.h"
#include "home/home_canvas_controller.h"
#include "net/connect_container.h"
#include "partner/partner_canvas_controller.h"
#include "quest/quest_chara_select_canvas_controller.h"
#include "startup/tutorial_step_controller.h"
#include "ui/dialogs/navigation_modal_controller.h"
#include "ui/dialogs/user_play_modal_controller.h"

namespace Zeph::Home {

void HomeCanvasController::TutorialNavigation(GameConfig::Navigation::Group groupID) {
  using Group = GameConfig::Navigation::Group;
  const auto listen = [&](Action then) {
    NavigationModalController::CreateModalController(groupID, node, [then](bool) { then(); });
  };
  const auto letTry = [this](const char* thing, Action then) {
    UserPlayModalController::CreateModalController(thing, node, [then](bool) { Run(then); });
  };
  switch (groupID) {
    case Group::HOME:
      return listen([this, letTry] {
        letTry("Tutorial/Home/Tutorial_Home_001", [this] { GoTo<Partner::PartnerCanvasController>(); });
      });
    case Group::BEGINNER_HOME:
      return listen([letTry] { letTry("Tutorial/Home/Tutorial_Home_100", {}); });
    case Group::REINFORCEMENT_COMPLETE:
      return listen([] {
        if (GameManager::Instance()->userInfo->IsTutorial()) TutorialStepController::Instance().NextStep();
      });
    default:
      return;
  }
}

void HomeCanvasController::AskWhatHasCome() {
  const auto draw =
      WhileThere(*this, [this](const Answer& answer) { DrawModal(AnswerAs<nlohmann::json>(answer), "birthday"); });
  GameManager::Instance()->AccessRequest(ConnectContainer("home/top", Access::LoaderType::CLEAR), draw);
}

void HomeCanvasController::DrawModal(const nlohmann::json& action, std::string_view step) {
  if (step == "birthday") {
    const auto given = action.find("birthday_incentive_ids");
    if (given == action.end() || !given->is_array()) return;
    std::vector<int> ids;
    for (const auto& id : *given) ids.push_back(UtilityJson::ChangeIntItem(id));
    Birthday::BirthdayModal::Open("Happy\nBirthday！", ids, {});
  } else if (step == "chara_select" &&
             UtilPlayerPrefs::GetInt(GameConfig::PlayerPrefs::NOVEL_NEXT_CHARA_SELECT) == 1) {
    GoTo<Quest::CharaSelect::CharaSelectCanvasController>();
  }
}

}  // namespace Zeph::Home
