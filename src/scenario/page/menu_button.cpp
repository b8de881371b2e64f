/*
 * Taps on the story menu and the back key become actions for the reading's UIStore or are handled
 * on the spot, and the menu's look follows the screen state that the store reports back.
 * Initialize must run before the other handlers, since it sets the app they read and subscribes
 * them. Story tags bring the menu in through Come and refresh the auto play sign. A skip goes from
 * BeginSkip through the store to OnScreenState, which starts the Skip routine.
 */
#include "scenario/page/menu_button.h"

#include <utility>

#include "core/util_system.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/user_data_pack.h"
#include "engine/app.h"
#include "engine/scene/graphic.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "engine/widgets/toggle.h"
#include "scenario/novel_app.h"
#include "scenario/page/flashing_text.h"
#include "scenario/page/history_view_controller.h"
#include "scenario/page/novel_canvas_controller.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/simple_dialog.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph::Novel {
namespace {

const Kind<MenuButton> kind("MenuButton");

constexpr float moves = 0.15f;  // seconds
constexpr float wayOut = 40;    // from the right

}  // namespace

void MenuButton::Wire(Wires& w) {
  all = node->Get<Group>();
  w(menu, "MenuButton")(tools, "tools")(showButton, "showButton")(historyView, "historyView");
  w(skipButton, "skipButton")(fullscreenButton, "fullscreenButton")(autoPlayButton, "autoPlayButton");
  w(specialSkipButton, "specialSkipButton");
  // ShowButton measures its shift to the right from this place, so it must be read before the
  // first fold moves the tools.
  foldedOut = tools->node->AnchoredPosition();
}

void MenuButton::Initialize(NovelApp& novelApp) {
  app = novelApp;
  auto& screen = app->GetReading()->UIStore;
  screen.Subscribe(*this, [this](const UIState& state) { OnScreenState(state.screenState); });
  Ref(node->GetAbove<NovelCanvasController>(true))->backKey.Subscribe(*this, [this] { OnBackKey(); });

  UIClickExtension::BindTo(*showButton);
  showButton->changed.Subscribe(*this, [this](bool isShown) { ShowButton(isShown); });
  OnTap(*skipButton, *this, [this] { BeginSkip(false); });
  OnTap(*fullscreenButton, *this, [&screen] { screen.Dispatch(FullscreenAction{}); });
  OnTap(*autoPlayButton, *this, [this, &screen] {
    State() == ScreenState::Auto ? screen.Dispatch(NeutralAction{}) : screen.Dispatch(AutoAction{});
  });
  OfferSpecialSkip();
}

/// The button appears with the first words, and vanishes with a title card.
void MenuButton::Perform(const Delivery& tag) {
  const bool fadesWindow = tag->Is("fade_in") && tag->Text("target").find("messageframe") != std::string::npos;
  if (fadesWindow || tag->Is("messageframe_show")) Come(tag.Seconds());
  if (tag->Is("name_plate")) Come(moves);
  if (tag.IsLive()) FollowAutoPlay();
}

ScreenState MenuButton::State() const { return app->GetReading()->UIStore.GetState().screenState; }

// ---------------------------------------------------------------- skipping

/// The special skip, over whole episodes, is for readers who have finished this main story before.
void MenuButton::OfferSpecialSkip() {
  if (app->questCategory != NovelApp::Q_CATEGORY_1_MAIN || app->novelShareDataArgs->isHistory) return;
  const auto active = GetActiveUserQuest(User());
  if (!active || active->clear_num <= 0) return;
  specialSkipButton->node->SetActive(true);
  // Worked out once at the start; the tap handler keeps this result and either asks for the skip
  // or explains why there is none.
  const bool isPossible = HasQuestionAhead(active->main_member_id);
  specialSkipButton->SetDimmed(!isPossible, !isPossible);
  OnTap(*specialSkipButton, *this, [this, isPossible] {
    if (isPossible) return AskSpecialSkip();
    DialogManager& dialogs = *DialogManager::Instance();
    const Ref dialog = dialogs.CreateBasicDialog("", "このストーリーでは\n通常のスキップしか使えません");
    dialogs.Show(dialog->SetSize(DialogSize::SS));
  });
}

// Follows the found question from its stage to its quest and compares main members; a row missing
// on the way gives false. If FirstStage gives 5, a question at stage 5 doesn't count, but one at 6
// does.
bool MenuButton::HasQuestionAhead(int mainMemberId) const {
  const MasterDataPack& master = Master();
  const int stageId = FirstStage(app->novelShareDataArgs->stage_id);
  const auto question =
      master.m_novel_select_main.Find([&](const m_Novel_Select_Main& row) { return row.stage_id > stageId; });
  const auto stage = question ? master.m_quest_stage.Find(&m_Quest_Stage::stage_id, question->stage_id) : nullptr;
  const auto quest = stage ? master.m_quest_main.Find(&m_Quest_Main::quest_id, stage->quest_id) : nullptr;
  return quest && quest->main_member_id == mainMemberId;
}

void MenuButton::AskSpecialSkip() {
  DialogManager& dialogs = *DialogManager::Instance();
  const Ref dialog =
      dialogs.CreateBasicDialog("", "次の選択肢もしくは\n選択肢のある話の冒頭まで\nストーリーをスキップしますか？");
  dialog->SetSize(DialogSize::SS)->SetNegativeBtn("いいえ")->SetPositiveBtn("はい", [self = Ref(this)] {
    DialogManager::Instance()->Dismiss();
    self->BeginSkip(true);
  });
  dialogs.Show(dialog.Get());
}

/// A refused skip, as at an open question, changes nothing.
void MenuButton::BeginSkip(bool isSpecial) {
  if (!app->GetReading()->CanSkip()) return;
  // The flag is set before the dispatch, because the routine started by the new state reads it.
  app->isSpecialSkip = isSpecial;
  ++(isSpecial ? app->countSkipSP : app->countSkip);
  app->GetReading()->UIStore.Dispatch(SkipAction{});
}

Routine MenuButton::Skip() {
  // The store is left to finish reporting the Skip state before the story jumps and another action
  // is dispatched.
  co_await NextFrame();
  app->GetReading()->Skip(app->isSpecialSkip, app->novelShareDataArgs->jump_selection);
  app->GetReading()->UIStore.Dispatch(NeutralAction{});
}

// ---------------------------------------------------------------- what is seen of it

void MenuButton::OnScreenState(ScreenState state) {
  const bool isPictureAlone = state == ScreenState::Fullscreen;
  if (isPictureAlone) showButton->SetOn(false);
  all->blocksTouch = !isPictureAlone;
  fade.Cancel();
  fade = App::Get().tweens.Alpha(*all, isPictureAlone ? 0 : 1, moves);
  FollowAutoPlay();
  if (state == ScreenState::Skip) StartRoutine(Skip());
}

/// Not at a question nor at the story's end, and not behind a dialog.
bool MenuButton::RunsAlone() const {
  return State() == ScreenState::Auto && !app->GetReading()->Store.GetState().IsAtStop() && !IsInterrupted();
}

void MenuButton::Update() {
  // A dialog or a stop can come or go without a new screen state, so this is polled. Before
  // Initialize there is no app to ask.
  if (app && app->GetReading() && RunsAlone() != runsAlone) FollowAutoPlay();
}

/// While the story runs alone the screen is kept on and the sign blinks.
void MenuButton::FollowAutoPlay() {
  const bool isAuto = State() == ScreenState::Auto;
  // In auto play at an open question isAuto is true and runs is false: the sign stays lit, but it
  // doesn't blink and the screen may sleep.
  const bool runs = RunsAlone();
  // Sleep and blinking change only when this value flips, while the styles are set at each call.
  const bool isNew = runs != std::exchange(runsAlone, runs);
  if (isNew) UtilSystem::SetSleepTime(!runs);
  if (isNew && !runs) EnableFlash(false);
  autoPlayButton->SetStyle(isAuto ? "sign-on" : "sign");
  showButton->SetStyle(isAuto ? "fold-lit" : "fold");
  if (isNew && runs) EnableFlash(true);
}

void MenuButton::EnableFlash(bool isActive) {
  auto& flashing = autoPlayButton->label->node->GetOrAdd<FlashingText>();
  isActive ? flashing.OnFlashStart() : flashing.StopFlash();
}

void MenuButton::Come(float seconds) {
  // Later name plates find the menu active and don't restart its fade.
  if (menu->node->IsSelfActive()) return;
  menu->node->SetActive(true);
  menu->SetAlpha(seconds > 0 ? 0 : 1);
  App::Get().tweens.Alpha(*menu, 1, seconds);
}

void MenuButton::ShowButton(bool isShown) {
  tools->node->SetActive(true);
  // Buttons that are folding away stop blocking touches at once, though they stay visible until
  // the tween ends.
  tools->blocksTouch = isShown;
  fold.Cancel();
  // Starting from the present alpha lets a tap halfway turn the fold back without a leap. Alpha
  // also sets the place: at 0.25 the tools stand 0.75 * 40 = 30 to the right.
  fold = App::Get().tweens.Value(*this, tools->Alpha(), isShown ? 1 : 0, moves, [this](float out) {
    tools->SetAlpha(out);
    tools->node->SetAnchoredPosition({foldedOut.x + (1 - out) * wayOut, foldedOut.y});
  });
  fold.With(Ease::OutQuad).OnEnd([this, isShown] { tools->node->SetActive(isShown); });
}

// One press does one thing: it closes the backlog, else ends the picture alone, else folds the
// menu in or out if it has come.
void MenuButton::OnBackKey() {
  if (historyView->IsOpen()) return historyView->Close();
  if (State() == ScreenState::Fullscreen) return app->GetReading()->UIStore.Dispatch(NeutralAction{});
  if (menu->node->IsActive()) showButton->SetOn(!showButton->IsOn());
}

}  // namespace Zeph::Novel
