/*
 * Runs the tutorial as a chain of steps. Init opens what belongs to nowStep; the page or story
 * opened there reports its end through NextStep, and Advance then saves the step, looks up its
 * successor and calls Init again. Steps with nothing to show go straight on. NextStep and
 * TutorialEnd share one routine handle, so a single change of step is under way at a time. A save
 * without an answer stops the chain.
 */
#include "startup/tutorial_step_controller.h"

#include <algorithm>
#include <charconv>
#include <string_view>
#include <utility>

#include "core/config/game_config.h"
#include "core/message_config.h"
#include "data/packs.h"
#include "data/partners/user_model.h"
#include "data/user_data_pack.h"
#include "data/user_info.h"
#include "engine/scene/node.h"
#include "engine/store/json.h"
#include "game/game_manager.h"
#include "game/sound_manager.h"
#include "localserver/save_copy.h"
#include "net/connect_container.h"
#include "quest/quest_chara_select_canvas_controller.h"
#include "scenario/page/novel_canvas_controller.h"
#include "scenario/story_start.h"
#include "startup/tutorial_canvas_controller.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/system/base_content_page.h"
#include "ui/system/content_routes.h"
#include "ui/system/fade_canvas_controller.h"

namespace Zeph {
namespace {

using Step = TutorialStepController::Step;

constexpr const char* TUTORIAL_BGM_LOADING = GameConfig::Sound::Bgm::COMMON_001;
constexpr const char* TUTORIAL_BGM_NAME_INPUT = GameConfig::Sound::Bgm::COMMON_001;
constexpr const char* TUTORIAL_BGM_MEMBER_SELECT = GameConfig::Sound::Bgm::COMMON_001;

// Gives 0 for a step without a row and for a text that doesn't begin with a number, because
// from_chars then leaves the value untouched. The text "12" gives 12.
int StageOf(Step step) {
  const char* const* text = GameConfig::Tutorial::scenarioStage.Find(step);
  int stageId = 0;
  if (text) std::from_chars(*text, *text + std::string_view(*text).size(), stageId);
  return stageId;
}

void GoTitle(const char* reason) { CommonDialog::TitleOnly(MessageConfig::NETWORK_ERROR_TITLE, reason); }

}  // namespace

TutorialStepController& TutorialStepController::Instance() {
  return GameManager::Instance()->node->GetOrAdd<TutorialStepController>();
}

// Needs the rows in ascending order of their first step. Suppose they are 10 to 20 and 30 to 40: a
// saved 10 has its own row and gives 20, a saved 20 has none and gives the next row's 30, and a
// saved 35 lies behind the last row and gives END_STEP.
Step TutorialStepController::GetNextStep(Step saved) {
  const auto& road = GameConfig::Tutorial::nextStepList.rows;
  const auto at = std::find_if(road.begin(), road.end(), [&](const auto& row) { return row.first >= saved; });
  if (at == road.end()) return GameConfig::Tutorial::END_STEP;
  return at->first == saved ? at->second : at->first;
}

void TutorialStepController::ReadPlayer(Action success) {
  User().GetUserData(
      [success = std::move(success)] {
        // The model is set up from the data just read, before the caller's action can use it.
        GameManager::Instance()->userModel->Initialize();
        Run(success);
      },
      [] { GoTitle(MessageConfig::NETWORK_USER_ERROR); });
}

// ---------------------------------------------------------------- from step to step

void TutorialStepController::Initialize() {
  const auto saved = User().user_tutorial.At(0);
  Begin(saved ? GetNextStep(static_cast<Step>(saved->tutorial_id)) : Step::SERVICE);
}

void TutorialStepController::Begin(Step step) {
  // A routine still waiting for a dialog would otherwise wake up later, save the step set here as
  // finished and move on from it.
  advance.Stop();
  nowStep = step;
  Init();
}

void TutorialStepController::TutorialName() {
  // Pretends that STORY2 is the present step: NextStep saves it as finished and opens whatever
  // follows it.
  nowStep = Step::STORY2;
  NextStep();
}

void TutorialStepController::TutorialQuest() {
  nowStep = Step::STORY5;
  NextStep();
}

void TutorialStepController::Init() {
  nowSubStep = 0;
  SoundManager& sound = SoundManager::Instance();
  switch (nowStep) {
    case Step::STORY1:
    case Step::STORY2:
    case Step::STORY3:
    case Step::STORY4:
    case Step::STORY5:
      return JumpNovel(StageOf(nowStep), "Tutorial");
    case Step::OP:
      sound.StopBgm();
      return JumpScene<TutorialCanvasController>();
    case Step::TUTORIAL_DOWNLOAD:
      sound.PlayBgm(TUTORIAL_BGM_LOADING, true);
      // Called from inside Advance, this gets through because Advance has emptied the handle
      // before it calls Init.
      return NextStep();
    case Step::NAME_INPUT:
      sound.PlayBgm(TUTORIAL_BGM_NAME_INPUT, true);
      return JumpScene<TutorialCanvasController>();
    case Step::MEMBER_SELECT:
      sound.PlayBgm(TUTORIAL_BGM_MEMBER_SELECT, true);
      return JumpScene<Quest::CharaSelect::CharaSelectCanvasController>(
          {.onChosen = [](Quest::MainMemberId partner) { Instance().NextStep(partner); }});
    case Step::MEMBER_SELECT_NOVEL:
      return JumpMainStory("Tutorial");
    case Step::BLANK:
      // The step is saved after the data have arrived; if reading fails, it stays unfinished.
      return ReadPlayer([] { Instance().NextStep(); });
    case Step::END:
      return TutorialEnd([] { JumpMainStory("Home"); });  // and the reader leads on from there
    default:
      // Steps without a case of their own, SERVICE among them, open no page here: they are saved
      // and passed.
      return NextStep();
  }
}

void TutorialStepController::NextStep(Params said, AnswerAction then) {
  // While a routine is under way, the parameters and the action of a further call are dropped, so
  // a double tap saves one step.
  if (!advance) StartRoutine(advance, Advance(std::move(said), std::move(then)));
}

void TutorialStepController::NextStep(Quest::MainMemberId chosen) {
  Params said;
  said["member_id"] = static_cast<int>(chosen);
  NextStep(std::move(said));
}

Routine TutorialStepController::Advance(Params said, AnswerAction then) {
  // Remembered before the wait, to tell afterwards whether the page went away while the dialog was
  // open.
  const Ref<BaseContentPage> page = DialogManager::Instance()->CurrentContentPage();
  co_await Until([] { return !DialogManager::Instance()->IsShow(); });
  advance = {};  // the next step may be over at once
  // The dialog has led to the title.
  if (page.IsLost()) co_return;
  // Save sends nowStep, so the step may change only after it. Without an answer it stays as it
  // was.
  const auto answer = Save(std::move(said));
  if (!answer) co_return;
  nowStep = GetNextStep(nowStep);
  Init();
  // Runs after Init, so the caller already finds a later step in nowStep.
  if (then) then(*answer);
}

/// Saves a step, which is answered inside this call. After a failure, without an answer, the player has been told,
/// and the title follows.
std::optional<Answer> TutorialStepController::Save(Params said) const {
  std::optional<Answer> saved;
  ConnectContainer request("tutorial/save");
  request.argParams = std::move(said);
  request.argParams["tutorial_id"] = static_cast<int>(nowStep);
  // End brings its own value; for other steps the default is 0.
  if (!request.argParams.Contains("is_skip")) request.argParams["is_skip"] = 0;
  if (nowStep == Step::MEMBER_SELECT || nowStep == Step::MEMBER_SELECT_NOVEL) {  // a choice that was made stands
    const auto tutorial = User().user_tutorial.At(0);
    const int chosen = tutorial ? tutorial->select_main_member_id : 0;
    auto& partner = request.argParams["member_id"];
    // A stored partner wins over a new one, and without either it is partner 1. With 3 stored and
    // 5 sent, 3 is saved; with 0 stored and 5 sent, 5 stays; with 0 stored and nothing sent,
    // max(1, 0) gives 1.
    if (chosen != 0 || partner.is_null()) partner = std::max(1, chosen);
  }
  GameManager::Instance()->AccessRequest(std::move(request),
                                         [&saved](const Answer& answer) { saved.emplace(answer); });
  // The copy is made only after an answered save.
  if (saved) SaveKeeper::Instance()->Copy();
  return saved;
}

void TutorialStepController::TutorialEnd(Action callback, bool isSkip) {
  // Unlike NextStep, this replaces a routine that is waiting, so the end isn't lost behind an
  // ordinary step.
  advance.Stop();
  StartRoutine(advance, End(std::move(callback), isSkip));
}

Routine TutorialStepController::End(Action callback, bool isSkip) {
  const Ref<BaseContentPage> page = DialogManager::Instance()->CurrentContentPage();
  co_await Until([] { return !DialogManager::Instance()->IsShow(); });
  advance = {};
  if (page.IsLost()) co_return;
  // Set before Save, which sends nowStep as the finished step.
  nowStep = Step::END;
  Params said;
  said["is_skip"] = isSkip ? 1 : 0;
  if (!Save(std::move(said))) co_return;
  // The save must also have changed the player's data: if these still place him in the tutorial,
  // the action doesn't run.
  if (GameManager::Instance()->userInfo->IsTutorial()) co_return GoTitle(MessageConfig::NETWORK_DATA_ERROR);
  Run(callback);
}

// ---------------------------------------------------------------- to the pages

/// Opens a page without a way back: the tutorial only goes forwards.
template <class Page>
void TutorialStepController::JumpScene(typename Page::Args args) {
  const Ref<BaseContentPage> shown = DialogManager::Instance()->CurrentContentPage();
  shown->routes->ReplacePage(Page::PAGE, std::move(args));
}

/// Opens the main story of the player's partner where it was left.
void TutorialStepController::JumpMainStory(const std::string& nextScene) {
  const int stageId = Novel::StoryStart::NextStage();
  // Stage 0 means that there is no stage to open.
  stageId == 0 ? GoTitle(MessageConfig::NETWORK_DATA_ERROR) : JumpNovel(stageId, nextScene);
}

void TutorialStepController::JumpNovel(int stageId, const std::string& nextScene) {
  const auto open = [nextScene](const Novel::NovelShareData& story) {
    story->nextScene = nextScene;
    JumpScene<Novel::NovelCanvasController>(story);
  };
  // The fade page opens first, and its callback reads the story; the novel page replaces it once
  // the story is there. The closures hold copies, because this method has returned by then.
  FadeArgs between;
  between.fadeCallback = [stageId, open] {
    Novel::StoryStart::Read(stageId, {}, open, [](const Answer&) { GoTitle(MessageConfig::NETWORK_DATA_ERROR); });
  };
  JumpScene<FadeCanvasController>(between);
}

}  // namespace Zeph
