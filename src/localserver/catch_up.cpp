/*
 * Compares the master data with what the player has stored and adds what he lacks. CatchUp runs
 * BringWhatIsNew within the database's Store. The cards that everybody has come first and need no
 * player; partners, pictures and roads follow only when a status row exists.
 */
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

using GameConfig::Member::NovelStatus;
using GameConfig::Member::NovelType;

// A card is entered in two places, the player's members and his album.
void Meet(int memberId) {
  ModelUserMember().InsertMember(memberId);
  ModelUserAlbum().Insert(memberId);
}

void MeetPartners() {
  const ModelUserQuestMain stories(0);
  // The rows for new partners must exist before the loop looks them up. An ending's card is given
  // only where clear_num is above zero.
  stories.AddMissing();
  for (const m_Main_Member& partner : Master().m_main_member) {
    const Row<User_Quest_Main> way = stories.GetRowByMainMemberId(partner.main_member_id);
    if (way && way->clear_num > 0) Meet(partner.ending_member_id);
  }
}

// A table name can't be bound as a parameter, so it is joined into the statement; pass only fixed
// names here. DISTINCT gives a stage read several times just once.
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

/// A road that lies behind a card stays so when a newer game has made it longer: its last stories are replays,
/// which would never bring their pictures.
void EndRoad(int memberId, NovelType road) {
  for (const m_Quest_Member& episode : Master().m_quest_member) {
    if (episode.member_id != memberId || episode.novel_type != static_cast<int>(road)) continue;
    ModelUserAlbum().Set(memberId, episode.quest_id, static_cast<int>(road));
    for (const m_Quest_Stage& stage : Master().m_quest_stage) {
      if (stage.quest_id == episode.quest_id) ModelUserStillMember().InsertOfStage(stage.stage_id);
    }
  }
}

void EndRoadsBehindCards() {
  const auto end = [](const SqlRow& card) {
    const auto memberId = static_cast<int>(card.Int64(0));
    const auto status = static_cast<NovelStatus>(card.Int64(1));
    // A released card's id is one above that of the card whose Normal road led to it. Card 12 with
    // ReleaseLaw ends the Normal road of 11 and the Law road of 12; a card still at Normal ends
    // none.
    if (status != NovelStatus::Normal) EndRoad(memberId - 1, NovelType::Normal);
    if (status == NovelStatus::ReleaseLaw) EndRoad(memberId, NovelType::Law);
    if (status == NovelStatus::ReleaseChaos) EndRoad(memberId, NovelType::Chaos);
  };
  LocalDatabase::Open()->ExecuteQuery(
      std::string("SELECT member_id, novel_status FROM user_member ") + ModelUserMember::IS_THERE, {}, end);
}

void BringWhatIsNew() {
  for (const m_Member& card : Master().m_member) {
    if (GameConfig::Member::EverybodyHas(card.member_id)) Meet(card.member_id);
  }
  const Row<User_Status> player = ModelUserStatus().GetAll().At(0);
  if (!player) return;  // his stories begin with him
  MeetPartners();
  FindPictures();
  EndRoadsBehindCards();
  if (player->finish_flg > 0) ModelUserStillStory().TutorialStillSave();
}

}  // namespace

void CatchUp() {
  // Attempt encloses the whole of Store, so that a failure here doesn't keep the game from
  // starting.
  Attempt("What is new", [] { LocalDatabase::Open()->Store(BringWhatIsNew); });
}

}  // namespace Zeph
