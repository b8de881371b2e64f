/*
 * Answers the game's requests from the local database, in the JSON form that a server would use.
 * Each function takes its arguments out of args, leaves the work to a model class and builds the
 * answer from the result. Where the player's tables have changed, some also call Refresh or
 * RefreshAll on the database. A function with nothing to tell returns JSON null.
 */
#include "localserver/controllers.h"

#include "core/json/utility_json.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/records/json.h"
#include "engine/store/json.h"
#include "localserver/local_database.h"
#include "localserver/model_quest.h"
#include "localserver/model_tutorial.h"
#include "localserver/model_user_quest_main.h"
#include "localserver/model_user_status.h"
#include "localserver/model_user_still.h"
#include "net/cache/resource_data_pack.h"

namespace Zeph {
namespace {

using nlohmann::json;

// A missing key doesn't throw here: null is handed to the conversion instead.
int Number(const json& args, const char* key) { return UtilityJson::ChangeIntItem(args.value(key, json())); }

/// What a stage's scenario needs besides its text.
json Resources(int stageId) {
  // An unknown stage gives null, but a known one without a loaded resource list gives an empty
  // array, so the two can be told apart.
  const Row<m_Quest_Stage> stage = Master().m_quest_stage.Find(&m_Quest_Stage::stage_id, stageId);
  if (!stage) return nullptr;
  json list = json::array();
  const auto* all = ResourceDataPack::Instance().novelResourceList();
  if (!all) return list;
  for (const Sys_Version_Resource_Novel& row : *all) {
    if (row.novel_id != stage->novel_id) continue;
    list.push_back(
        {{"novel_id", row.novel_id}, {"category", row.category}, {"storage", row.storage}, {"name", row.name}});
  }
  return list;
}

// The answer names all three still tables, and those not asked for are empty arrays. The name is
// compared as a string_view because two plain pointers would be compared by address, not by text.
json Stills(const char* table, const json& owned) {
  json answer;
  for (const char* name : {"user_still_story", "user_still_member", "user_still_event"}) {
    answer["table"][name] = name == std::string_view(table) ? owned : json::array();
  }
  return answer;
}

}  // namespace

// ---------------------------------------------------------------- stories

json QuestMainMemberChange(const json& args) {
  // Unlike Number, at() throws when the key is missing, so no change is made without a member.
  const int memberId = args.at("main_member_id");
  ModelUserQuestMain(memberId).ChangeActiveFlag(memberId, 1);
  return {};
}

json QuestNovelStart(const json& args) {
  const int stageId = Number(args, "stage_id");
  // The model's answer is the base, and the keys below are added to it. QuestNovelHistory works
  // likewise but adds only the resources.
  json answer = ModelQuest(stageId).ExecuteStart(Number(args, "member_id"));
  answer["stage_id"] = stageId;
  answer["resources"] = Resources(stageId);
  answer["token"] = "token";
  return answer;
}

json QuestNovelHistory(const json& args) {
  const int stageId = Number(args, "stage_id");
  json answer = ModelQuest(stageId).ExecuteHistory(Number(args, "user_member_id"));
  answer["resources"] = Resources(stageId);
  return answer;
}

json QuestNovelResource(const json& args) {
  const int stageId = Number(args, "stage_id");
  json answer{{"resources", Resources(stageId)}};
  // Stage 0 stands for no stage in the request, and then the answer has no stage_id either.
  if (stageId != 0) answer["stage_id"] = stageId;
  return answer;
}

json QuestNovelEnd(const json& args) {
  std::vector<int> selection;
  // Without a selection this is null, not an array, and the story ends with an empty list of
  // choices.
  const json texts = args.value("selection", json());
  if (texts.is_array()) {
    for (const json& text : texts) selection.push_back(UtilityJson::ChangeIntItem(text));
  }
  ModelQuest(Number(args, "stage_id")).ExecuteEnd(Number(args, "user_member_id"), selection);
  return {{"token_status", 0}};
}

json ToolNovelList(const json&) { return {{"table", {{"m_novel_jump", Master().m_novel_jump}}}}; }

// ---------------------------------------------------------------- the tutorial

json TutorialLoad(const json&) {
  const ModelTutorial tutorial;
  return {{"now_tutorial_id", tutorial.GetCurrentTutorialId()},
          {"next_tutorial_id", tutorial.GetNextTutorialId()},
          {"next_dl_point", ModelTutorial::GetNextDlPoint()}};
}

json TutorialSave(const json& args) {
  ModelTutorial().CreateSaveData(args);
  return {};
}

// ---------------------------------------------------------------- the player

json UserDataList(const json&) {
  LocalDatabase::Open()->RefreshAll();
  return {};
}

json UserInit(const json&) {
  // The status is set up first, so that the refresh below finds the new rows.
  ModelUserStatus().InitStatus();
  for (const char* table : {"user_status", "user_quest_main", "user_tutorial"})
    LocalDatabase::Open()->Refresh(table);
  return {};
}

json UserProfile(const json& args) {
  // The name changes only when the request brings one; the refresh follows in both cases.
  if (args.contains("s_name")) ModelUserStatus().UpdateScenarioName(UtilityJson::ChangeStringItem(args["s_name"]));
  LocalDatabase::Open()->Refresh("user_status");
  return {};
}

json UserStillMemberList(const json&) { return Stills("user_still_member", ModelUserStillMember().GetAll()); }
json UserStillStoryList(const json&) { return Stills("user_still_story", ModelUserStillStory().GetAll()); }

}  // namespace Zeph
