#include "localserver/catch_up.h"

#include "core/config/member.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/records/sql.h"
#include "engine/base/log.h"
#include "localserver/local_database.h"
#include "localserver/model_user_member.h"
#include "localserver/model_user_quest_main.h"
#include "localserver/model_user_status.h"
#include "localserver/model_user_still.h"

namespace Zeph {
namespace {

void Meet(int memberId) {
  ModelUserMember().InsertMember(memberId);
  ModelUserAlbum().Insert(memberId);
}

void MeetPartners() {
  const ModelUserQuestMain stories(0);
  stories.AddMissing();
  for (const m_Main_Member& partner : Master().m_main_member) {
    const Row<User_Quest_Main> way = stories.GetRowByMainMemberId(partner.main_member_id);
    if (way && way->clear_num > 0) Meet(partner.ending_member_id);
  }
}

std::vector<int> StagesIn(const std::string& history) {
  std::vector<int> stages;
  LocalDatabase::Open()->ExecuteQuery("SELECT DISTINCT stage_id FROM " + history, {},
                                      [&](const SqlRow& row) { stages.push_back(static_cast<int>(row.Int64(0))); });
  return stages;
}

/// A replay gives none, and most stories are only read once.
void FindPictures() {
  for (const int stage : StagesIn("history_quest_main")) ModelUserStillStory().InsertOfStage(stage);
  for (const int stage : StagesIn("history_quest_member")) ModelUserStillMember().InsertOfStage(stage);
}

void BringWhatIsNew() {
  for (const m_Member& card : Master().m_member) {
    if (GameConfig::Member::EverybodyHas(card.member_id)) Meet(card.member_id);
  }
  const Row<User_Status> player = ModelUserStatus().GetAll().At(0);
  if (!player) return;  // his stories begin with him
  MeetPartners();
  FindPictures();
  if (player->finish_flg > 0) ModelUserStillStory().TutorialStillSave();
}

}  // namespace

void CatchUp() {
  Attempt("What is new", [] { LocalDatabase::Open()->Store(BringWhatIsNew); });
}

}  // namespace Zeph
