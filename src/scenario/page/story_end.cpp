#include "scenario/page/story_end.h"

#include <algorithm>

#include "core/config/game_config.h"
#include "core/json/utility_json.h"
#include "core/message_config.h"
#include "core/sound/app_audio_manager.h"
#include "core/sound/app_sound_cue_player.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/novel_route.h"
#include "data/records/json.h"
#include "data/user_data_pack.h"
#include "data/user_info.h"
#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "game/app_mgrs.h"
#include "game/game_manager.h"
#include "game/sound_manager.h"
#include "home/home_canvas_controller.h"
#include "localserver/save_copy.h"
#include "net/connect_container.h"
#include "quest/data_access.h"
#include "quest/quest_new_chara_join_canvas_controller.h"
#include "scenario/page/novel_canvas_controller.h"
#include "scenario/stage/fade.h"
#include "scenario/stage/story_covers.h"
#include "scenario/state/novel_save.h"
#include "scenario/story_start.h"
#include "startup/download_step_args.h"
#include "storylibrary/event_stories.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"

namespace Zeph::Novel {
namespace {

const Kind<StoryEnd> kind("StoryEnd");

constexpr float coverSeconds = 0.5f;

void PlayReturnMusic() { SoundManager::Instance().PlayBgm(GameConfig::Sound::Bgm::COMMON_001, true); }

/// Whether this answer brings a main story its first happy or normal end. Never with the game's own server: it has
/// renewed the player's lists before it answers, so they know the end already.
bool IsFirstEnding(const nlohmann::json& told) {
  const nlohmann::json::json_pointer place("/table/user_quest_main");
  const auto ways = told.value(place, Rows<User_Quest_Main>());
  return std::ranges::any_of(ways, [](const User_Quest_Main& now) {
    const auto before = User().user_quest_main.Find(&User_Quest_Main::main_member_id, now.main_member_id);
    return before && before->clear_happy_flg + before->clear_normal_flg == 0 &&
           now.clear_happy_flg + now.clear_normal_flg == 1;
  });
}

}  // namespace

void StoryEnd::Wire(Wires&) { page = node->GetAbove<NovelCanvasController>(true); }

void StoryEnd::Initialize(NovelApp& novelApp) {
  app = &novelApp;
  app->failed.Subscribe(*this, [this] {
    if (!std::exchange(hasEnded, true)) StartRoutine(GiveUp());
  });
}

void StoryEnd::Perform(const Delivery& tag) {
  if (!tag->Is("scene")) return;
  tag.Claim();
  if (!std::exchange(hasEnded, true)) StartRoutine(NovelSceneEnd());
}

// ---------------------------------------------------------------- recording

Routine StoryEnd::NovelSceneEnd() {
  Cover();
  const bool isAsked = app->IsRecorded() && !GameManager::Instance()->userInfo->IsTutorial();
  isAsked ? CallApiNovelEnd() : void(isRecorded = true);
  // A dialog of the menu may be open, and what follows must not get lost behind it.
  co_await Until([this] { return isCovered && isRecorded && !DialogManager::Instance()->IsShow(); });
  DeleteSaveData();
  CleanUp();
  GoOn();
}

/// A screen that the story has closed before its end only has to outlast the stage.
void StoryEnd::Cover() {
  const auto* covers = page->node->GetFirstBelow<StoryCovers>();
  Fade* closed = covers ? covers->Closed() : nullptr;
  if (closed) closed->node->SetParent(app->node);
  Fade* cover = closed ? nullptr : Fade::Create(app->node);
  isCovered = !cover;
  if (cover) cover->FadeIn(coverSeconds, "#000000", "front", "0", [this] { isCovered = true; });
}

void StoryEnd::CallApiNovelEnd() {
  const NovelShareDataArgs& story = *app->novelShareDataArgs;
  std::vector<std::string> selection;
  for (const int answer : app->answers.All()) selection.push_back(std::to_string(answer));
  // The server also needs the answer to a question at the end that this reading didn't reach.
  const int stageId = FirstStage(story.stage_id);
  const auto missed = Master().m_novel_select_main.Find([&](const m_Novel_Select_Main& row) {
    return row.stage_id == stageId && GameConfig::Quest::QuestionOf(row.novel_select_id) > std::ssize(selection);
  });
  if (missed) selection.push_back("0");

  ConnectContainer request("quest/novel/end");
  request.argParams["token"] = story.token;
  request.argParams["stage_id"] = story.stage_id;
  request.argParams["user_member_id"] = story.user_member_id;
  request.argParams["selection"] = selection;
  request.argParams["skip"] = app->countSkip;
  request.argParams["skip_sp"] = app->countSkipSP;
  GameManager::Instance()->AccessRequest(
      std::move(request), WhileThere(*this, [this](const Answer& answer) { CallApiNovelEndSuccess(answer); }),
      // The player has been told. The bookmark stays, so that nothing is lost.
      [](const Answer&) { GameManager::Instance()->GoTitle(); });
}

/// The server has renewed the player's lists already.
void StoryEnd::CallApiNovelEndSuccess(const std::any& answer) {
  const auto& told = AnswerAs<nlohmann::json>(answer);
  if (!told.is_object()) {
    isRecorded = true;
  } else if (!told.contains("token_status")) {
    CommonDialog::TitleOnly(MessageConfig::NETWORK_ERROR_TITLE, "データの取得に失敗しました\nタイトルへ戻ります");
  } else if (told["token_status"] != 0) {
    const std::string reason = UtilityJson::ChangeStringItem(told.value("token_msg", nlohmann::json()));
    CommonDialog::TitleOnly(MessageConfig::CONFIRMATION_TITLE,
                            reason.empty() ? "ノベルはすでに読み終えています" : reason);
  } else {
    isRecorded = true;
    isNewCharaJoin = IsFirstEnding(told);
    SaveKeeper::Instance()->Copy();
  }
}

void StoryEnd::CleanUp() {
  AppMgrs::Audio()->sourceBgm->SetVolume(app->initBgmVolume);
  if (Node* stage = page->node->FindBelow("Stage")) stage->Destroy();
}

/// Who reads an old story again may have left another one in the middle.
void StoryEnd::DeleteSaveData() {
  if (app->IsMarked()) NovelSave::Instance().DeleteData(true, app->novelShareDataArgs->stage_id);
}

/// The bookmark stays: next time the script may be read. If it was, an answer may have led nowhere: then he may
/// answer anew, from the first question on.
Routine StoryEnd::GiveUp() {
  const Reading* reading = app->GetReading();
  const bool isRead = reading && !reading->Store.GetState().History->empty();
  if (isRead && app->IsMarked()) NovelSave::Instance().SaveSelection("", app->novelShareDataArgs->stage_id);
  page->StartFadeInEffect();
  co_await Until([] { return !DialogManager::Instance()->IsShow(); });
  CommonDialog::OkOnly(MessageConfig::NETWORK_ERROR_TITLE, MessageConfig::NETWORK_DATA_ERROR,
                       WhileThere(*this, [this] {
                         CleanUp();
                         SceneJump();
                         PlayReturnMusic();
                       }));
}

// ---------------------------------------------------------------- the ways on

void StoryEnd::GoOn() {
  if (app->novelShareDataArgs->isResume) return Resume();
  if (ImmediatelyReturn()) {
    if (!GameManager::Instance()->userInfo->IsTutorial()) PlayReturnMusic();
    return;
  }
  if (app->novelShareDataArgs->event) {
    LibraryEventStoryReturn();
    return PlayReturnMusic();
  }
  const bool isCommunity = app->novelShareDataArgs->prevScene == "Community";
  switch (isCommunity ? NovelApp::Q_CATEGORY_6_COMMUNITY : app->questCategory) {
    case NovelApp::Q_CATEGORY_4_PARTNER:
      PartnerStoryReturn();
      return PlayReturnMusic();
    case NovelApp::Q_CATEGORY_5_RELATION:
    case NovelApp::Q_CATEGORY_6_COMMUNITY:
    case NovelApp::Q_CATEGORY_9_EVENT:
      SceneJump();
      return PlayReturnMusic();
    default:
      return MainStoryReturn();
  }
}

/// A partner who stays from now on is introduced first.
void StoryEnd::Resume() {
  const auto active = GetActiveUserQuest(User());
  if (!isNewCharaJoin || !active || active->active_quest_id != 0) return ResumeDialog();
  const auto* way = std::any_cast<DownloadStepArgs>(&app->novelShareDataArgs->args);
  page->GoTo<Quest::NewCharaJoin::CanvasController>({way ? *way : DownloadStepArgs{}, true});
  PlayReturnMusic();
}

void StoryEnd::ResumeDialog() {
  CommonDialog::OkOnly("", "再開したストーリーが終了しました\nトップページに戻ります", Return());
}

bool StoryEnd::ImmediatelyReturn() {
  const NovelShareDataArgs& story = *app->novelShareDataArgs;
  if (story.isNovelList) {
    page->StartPrevScene();
    return true;
  }
  if (story.isHistory) {
    const size_t comma = story.stage_id.find(',');
    if (comma == story.stage_id.npos) {
      SceneJump();
      return true;
    }
    const std::string rest = story.stage_id.substr(comma + 1);
    const auto open = [self = Ref<StoryEnd>(this), rest](const auto& next) {
      next->stage_id = rest;
      if (self) self->OnNovelStartSuccess(next);
    };
    StoryStart::ReadAgain(FirstStage(rest), story.user_member, open, StoryStart::TellWhy(Return()));
    return true;
  }
  if (!GameManager::Instance()->userInfo->IsTutorial()) return false;
  SceneJump();
  return true;
}

void StoryEnd::PartnerStoryReturn() {
  NovelShareDataArgs& story = *app->novelShareDataArgs;
  const auto card = User().user_member.Find(&User_Member::user_member_id, story.user_member_id);
  const auto read = StoryStart::PartnersQuest(FirstStage(story.stage_id));
  if (!card || !read) return SceneJump();
  auto now = std::make_shared<User_Member>(*card);
  now->quest_id = read->quest_id;
  story.user_member = now;

  const int route = NovelRoute::GetNovelTypeFromStatus(card->novel_status);
  const auto episodes = Master().m_quest_member.Where(
      [&](const m_Quest_Member& quest) { return quest.member_id == card->member_id && quest.novel_type == route; });
  const auto goBack = WhileThere(*this, [this] { SceneJump(); });
  if (read->novel_type != route && !episodes.empty()) {
    const bool isLaw = route == static_cast<int>(GameConfig::Member::NovelType::Law);
    CommonDialog::OkOnly("", isLaw ? "純ルートが解放されました" : "艶ルートが解放されました", goBack);
    return;
  }
  const auto next = episodes.Find(&m_Quest_Member::quest_id, read->quest_id + 1);
  const int nextStage = next ? Quest::DataAccess::GetStageId(next->quest_id) : 0;
  if (nextStage == 0) return SceneJump();
  const auto goOn = WhileThere(*this, [this, nextStage] { StartNovelConnect(nextStage); });
  CommonDialog::ConfirmDialog("", "未読のストーリーがあります\n続けてストーリーを読みますか？", goOn, goBack);
}

void StoryEnd::LibraryEventStoryReturn() {
  const auto next = app->novelShareDataArgs->event->nextStoryData;
  if (!next) return SceneJump();
  const auto goBack = WhileThere(*this, [this] { SceneJump(); });
  const auto goOn = WhileThere(*this, [this, next, goBack] { StartLibraryEventStoryStartConnect(*next, goBack); });
  CommonDialog::ConfirmDialog("", "次のストーリーがあります\n続けてストーリーを再生しますか？", goOn, goBack);
}

void StoryEnd::MainStoryReturn() {
  const auto active = GetActiveUserQuest(User());
  if (!active || active->active_quest_id == 0) {
    Home::HomeCanvasController::Args first;
    if (active) first = {.isFirstClearFlg = active->clear_num == 1, .mainMemberId = active->main_member_id};
    page->GoTo<Home::HomeCanvasController>(first);
    return PlayReturnMusic();
  }
  if (app->isSpecialSkip && active->clear_num > 0) {
    const int stageId = FirstStage(app->novelShareDataArgs->stage_id);
    const auto question =
        Master().m_novel_select_main.Find([&](const m_Novel_Select_Main& row) { return row.stage_id > stageId; });
    if (question) return StartNovelConnect(question->stage_id);
  }
  const int nextStage = Quest::DataAccess::GetStageId(active->active_quest_id);
  const auto goOn = WhileThere(*this, [this, nextStage] { StartNovelConnect(nextStage); });
  const auto goHome = [from = page] {
    if (!from) return;
    from->GoTo<Home::HomeCanvasController>();
    PlayReturnMusic();
  };
  CommonDialog::ConfirmDialog("ストーリー進行確認", "次のストーリーに進みますか？", goOn, goHome);
}

void StoryEnd::SceneJump() {
  const NovelShareDataArgs& story = *app->novelShareDataArgs;
  if (!story.nextScene.empty()) return page->StartNextScene(story.nextScene, story.args);
  story.prevScene.empty() ? page->StartPrevScene(story.args)
                          : page->StartPrevSceneBySelect(story.prevScene, story.args);
}

Action StoryEnd::Return() {
  return WhileThere(*this, [this] {
    SceneJump();
    PlayReturnMusic();
  });
}

void StoryEnd::StartNovelConnect(int stageId) {
  const auto open = WhileThere(*this, [this](const auto& next) { OnNovelStartSuccess(next); });
  StoryStart::Read(stageId, app->novelShareDataArgs->user_member, open, StoryStart::TellWhy(Return()));
}

void StoryEnd::StartLibraryEventStoryStartConnect(const Quest::EventStoryData& next, const Action& missed) {
  const auto open = WhileThere(*this, [this](const auto& story) { OnNovelStartSuccess(story); });
  StoryStart::ReadOfEvent(next, open, missed);
}

/// Opens the next story, with the same way back as this one.
void StoryEnd::OnNovelStartSuccess(NovelShareData story) {
  const NovelShareDataArgs& from = *app->novelShareDataArgs;
  story->nextScene = from.nextScene;
  story->prevScene = from.prevScene.empty() && from.nextScene.empty() ? page->GetPrevPageName() : from.prevScene;
  story->args = from.args;
  page->GoTo<NovelCanvasController>(story);
}

}  // namespace Zeph::Novel
