/*
 * Lets a player look through partners and choose one while files are fetched. OnStart builds a
 * cover and a page for each partner, binds the buttons, and starts GoOnWithChoice, which waits for
 * the files and then for selectCharacter. OnClickSelect only stores the choice there; HandOver
 * passes it to the tutorial or sends it as a request. An index into charDataList also means a page
 * of the scroller, so both must be filled in the same order. DisplayCharaPage changes between
 * overview and pages, with filterBlack active throughout.
 */
#include "closed/startup/download_chara_select_canvas_controller.h"

#include <utility>

#include "closed/startup/character_data.h"
#include "closed/startup/download_text_animation.h"
#include "core/config/download.h"
#include "core/util_system.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/user_info.h"
#include "engine/app.h"
#include "engine/scene/animator.h"
#include "engine/scene/node.h"
#include "engine/scene/part_of.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/store/json.h"
#include "engine/widgets/button.h"
#include "engine/widgets/pager.h"
#include "game/game_manager.h"
#include "game/sound_manager.h"
#include "home/home_canvas_controller.h"
#include "net/connect_container.h"
#include "startup/fetch_missing.h"
#include "startup/tutorial_step_controller.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/simple_dialog.h"
#include "ui/input/ui_click_extension.h"
#include "ui/lists/page_indicator.h"
#include "ui/lists/row_picture.h"
#include "ui/partners/partner_lines.h"
#include "ui/widgets/progress_controller.h"

namespace Zeph {
namespace {

const Kind<DownloadCharaSelectCanvasController> kind("DownloadCharaSelectCanvasController");

using namespace GameConfig::DownloadData;

constexpr int partnerRole = 1;
constexpr size_t wholeChoice = 5;
constexpr double darkSeconds = 0.3;

bool IsTutorial() { return GameManager::Instance()->userInfo->IsTutorial(); }

}  // namespace

void DownloadCharaSelectCanvasController::Wire(Wires& w) {
  w(canvasA, "canvasA")(canvasB, "canvasB")(charaPanels, "charaPanels")(scroller, "scroller")(pager, "pager");
  w(nextLeft, "nextLeft")(nextRight, "nextRight")(btnVoice, "btnVoice")(btnReturn, "btnReturn");
  w(btnSelect, "btnSelect")(filterBlack, "filterBlack")(progressController, "progressController");
  w(downloadTextAnimation, "downloadTextAnimation")(slider, "slider");
}

void DownloadCharaSelectCanvasController::OnStart() {
  // The matching call in DestroyPage sets it back, so both must stay together.
  UtilSystem::SetSleepTime(false);
  if (IsTutorial()) {
    TutorialStepController::Instance().SetTutorialNowStep(GameConfig::Tutorial::Step::MEMBER_SELECT);
  }
  SetupChara();
  SetupButton();
  StartRoutine(GoOnWithChoice());
}

// ---------------------------------------------------------------- who is offered

/// Shows the five partners of a table, or without it everybody whose main story can be read first.
void DownloadCharaSelectCanvasController::SetupChara() {
  const auto named = Master().m_tutorial_incentive_select.Where(
      [](const m_Tutorial_Incentive_Select& row) { return row.tutorial_role == partnerRole; });
  // The table counts only with exactly five rows for the role; with four or six it is passed over
  // entirely.
  if (named.size() == wholeChoice) {
    for (const auto& row : named) Add(row.member_id, row.incentive_id);
  } else {
    for (const auto& partner : Quest::DataAccess::GetMainCharaSelectData()) {
      if (partner.IsOpen()) Add(static_cast<int>(partner.member_id), static_cast<int>(partner.main_member_id));
    }
  }
  pager->Initialize(static_cast<int>(charDataList.size()), 0);
  // No page has been turned yet, so the arrows are set by hand. canPlayVoice is still false, and
  // nobody speaks.
  ScrollViewFinishAction(0);
}

void DownloadCharaSelectCanvasController::Add(int memberId, int incentiveId) {
  const Ref panel(App::Get().templates.Instantiate("startup/CharacterPanel", charaPanels.Get()));
  const Ref page(App::Get().templates.Instantiate("startup/CharacterPage", scroller->Content()));
  // Taken before emplace_back, so it is the place this partner will have: 0 for the first.
  const int index = static_cast<int>(charDataList.size());
  OnTap(PartOf<Button>(*panel), *this, [this, index] { StartRoutine(DisplayCharaPage(index)); });
  const auto& partner = charDataList.emplace_back(page->Get<CharacterData>());
  // The cover lies outside the page and must be set before Initialize, which shows a picture in
  // it.
  partner->charButtonImgs = panel->GetFirstBelow<RowPicture>(true);
  partner->Initialize(memberId, incentiveId);
}

void DownloadCharaSelectCanvasController::SetupButton() {
  scroller->turned.Subscribe(*this, [this](int page) { ScrollViewFinishAction(page); });
  OnEveryTap(*nextLeft, *this, [this] { scroller->GoToPreviousPage(); });
  OnEveryTap(*nextRight, *this, [this] { scroller->GoToNextPage(); });
  OnTap(*btnVoice, *this, [this] { PlayVoice(scroller->CurrentPage()); });
  OnTap(*btnReturn, *this, [this] { StartRoutine(DisplayCharaPage({})); });
  OnTap(*btnSelect, *this, [this] { OnClickSelect(); });
}

// ---------------------------------------------------------------- from one to the next

/// Fades out, exchanges the two views, and fades in. A chosen partner speaks as soon as he is shown.
Routine DownloadCharaSelectCanvasController::DisplayCharaPage(std::optional<int> index) {
  // Silent while the scroller is moved, so that a page turn reported meanwhile doesn't start a
  // voice before the partner is seen.
  canPlayVoice = false;
  filterBlack->SetActive(true);
  co_await Play("Cover");
  canvasA->SetActive(!index);
  canvasB->SetActive(index.has_value());
  if (index) {
    // Pages are as wide as the scroller: at a width of 700, index 2 starts at 1400.
    scroller->SetOffset({scroller->node->Size().x * static_cast<float>(*index), 0});
  } else {
    SoundManager::Instance().StopVoice();
  }
  co_await Seconds(darkSeconds);
  co_await Play("Uncover");
  filterBlack->SetActive(false);
  if (!index) co_return;
  // From here on turning a page speaks too; the overview leaves this false.
  canPlayVoice = true;
  PlayVoice(*index);
}

Routine DownloadCharaSelectCanvasController::Play(const char* clip) {
  PartOf<Animator>(*node).Play(clip);
  // Until the clip has ended, the caller waits too; thus the views change in the dark.
  co_await Until([this] { return !PartOf<Animator>(*node).IsPlaying(); });
}

void DownloadCharaSelectCanvasController::ScrollViewFinishAction(int index) {
  if (canPlayVoice) PlayVoice(index);
  pager->SetIndex(index);
  nextLeft->node->SetActive(index > 0);
  // With five partners the right arrow goes at index 4, as 4 + 1 isn't below 5. An empty list
  // hides both.
  nextRight->node->SetActive(index + 1 < static_cast<int>(charDataList.size()));
}

void DownloadCharaSelectCanvasController::PlayVoice(int index) const {
  // at() throws for a page outside the list; a partner without a line stays silent.
  const int memberId = charDataList.at(index)->memberId;
  if (const auto line = AssetMessage::GetLineAtHome(memberId)) Speak(*line);
}

// ---------------------------------------------------------------- the choice

void DownloadCharaSelectCanvasController::OnClickSelect() {
  CommonDialog::ConfirmDialog("", "このパートナーでよろしいですか？", [page = Ref(this)] {
    // Hidden until a refusal, so that a second choice can't replace the one being handled.
    page->btnSelect->node->SetActive(false);
    // Read when the player agrees. The choice may come before the files do: it then waits in
    // selectCharacter.
    const int shown = page->scroller->CurrentPage();
    page->selectCharacter = Quest::MainMemberId{page->charDataList.at(shown)->incentiveId};
  });
}

/// Goes on once all files are there and a partner is chosen. When the choice is refused, the player can choose
/// again.
Routine DownloadCharaSelectCanvasController::GoOnWithChoice() {
  auto missing =
      ResourceDataPack::CreateDownLoadList({}, GetBitNum({Point::GAME_BASIC}), Access::LoaderType::BACK_GROUND);
  co_await FetchMissing(std::move(missing), progressController);
  progressController->MaxCounter();
  downloadTextAnimation->DownloadComplete();
  slider->Play("Arrive");
  while (true) {
    co_await Until([this] { return selectCharacter.has_value(); });
    if (HandOver(*selectCharacter)) co_return;
    // Without this the loop would send the refused choice again at once.
    selectCharacter.reset();
    btnSelect->node->SetActive(true);
  }
}

/// Sends the choice, which is answered inside this call. Failures are told to the player.
bool DownloadCharaSelectCanvasController::HandOver(Quest::MainMemberId partner) {
  if (IsTutorial()) {
    TutorialStepController::Instance().NextStep(partner);
    return true;
  }
  bool isHis = false;
  ConnectContainer request("quest/mainmember/change");
  request.argParams["main_member_id"] = static_cast<int>(partner);
  // The reference to the local isHis holds only because the answer comes before AccessRequest
  // returns.
  GameManager::Instance()->AccessRequest(std::move(request), [&isHis](const Answer&) { isHis = true; });
  if (isHis) GoTo<Home::HomeCanvasController>();
  return isHis;
}

// ---------------------------------------------------------------- the way out

void DownloadCharaSelectCanvasController::OnClickBackKey() {
  // While the dark is up a change of views is under way, and a second one would interfere with its
  // clips and flags.
  if (filterBlack->IsActive()) return;
  canvasA->IsActive() ? CommonDialog::GoTitleOnClickBackKey() : StartRoutine(DisplayCharaPage({}));
}

void DownloadCharaSelectCanvasController::DestroyPage() {
  UtilSystem::SetSleepTime(true);
  SoundManager::Instance().RemoveTempSoundPack();
}

}  // namespace Zeph
