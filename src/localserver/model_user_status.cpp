#include "localserver/model_user_status.h"

#include <stdexcept>

#include "core/config/player.h"
#include "core/utility_date_time.h"
#include "engine/text/utf.h"
#include "localserver/model_tutorial.h"
#include "localserver/model_user_quest_main.h"

namespace Zeph {

void ModelUserStatus::InitStatus() const {
  if (!GetAll().empty()) return;
  ModelUserTutorial().Begin();
  ModelUserQuestMain(1).CreateDefaultData();
  CreateDefaultData();
}

void ModelUserStatus::CreateDefaultData() const {
  Write(
      "INSERT INTO user_status (user_id, name, s_name, rank, hp, hp_change_date, max_member_num, speech) "
      "VALUES (9999, '詩名', '詩名', 1, 10, ?, 100, 'よろしくお願いします')",
      {UtilityDateTime::GetBaseChangeDateFormat(UtilityDateTime::GetServerDate())});
}

void ModelUserStatus::SetFinishFlg() const { Write("UPDATE user_status SET finish_flg = 1", {}); }

void ModelUserStatus::UpdateScenarioName(const std::string& newName) const {
  if (engine::Utf16Length(newName) > GameConfig::PLAYER_NAME_MAX_WORD_NUM) {
    throw std::invalid_argument("主人公の名前が長すぎます");
  }
  Write("UPDATE user_status SET s_name = ?", {newName});
}

}  // namespace Zeph
