/*
 * Leads the player through a chain of steps. StartDownload runs Init for nowStep and asks
 * GetNextStep for the following one, until a step fills leadOn; EndProcessing then lets the slider
 * and any dialog finish and runs it. Steps that depend on a callback wait for a flag which that
 * callback sets. A page opened on the way receives the step and a returnFlag, with which OnStart
 * later takes up the chain behind that step.
 */
#include "startup/download_canvas_controller.h"

#include "core/config/game_config.h"
#include "core/config/table.h"
#include "core/message_config.h"
#include "core/settings/util_player_prefs.h"
#include "core/util_system.h"
#include "data/packs.h"
#include "data/partners/member.h"
#include "data/user_data_pack.h"
#include "data/user_info.h"
#include "engine/scene/animator.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "game/game_manager.h"
#include "game/sound_manager.h"
#include "home/birthday_canvas_controller.h"
#include "home/home_canvas_controller.h"
#include "net/common.h"
#include "net/connect_container.h"
#include "scenario/page/novel_canvas_controller.h"
#include "scenario/state/novel_save.h"
#include "startup/download_voice_canvas_controller.h"
#include "startup/title_canvas_controller.h"
#include "startup/tutorial_step_controller.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/widgets/progress_controller.h"

namespace Zeph {
namespace {

const Kind<DownloadCanvasController> kind("DownloadCanvasController");

using Step = DownloadCanvasController::Step;

constexpr double arrivalSeconds = 0.1;

/// The order of the steps. In the tutorial another one follows the question about the interrupted story.
constexpr auto successors = MakeTable<Step, Step>({
    {Step::CREATE_RESOURCES, Step::CHECK_RESOURCES},
    {Step::CHECK_RESOURCES, Step::UPDATE_MASTER},
    {Step::UPDATE_MASTER, Step::DOWNLOAD_RESOURCES},
    {Step::DOWNLOAD_RESOURCES, Step::QUERY_BALANCE},
    {Step::QUERY_BALANCE, Step::LOAD_MASTER_DATA},
    {Step::LOAD_MASTER_DATA, Step::LOAD_USER_DATA},
    {Step::LOAD_USER_DATA, Step::LOAD_COMMON_DATA},
    {Step::LOAD_COMMON_DATA, Step::LOAD_RESUME_DATA},
    {Step::LOAD_RESUME_DATA, Step::CHECK_BIRTHDAY},
    {Step::LOAD_TUTORIAL_STEP, Step::CHECK_BIRTHDAY},
    {Step::CHECK_BIRTHDAY, Step::USER_STILL},
    {Step::USER_STILL, Step::COMPLETE},
});

bool IsTutorial() { return GameManager::Instance()->userInfo->IsTutorial(); }

}  // namespace

// The tutorial's branch is tested before the table, which holds the ordinary successor of the same
// step. COMPLETE has no row, so it yields NONE, and that ends the loop in StartDownload.
Step DownloadCanvasController::GetNextStep(Step step, bool isTutorial) {
  if (step == Step::LOAD_RESUME_DATA && isTutorial) return Step::LOAD_TUTORIAL_STEP;
  const Step* next = successors.Find(step);
  return next ? *next : Step::NONE;
}

void DownloadCanvasController::Wire(Wires& w) { w(progressController, "progressController")(slider, "slider"); }

// ---------------------------------------------------------------- the way in

void DownloadCanvasController::OnStart() {
  progressController->Init(0);
  progressController->UpdateCounter();
  const auto given = GetArgs<Args>();
  nowStep = given.step;
  // The step handed back is already done, so the chain resumes with its successor: a story opened
  // at LOAD_RESUME_DATA comes back to CHECK_BIRTHDAY, and the player isn't asked about it twice.
  // LoadCommonData, which otherwise calls Arrive, lies before the steps that lead away and doesn't
  // run again.
  if (given.returnFlag) {
    nowStep = GetNextStep(nowStep, IsTutorial());
    Arrive();  // nothing to fetch since the last time
    StartRoutine(StartDownload());
  } else {
    given.voiceDownload ? StartRoutine(AskForVoices()) : StartDownloadPrep();
  }
}

Routine DownloadCanvasController::AskForVoices() {
  // No step runs before the player has answered: one button starts the preparation, the other goes
  // back to the title.
  co_await Until([this] { return !IsFade(); });
  const Ref<DownloadCanvasController> page(*this);
  AskForAllVoices(
      MessageConfig::BUTTON_OK, [page] { page->StartDownloadPrep(); },  //
      "閉じる", [page] { page->GoTo<TitleCanvasController>(); });
}

/// Begins the tutorial when the player has only just started the game.
void DownloadCanvasController::StartDownloadPrep() {
  if (!IsTutorial()) return StartRoutine(StartDownload());
  ConnectContainer request("tutorial/load");
  request.isUpdateCheck = false;
  // In the tutorial the steps wait for this answer; without a successful one the chain doesn't
  // begin.
  request.successCallBack = [page = Ref<DownloadCanvasController>(*this)](const Answer&) {
    page->StartRoutine(page->StartDownload());
  };
  GameManager::Instance()->AccessRequest(std::move(request));
}

/// Runs the steps one after the other, until one can lead on.
Routine DownloadCanvasController::StartDownload() {
  while (nowStep != Step::NONE) {
    ++progressController->nowCount;
    progressController->UpdateCounter();
    co_await Init(nowStep);
    // Tested before nowStep moves on, so the steps behind the one that leads away are left for the
    // return.
    if (leadOn) co_return co_await EndProcessing();
    nowStep = GetNextStep(nowStep, IsTutorial());
  }
}

// ---------------------------------------------------------------- the steps

/// Runs one step. Some only do something on devices that have to download files.
Routine DownloadCanvasController::Init(Step step) {
  const CommonSystem& versions = GameManager::Instance()->common->system;
  // Steps without a case here, such as UPDATE_MASTER or USER_STILL, end at once; they still move
  // the counter by one.
  switch (step) {
    case Step::DOWNLOAD_RESOURCES:
      UtilPlayerPrefs::SetInt(GameConfig::PlayerPrefs::RESOURCES_VERSION, versions.resource_version);
      break;
    case Step::LOAD_USER_DATA:
      // Written after LOAD_MASTER_DATA in the chain, just before the player's own data is read.
      UtilPlayerPrefs::SetInt(GameConfig::PlayerPrefs::MST_VERSION, versions.master_version);
      co_return co_await LoadUserData();
    case Step::LOAD_COMMON_DATA:
      co_return co_await LoadCommonData();
    case Step::LOAD_RESUME_DATA:
      co_return co_await LoadResumeData();
    case Step::LOAD_TUTORIAL_STEP:
      leadOn = [] { TutorialStepController::Instance().Initialize(); };
      break;
    case Step::CHECK_BIRTHDAY:
      if (Birthday::BirthdayCanvasController::IsUserBirthday()) {
        // The step travels with the player: when it comes back with returnFlag, the chain goes on
        // with USER_STILL and not with the birthday again.
        leadOn = [this, step] { GoTo<Birthday::BirthdayCanvasController>({.step = step, .returnFlag = true}); };
      }
      break;
    case Step::COMPLETE:
      leadOn = [this] { GoTo<Home::HomeCanvasController>(); };
      break;
    default:
      break;
  }
}

/// When the player's data can't be read, the title follows.
Routine DownloadCanvasController::LoadUserData() {
  // DestroyPage sets this back to true.
  UtilSystem::SetSleepTime(false);
  TutorialStepController::ReadPlayer(
      [page = Ref<DownloadCanvasController>(*this)] { page->isUserDataLoaded = true; });
  // Nothing but the callback sets the flag, so without it the chain stays here and no later step
  // works with data that wasn't read.
  co_await Until([this] { return isUserDataLoaded; });
}

Routine DownloadCanvasController::LoadCommonData() {
  // The sound pack and the sprites follow when Furnish has ended. Arrive comes last, as
  // EndProcessing takes a slider that no longer plays for the end of the loading.
  co_await SoundManager::Instance().Furnish();
  SoundManager::Instance().InitLoadSoundPack();
  User().Member()->LoadSprite();
  Arrive();
}

Routine DownloadCanvasController::LoadResumeData() {
  NovelSave& bookmark = NovelSave::Instance();
  // The tutorial has its own way on, so an interrupted story is deleted here without a question.
  if (IsTutorial()) co_return bookmark.DeleteData(false, "");
  if (!bookmark.IsSaveData()) co_return;
  // A dialog that comes while another one opens is dropped, and he may be asked already whether he wants to quit.
  co_await Until([this] { return !IsFade() && !DialogManager::Instance()->IsShow(); });
  ShowNovelDialog();
  // Both answers set the flag. If the story was refused, leadOn is still empty and the chain goes
  // on to the birthday.
  co_await Until([this] { return isAnswered; });
}

void DownloadCanvasController::ShowNovelDialog() {
  const Ref<DownloadCanvasController> page(*this);
  NovelSave::Instance().ShowDialog(
      [page](const Novel::NovelShareData& story) {
        // The story's way back: it ends on the page "Download" with these arguments, and OnStart
        // resumes behind the step that is running now.
        story->args = Args{.step = page->nowStep, .returnFlag = true};
        story->nextScene = "Download";
        // Has to be in place when the wait for isAnswered ends, because StartDownload looks at
        // leadOn right after it.
        page->leadOn = [page, story] { page->GoTo<Novel::NovelCanvasController>(story); };
        page->isAnswered = true;
      },
      [page] { page->isAnswered = true; });
}

// ---------------------------------------------------------------- the way on

/// A boat that can't be read keeps nobody here.
void DownloadCanvasController::Arrive() {
  if (slider) slider->Play("Arrive");
}

/// Waits until the boat has arrived, and until an open dialog has been answered.
Routine DownloadCanvasController::EndProcessing() {
  // A missing slider counts as arrived; otherwise the player would be kept here for good.
  co_await Until([this] { return !IsFade() && !(slider && slider->IsPlaying()); });
  progressController->MaxCounter();
  co_await Seconds(arrivalSeconds);
  // Checked after the pause, so that a dialog opened during it is waited for as well.
  co_await Until([] { return !DialogManager::Instance()->IsShow(); });
  Run(Action(leadOn));  // it ends with this page
}

// The steps keep running behind this dialog; LoadResumeData and EndProcessing wait until it is
// closed.
void DownloadCanvasController::OnClickBackKey() { CommonDialog::AppEndOnClickBackKey(); }

// Runs for a resumed page too, where LoadUserData was skipped; setting the value again does no
// harm there.
void DownloadCanvasController::DestroyPage() {
  UtilSystem::SetSleepTime(true);
  SoundManager::Instance().RemoveTempSoundPack();
}

}  // namespace Zeph
