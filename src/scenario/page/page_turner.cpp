#include "scenario/page/page_turner.h"

#include "core/settings/player_setting.h"
#include "core/sound/app_audio_manager.h"
#include "core/sound/app_sound_cue_player.h"
#include "engine/app.h"
#include "engine/scene/animator.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/touch_field.h"
#include "game/app_mgrs.h"
#include "game/sound_manager.h"
#include "scenario/novel_app.h"
#include "scenario/page/message_novel_mode_frame.h"
#include "scenario/page/story_text.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph::Novel {
namespace {

const Kind<PageTurner> kind("PageTurner");

constexpr float putAside = 0.15f;  // seconds

bool IsSpeaking() {
  const AppAudioManager* audio = AppMgrs::Audio();
  return audio && audio->sourceVoice->IsPlaying();
}

}  // namespace

void PageTurner::Wire(Wires& w) {
  w(words, "words")(cursor, "cursor")(novelModeCursor, "novelModeCursor");
  w(messageNovelModeFrame, "messageNovelModeFrame")(historyButton, "historyButton");
}

void PageTurner::Awake() { node->GetOrAdd<TouchField>(); }

void PageTurner::Initialize(NovelApp& novelApp) {
  app = novelApp;
  app->GetReading()->UIStore.Subscribe(*this, [this](const UIState&) { OnScreenState(); });
  OnTap(*historyButton, *this, [this] { StartRoutine(OpenHistory()); });
}

void PageTurner::Perform(const Delivery& tag) {
  if (!tag.IsLive()) return;
  turning.Stop();
  isAtPage = tag->Is("p");
  ShowCursor();
  if (!isAtPage) return;
  tag.Claim();
  StartRoutine(turning, Rest(tag, app->Save()));
}

// ---------------------------------------------------------------- the reader

void PageTurner::OnPointerClick(const PointerEvent&) {
  if (!app || !app->GetReading()) return;
  if (State() != ScreenState::Neutral) return BeNeutral();
  Turn() ? SoundManager::Instance().StopVoice() : HurryText();
}

ScreenState PageTurner::State() const { return app->GetReading()->UIStore.GetState().screenState; }

void PageTurner::BeNeutral() { app->GetReading()->UIStore.Dispatch(NeutralAction{}); }

void PageTurner::HurryText() {
  for (StoryText* text : node->GetBelow<StoryText>()) text->Hurry();
}

bool PageTurner::Turn() {
  if (!app->GetReading()->ReadOnFrom("p")) return false;
  isAtPage = false;
  ShowCursor();
  return true;
}

Routine PageTurner::OpenHistory() {
  BeNeutral();
  HurryText();
  co_await NextFrame();
  if (!app->GetReading()->Store.GetState().History->empty()) historyWanted.Emit();
}

// ---------------------------------------------------------------- by itself

void PageTurner::OnScreenState() {
  const ScreenState state = State();
  SetActiveForMessageFrame(state != ScreenState::Fullscreen);
  if (state != ScreenState::Auto) turning.Stop();
  if (state != ScreenState::Auto || !Turn()) ShowCursor();
}

void PageTurner::SetActiveForMessageFrame(bool isActive) {
  words->blocksTouch = isActive;
  fade.Cancel();
  fade = App::Get().tweens.Alpha(*words, isActive ? 1 : 0, putAside);
}

float PageTurner::GetAutoPlayTime() const {
  if (messageNovelModeFrame->IsOn()) return messageNovelModeFrame->GetAutoPlayTime();
  switch (PlayerSetting::Instance().novelAutoTextPlaySpeed) {
    case 0:
      return 3;
    case 2:
      return 0.5f;
    default:
      return 1;
  }
}

/// Whose bookmark is refused hears of it before the page turns. After a dialog the time to read begins anew.
Routine PageTurner::Rest(Delivery page, bool hasBookmark) {
  const bool isAuto = State() == ScreenState::Auto;
  if (hasBookmark) co_await app->TellOfRefusal();
  if (!isAuto) co_return;
  for (double read = 0; read < GetAutoPlayTime() || IsSpeaking();) {
    co_await NextFrame();
    read = IsInterrupted() ? 0 : read + DeltaTime();
  }
  page.ReadOn();
}

void PageTurner::ShowCursor() {
  const bool isShown = isAtPage && State() == ScreenState::Neutral;
  for (Animator* each : {cursor.Get(), novelModeCursor.Get()}) {
    if (!each || each->node->IsSelfActive() == isShown) continue;
    each->node->SetActive(isShown);
    if (isShown) each->Play("Wait");
  }
}

}  // namespace Zeph::Novel
