/*
 * Lays developer tools over a story: a text with its ids and tags, levers for pace and sound, a
 * particle effect and a way out. Start finds the story's controller above this node, binds the
 * buttons and remembers the pace; Update renews the text while the panel is active. Pace and mutes
 * act on the whole app, so OnDisable undoes them. The way out asks twice, then stops the sound and
 * changes the scene.
 */
#include "devtools/novel_debug_info.h"

#include <algorithm>
#include <cstdlib>
#include <map>
#include <vector>

#include "core/sound/app_audio_manager.h"
#include "core/sound/app_sound_cue_player.h"
#include "core/util_string.h"
#include "devtools/novel_list_data.h"
#include "engine/app.h"
#include "engine/scene/graphic.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "engine/widgets/particles.h"
#include "game/app_mgrs.h"
#include "game/game_manager.h"
#include "game/sound_manager.h"
#include "home/home_canvas_controller.h"
#include "net/game_lib_data.h"
#include "scenario/page/novel_canvas_controller.h"
#include "scenario/page/page_turner.h"
#include "startup/title_canvas_controller.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/simple_dialog.h"
#include "ui/input/ui_click_extension.h"

namespace Zeph::Novel {
namespace {

const Kind<NovelDebugInfo> kind("NovelDebugInfo");

constexpr double fadeTime = 0.1;  // seconds
constexpr size_t remembered = 31;
constexpr double slow = 0.1, fast = 10;
constexpr Vec2 questionPlace{0, 100};

void SetActiveButton(Button& button, bool isActive) { button.SetStyle(isActive ? "lever-on" : "lever"); }

// Music has one player, effects have three, and any other channel means the voice. Without an
// audio manager the result is empty, so Mute does nothing and SetVolume returns early.
std::vector<Ref<AppSoundCuePlayer>> PlayersOf(int channel) {
  const AppAudioManager* audio = AppMgrs::Audio();
  if (!audio) return {};
  if (channel == NovelDebugInfo::BGM) return {audio->sourceBgm};
  if (channel == NovelDebugInfo::SE) return {audio->sourceSe, audio->sourceLoopSe, audio->sourceSubSe};
  return {audio->sourceVoice};
}

void Mute(int channel, bool isMuted) {
  for (const auto& player : PlayersOf(channel)) player->source.Mute(isMuted);
}

/// How the story is read, in the words of the list.
std::string ModeOf(const NovelShareDataArgs& story) {
  const std::string mode = story.isHistory ? "isHistory" : story.isNovelList ? "isNovelList" : "isQuest";
  // Given a pointer, any_cast returns null for another type or an empty value instead of throwing.
  const auto* flags = std::any_cast<std::map<std::string, bool>>(&story.args);
  if (!flags || !flags->contains("is_local")) return mode;
  return mode + (flags->at("is_local") ? " / isLocal" : " / isServer");
}

std::string LineOf(const Tag& tag) { return "\n　" + std::to_string(tag.lineNumber) + "  " + tag.tagLine; }

}  // namespace

void NovelDebugInfo::Wire(Wires& w) {
  w(panel, "panel")(debugText, "debugText")(tools, "tools")(btnDebug, "btnDebug")(btnTime, "btnTime");
  w(btnFast, "btnFast")(btnBgm, "btnBgm")(btnSe, "btnSe")(btnVoice, "btnVoice")(btnLook, "btnLook")(btnReturn,
                                                                                                    "btnReturn");
}

/// Its buttons lock nobody: a reader's tap may follow at once.
void NovelDebugInfo::Start() {
  novelCanvasController = node->GetAbove<NovelCanvasController>(true);
  // From here on the panel hangs below the page turner and no longer follows this node's own place
  // in the tree.
  panel->node->SetParent(novelCanvasController->node->GetFirstBelow<PageTurner>(true)->node);
  timeScale = App::Get().pace;
  OnEveryTap(*btnDebug, *this, [this] { OnButtonClick(); });
  OnEveryTap(*btnTime, *this, [this] { OnButtonTime(); });
  OnEveryTap(*btnFast, *this, [this] { OnFastButton(); });
  OnEveryTap(*btnBgm, *this, [this] { SetVolume(BGM); });
  OnEveryTap(*btnSe, *this, [this] { SetVolume(SE); });
  OnEveryTap(*btnVoice, *this, [this] { SetVolume(VOICE); });
  OnEveryTap(*btnLook, *this, [this] { OnLookPlay(); });
  OnTap(*btnReturn, *this, [this] { OnSceneJumpButton(); });
}

void NovelDebugInfo::OnDisable() {
  App::Get().pace = timeScale;
  // Lifts the mutes whether or not they were set here; otherwise they would outlast the story.
  for (const int channel : {BGM, SE, VOICE}) Mute(channel, false);
}

// ---------------------------------------------------------------- the text

void NovelDebugInfo::OnButtonClick() {
  isOpen = !isOpen;
  btnDebug->SetIcon(isOpen ? "close" : "gear");
  for (const auto& part : {panel, tools}) {
    // Switched on before the fade, or nothing would be seen of it coming in.
    part->node->SetActive(true);
    // The end of the fade reads isOpen as it is then, so a second tap during the fade decides what
    // stays visible.
    App::Get().tweens.Alpha(*part, isOpen ? 1 : 0, fadeTime).OnEnd([this, part] { part->node->SetActive(isOpen); });
  }
}

void NovelDebugInfo::Update() {
  if (panel && panel->node->IsSelfActive()) debugText->SetText(Text());
}

std::string NovelDebugInfo::Text() const {
  using UtilString::Format;
  const NovelApp& app = *novelCanvasController->app;
  const NovelShareDataArgs& story = *app.novelShareDataArgs;
  const ListOneData known = GetData(std::atoi(app.novelID.c_str()));
  std::string text = "UserID:" + GameManager::Instance()->gameLibData->xuid + "\n" + known.name +
                     Format("\nNID:{0} / SID:{1} / QID:{2}\n", app.novelID, story.stage_id, known.quest_id) +
                     ModeOf(story);
  // Before a reading exists there is no state to ask for tags, so the head stands alone.
  if (!app.GetReading()) return text;
  const NovelState& state = app.GetReading()->Store.GetState();
  text += "\n\n<b>◆ Tag ◆</b>\n<b>Current</b>" + LineOf(*state.CurrentTag) + "\n\n<b>History</b>";
  const auto& history = *state.History;
  const size_t count = std::min(history.size(), remembered);
  // Runs from the end of the history backwards: of 40 tags the last 31 are listed, of 5 all.
  std::for_each_n(history.rbegin(), count, [&text](const TagRef& tag) { text += LineOf(*tag); });
  return text;
}

// ---------------------------------------------------------------- time and sound

void NovelDebugInfo::SetPace(double pace) {
  App::Get().pace = pace;
  btnTime->SetText(pace < 1 ? "<size=40>低</size>速" : pace > 1 ? "<size=40>高</size>速" : "<size=40>中</size>速");
}

void NovelDebugInfo::OnButtonTime() {
  const double now = App::Get().pace;
  // Taps go round from 1 to 0.1, then to 10, then back to 1.
  SetPace(now > 1 ? 1 : now < 1 ? fast : slow);
  // If fast-forward was on, the pace was 10 and has just become 1; this releases its lever too and
  // sets 1 again.
  if (isFast) OnFastButton();
}

void NovelDebugInfo::OnFastButton() {
  isFast = !isFast;
  SetActiveButton(*btnFast, isFast);
  btnFast->SetText(isFast ? "停止" : "早送り");
  // Releasing the lever leads to 1, not to a slow pace chosen earlier.
  SetPace(isFast ? fast : 1);
}

void NovelDebugInfo::SetVolume(int idx) {
  // The index picks both the players and the entry here, so the entries must follow the order of
  // the channel constants.
  const struct {
    const char* name;
    Button& button;
  } channels[] = {{"BGM", *btnBgm}, {"SE", *btnSe}, {"CV", *btnVoice}};
  const auto players = PlayersOf(idx);
  if (players.empty()) return;
  // The first player speaks for its channel: all of them get the opposite of its state, so the
  // three for effects end up alike.
  const bool isMuted = !players.front()->source.IsMuted();
  Mute(idx, isMuted);
  channels[idx].button.SetText(std::string(channels[idx].name) + (isMuted ? "\nOFF" : "\nON"));
  SetActiveButton(channels[idx].button, isMuted);
}

void NovelDebugInfo::OnLookPlay() {
  if (!lookObj) {
    // The first tap creates the effect, later ones stop or restart it.
    lookObj = Ref(App::Get().templates.Instantiate("devtools/LookPlay", node))->GetFirstBelow<ParticleSystem>();
  } else {
    // After a stop its last sparks still fly for a while.
    isLookOn = !isLookOn;
    isLookOn ? lookObj->Restart() : lookObj->Stop();
  }
}

// ---------------------------------------------------------------- the way out

void NovelDebugInfo::OnSceneJumpButton() {
  // Nobody waits ten times as long for a dialog.
  if (isFast) OnFastButton();
  // Covers the slow pace as well, which the fast-forward lever knows nothing of.
  SetPace(1);
  DialogManager& dialogs = *DialogManager::Instance();
  const auto question = dialogs.CreateBasicDialog("緊急離脱", "ノベルの再生を辞めますか？");
  // The tools may be gone by the time of the answer; the dialog is dismissed in any case, and only
  // the next step needs them.
  question->SetSize(DialogSize::SS)->SetNegativeBtn("いいえ")->SetPositiveBtn("はい", [self = Ref(this), &dialogs] {
    dialogs.Dismiss();
    if (self) self->SceneJump();
  });
  dialogs.Show(question);
  question->node->SetAnchoredPosition(questionPlace);
}

void NovelDebugInfo::SceneJump() {
  DialogManager& dialogs = *DialogManager::Instance();
  const auto leave = [self = Ref(this), &dialogs](const char* nextPage) {
    // Copies the reference and the page name, because the handler runs after SceneJump has
    // returned.
    return [=, &dialogs] {
      dialogs.Dismiss();
      if (self) self->Leave(nextPage);
    };
  };
  const auto question = dialogs.CreateBasicDialog("遷移先指定", "どちらのシーンに遷移しますか？");
  question->SetSize(DialogSize::SS)
      ->SetNegativeBtn("タイトル", leave(TitleCanvasController::PAGE))
      ->SetPositiveBtn("ホーム", leave(Home::HomeCanvasController::PAGE));
  dialogs.Show(question);
  question->node->SetAnchoredPosition(questionPlace);
}

/// The bookmark stays. What a story sounds like ends with it.
void NovelDebugInfo::Leave(const char* nextPage) {
  SoundManager& sound = SoundManager::Instance();
  sound.StopSe();
  sound.StopLoopSe();
  sound.StopBgm();
  // The player belongs to the app and not to the story, so it gets the volume kept in
  // initBgmVolume before the next scene starts.
  AppMgrs::Audio()->sourceBgm->SetVolume(novelCanvasController->app->initBgmVolume);
  novelCanvasController->StartNextScene(nextPage);
}

}  // namespace Zeph::Novel
