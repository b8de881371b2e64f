#include "scenario/state/novel_save.h"

#include <algorithm>
#include <array>
#include <utility>

#include "core/settings/util_player_prefs.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/user_data_pack.h"
#include "engine/app.h"
#include "engine/base/log.h"
#include "engine/store/aside.h"
#include "engine/store/json.h"
#include "engine/store/settings.h"
#include "engine/store/whole_file.h"
#include "game/app_connect.h"
#include "game/game_manager.h"
#include "net/cache/util_file.h"
#include "net/cache/util_security.h"
#include "quest/data_access.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/simple_dialog.h"

namespace Zeph {
namespace {

constexpr const char* digestKey = "NovelData";
constexpr const char* stageKey = "NovelStageID";
constexpr const char* countKey = "HistoryCount";
/// They take turns. A new bookmark is written beside the old one, which goes when the new one's digest is stored: a
/// kill at any moment, or a full disk, leaves one that counts.
constexpr std::array files = {"NovelData", "NovelData.next"};

std::string AnswersKey(const std::string& stageId) { return "NovelSelection_" + stageId; }

void Forget(const std::filesystem::path& file) {
  std::error_code ignored;
  std::filesystem::remove(file, ignored);
}

Row<m_Quest_Stage> FindStage(int stageId) { return Master().m_quest_stage.Find(&m_Quest_Stage::stage_id, stageId); }

int ClearNum(int stageId) {
  const auto stage = FindStage(stageId);
  const auto& read = User().user_quest;
  const auto quest = stage ? read.Find(&User_Quest::quest_id, stage->quest_id) : nullptr;
  return quest ? quest->clear_num : 0;
}

/// The main quest that its partner's reader comes to next; 0 for any other story.
int NextQuest(int stageId) {
  const auto stage = FindStage(stageId);
  const auto quest = stage ? Master().m_quest_main.Find(&m_Quest_Main::quest_id, stage->quest_id) : nullptr;
  if (!quest) return 0;
  const auto way = User().user_quest_main.Find(&User_Quest_Main::main_member_id, quest->main_member_id);
  if (way && way->active_quest_id != 0) return way->active_quest_id;
  return Master().m_quest_main.Find(&m_Quest_Main::main_member_id, quest->main_member_id)->quest_id;
}

}  // namespace

std::string NovelSave::NovelResumeData::ToJson() const {
  return nlohmann::ordered_json{
      {"token", token},          {"stage_id", stage_id},   {"history_count", history_count},
      {"selection", selection},  {"clear_num", clear_num}, {"is_question", is_question},
      {"next_quest", next_quest}}
      .dump();
}

NovelSave::NovelResumeData NovelSave::NovelResumeData::FromJson(const std::string& text) {
  const auto json = nlohmann::json::parse(text);
  return {json.at("token"),           json.at("stage_id"),         json.at("history_count"),
          json.at("selection"),       json.value("clear_num", -1), json.value("is_question", false),
          json.value("next_quest", 0)};
}

std::vector<std::filesystem::path> NovelSave::Files() {
  const std::filesystem::path folder = UtilFile::LocalPersistentCachePath();
  return {folder / files[0], folder / files[1]};
}

NovelSave& NovelSave::Instance() {
  static NovelSave instance;
  return instance;
}

// ---------------------------------------------------------------- reading

bool NovelSave::IsSaveData() {
  if (!UtilPlayerPrefs::IsEnable(stageKey)) return false;
  const bool isLoaded = LoadResumeData();
  const int stageId = GetStageId();
  const bool isOver = isLoaded && novelData.clear_num >= 0 && ClearNum(stageId) > novelData.clear_num;
  if (isOver) DeleteData(true, std::to_string(stageId));
  const bool isOfOtherSave = novelData.next_quest != 0 && novelData.next_quest != NextQuest(stageId);
  if (!isOver && FindStage(stageId) && !isOfOtherSave) return true;
  novelData = {};  // a story that this package lacks keeps its bookmark for one that has it
  return false;
}

int NovelSave::GetStageId() const {
  return novelData.stage_id != 0 ? novelData.stage_id : UtilPlayerPrefs::GetInt(stageKey);
}

int NovelSave::GetHistoryCount() const {
  return novelData.history_count != -1 ? novelData.history_count : UtilPlayerPrefs::GetInt(countKey, -1);
}

std::string NovelSave::GetSelection() const {
  return novelData.selection.empty() ? UtilPlayerPrefs::GetString(AnswersKey(nowReadNovelStageId))
                                     : novelData.selection;
}

std::string NovelSave::ReadFile(size_t index) {
  if (!UtilFile::IsPersistentCacheFile(files[index])) return {};
  return UtilFile::JsonShaping(UtilFile::LoadPersistentCacheStringFile(files[index], true));
}

bool NovelSave::LoadResumeData() {
  // On a full disk the files are older than what this evening knows.
  if (!App::Get().settings.Finish() && novelData.stage_id != 0) return true;
  const std::string digest = UtilPlayerPrefs::GetString(digestKey);
  for (size_t i = 0; i < files.size() && !digest.empty(); ++i) {
    const std::string text = ReadFile(i);
    if (text.empty() || UtilFile::GetMD5Value(text) != digest) continue;
    if (!Attempt("The bookmark", [&] { novelData = NovelResumeData::FromJson(text); })) continue;
    counted = i;
    return true;
  }
  return false;
}

void NovelSave::FindLost() {
  engine::Settings& settings = App::Get().settings;
  const std::string digest = settings.GetString(digestKey);
  const int stageId = settings.GetInt(stageKey);
  // Whoever gives a bookmark up, or reads its story out, loses both at once.
  const bool isHalfLost = digest.empty() != (stageId == 0);
  if (!isHalfLost && !settings.IsNew()) return;
  for (size_t i = 0; i < files.size(); ++i) {
    std::error_code isHidden;
    const std::string text = std::filesystem::exists(Files()[i], isHidden) ? ReadFile(i) : "";
    NovelResumeData found;
    if (text.empty() || !Attempt("A lost bookmark", [&] { found = NovelResumeData::FromJson(text); })) continue;
    const std::string own = UtilFile::GetMD5Value(text);
    const bool isOther = (!digest.empty() && own != digest) || (stageId != 0 && found.stage_id != stageId);
    if (found.stage_id == 0 || isOther) continue;
    settings.SetString(digestKey, own);
    settings.SetInt(stageKey, found.stage_id);
    return;
  }
}

// ---------------------------------------------------------------- writing

/// A worker writes it. Until then the older one counts.
void NovelSave::SaveResumeData() {
  const std::string text = novelData.ToJson();
  engine::Settings& settings = App::Get().settings;
  settings.SetString(digestKey, UtilFile::GetMD5Value(text));
  if (novelData.stage_id != 0) settings.SetInt(stageKey, novelData.stage_id);
  settings.SaveWith({[this, places = Files(), bytes = UtilSecurity::EncryptionString(text)] {
                       return engine::WriteWhole(places[1 - counted], bytes);
                     },
                     [this, places = Files()] {
                       Forget(places[counted]);
                       counted = 1 - counted;
                     }});
}

void NovelSave::SaveData(int stageId, int historyCount, bool isAtQuestion) {
  if (novelData.stage_id != stageId) {
    novelData.clear_num = ClearNum(stageId);
    novelData.next_quest = NextQuest(stageId);
  }
  novelData.stage_id = stageId;
  novelData.history_count = historyCount;
  novelData.is_question = isAtQuestion;
  SaveResumeData();
}

void NovelSave::SaveToken(const std::string& token) {
  if (token.empty() || token == novelData.token) return;
  novelData.token = token;
  if (novelData.stage_id != 0) SaveResumeData();  // else it comes with the first page, and an older one still waits
}

void NovelSave::SaveSelection(const std::string& selection, const std::string& stageId) {
  UtilPlayerPrefs::SetString(AnswersKey(stageId), selection);
}

void NovelSave::DeleteData(bool selectionReset, const std::string& stageId) {
  if (selectionReset) DeleteSaveSelectData(stageId);
  const int marked = GetStageId();
  if (!stageId.empty() && marked != 0 && marked != Novel::FirstStage(stageId)) return App::Get().settings.Save();
  for (const char* key : {digestKey, stageKey, countKey}) UtilPlayerPrefs::DeleteKey(key);
  // At once: a game that is killed now must not ask for this story any more. On a full disk its files stay, and
  // tell the next start that the story is over.
  App::Get().settings.SaveWith({{}, [places = Files()] { std::ranges::for_each(places, Forget); }});
  novelData = {};
}

bool NovelSave::PutAside() {
  bool wasThere = false;
  Attempt("A damaged bookmark", [&] { wasThere = !engine::PutAside(Files()).empty(); });
  return wasThere;
}

void NovelSave::DeleteSaveSelectData(const std::string& stageId) {
  UtilPlayerPrefs::DeleteKey(AnswersKey(stageId));
}

void NovelSave::DeleteSaveMainSelectData(int mainMemberId) {
  for (const m_Quest_Main& quest : Master().m_quest_main) {
    if (quest.main_member_id != mainMemberId) continue;
    const auto stage = Quest::DataAccess::GetStage(quest.quest_id);
    if (stage) DeleteSaveSelectData(std::to_string(stage->stage_id));
  }
}

void NovelSave::ForgetAnswers() {
  for (const m_Quest_Stage& stage : Master().m_quest_stage) DeleteSaveSelectData(std::to_string(stage.stage_id));
}

// ---------------------------------------------------------------- going on

void NovelSave::ShowDialog(std::function<void(Novel::NovelShareData)> positiveCallback, Action negativeCallback) {
  DialogManager& dialogs = *DialogManager::Instance();
  const Action decline = [this, &dialogs, negativeCallback] {
    dialogs.Dismiss();
    DeleteData(false, "");
    Run(negativeCallback);
  };
  const Action goOn = [this, &dialogs, positiveCallback, negativeCallback] {
    dialogs.Dismiss();
    if (LoadResumeData()) return CallApiNovelStart(positiveCallback);
    const bool wasThere = PutAside();
    DeleteData(false, "");
    CommonDialog::OkOnly(
        "しおりの破損",
        wasThere ? "しおりがこわれていたため\n別の場所へ移しました" : "しおりが見つかりませんでした",
        negativeCallback);
  };
  const auto question = dialogs.CreateBasicDialog("途中のストーリーがあります", "続きから読みますか？",  //
                                                  "はい", goOn, "いいえ", decline);
  if (!question) return Run(negativeCallback);
  // The back key does nothing: only "no" gives the bookmark up.
  question->SetAndroidBackKeyCallBack([] {});
  dialogs.Show(question);
}

void NovelSave::CallApiNovelStart(std::function<void(Novel::NovelShareData)> positiveCallback) {
  AppConnect::NovelStartRequest(
      GetStageId(), 0, false,
      [positiveCallback](const Answer& answer) {
        auto story = std::make_shared<Novel::NovelShareDataArgs>(answer);
        story->isResume = true;
        Run(positiveCallback, Novel::NovelShareData(story));
      },
      // The bookmark stays: the player may try again.
      [](const Answer&) { GameManager::Instance()->GoTitle(); });
}

}  // namespace Zeph
