#include "home/home_canvas_controller.h"

#include "core/config/game_config.h"
#include "core/message_config.h"
#include "core/utility_date_time.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member.h"
#include "data/partners/user_model.h"
#include "data/user_data_pack.h"
#include "data/user_info.h"
#include "engine/app.h"
#include "engine/base/timers.h"
#include "engine/scene/animator.h"
#include "engine/scene/node.h"
#include "engine/scene/part_of.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/scene/tween.h"
#include "engine/scene/wires.h"
#include "engine/store/json.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "game/game_manager.h"
#include "game/sound_manager.h"
#include "home/home_event_on_flick.h"
#include "home/home_stills.h"
#include "home/particle_alive_controller.h"
#include "localserver/save_copy.h"
#include "net/cache/file_manager.h"
#include "quest/quest_chara_select_canvas_controller.h"
#include "scenario/page/novel_canvas_controller.h"
#include "scenario/story_start.h"
#include "startup/download_canvas_controller.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/simple_dialog.h"
#include "ui/input/main_event_on_pressed.h"
#include "ui/input/observable_click_handler.h"
#include "ui/input/ui_click_extension.h"
#include "ui/partners/member_figure.h"
#include "ui/partners/partner_lines.h"
#include "ui/system/page_bg_loader.h"

namespace Zeph::Home {
namespace {

const Kind<HomeCanvasController> kind("HomeCanvasController");

constexpr float FLICK_SPEED = 3;
constexpr float pressedScale = 0.985f;
constexpr double pressSeconds = 0.1;
constexpr const char* accessTime = GameConfig::PlayerPrefs::HOME_ACCESS_TIME;

constexpr const char *dayRoom = "home_bg_001", *nightRoom = "home_bg_002";

const char* RoomNow() { return IsDay(UtilityDateTime::GetServerDate()) ? dayRoom : nightRoom; }

bool IsTutorial() { return GameManager::Instance()->userInfo->IsTutorial(); }

/// The end of a story has begun it on the way home. Whoever comes from elsewhere hears it from its beginning.
void PlayMusic(const std::string& cameFrom) {
  SoundManager& sound = SoundManager::Instance();
  const bool hasBegun =
      cameFrom == Novel::NovelCanvasController::PAGE || cameFrom == DownloadCanvasController::PAGE;
  if (!hasBegun) sound.StopBgm();
  sound.PlayBgm(GameConfig::Sound::Bgm::COMMON_001, true);
}

}  // namespace

void HomeCanvasController::Wire(Wires& w) {
  w(objHomePage, "objHomePage")(objStillPage, "objStillPage");
  w(noonBackParticle, "noonBackParticle")(nightBackParticle, "nightBackParticle");
  w(imgCharScaler, "imgCharScaler")(charTransform, "charTransform")(tapEffects, "tapEffectSPObj");
  w(charaPress, "chara")(charaTap, "chara")(flicks, "flick")(stills, "stills");
  w(message, "message")(txtMessage, "txtMessage");
  w(btnStory, "btnStory")(btnPages, "btnPages")(btnMemberChange, "btnMemberChange")(btnStill, "btnStill");
  w(btnHome, "btnHome")(btnNextStill, "btnNextStill");
}

void HomeCanvasController::OnStart() {
  GameManager* game = GameManager::Instance();
  game->btnEnable = !IsTutorial();
  game->ReloadHeader();
  SetBackGround();
  message->SetActive(false);  // until he speaks
  SetCharacter();
  if (!IsTutorial()) {
    game->userModel->SetNewStory();
    BindButtons();
    BindTouches();
    PlayMusic(cameFrom);
  }
  StartRoutine(Open());
  StartRoutine(FollowTheSun());
  SaveKeeper::Instance()->Copy();
}

void HomeCanvasController::SetCharacter() {
  const GameManager* game = GameManager::Instance();
  selectUserQuestMain = GetActiveUserQuest(*game->user);
  if (!selectUserQuestMain) return;
  selectMember =
      game->master->m_main_member.Find(&m_Main_Member::main_member_id, selectUserQuestMain->main_member_id);
  if (selectMember) stills->SetStills(StillsOf(selectMember->main_member_id));
}

void HomeCanvasController::BindButtons() {
  UIClickExtension::SetPushable(*btnStory, selectUserQuestMain != nullptr);
  UIClickExtension::SetPushable(*btnStill, stills->Count() > 0);
  OnTap(*btnStory, *this, [this] { StartNovel(); });
  for (const auto& button : btnPages) {
    OnTap(*button, *this, [this, page = button->node->name] { StartNextScene(page); });
  }
  // An animation of the whole page can lead on, too.
  if (const auto* way = node->Get<Animator>()) {
    way->entered.Subscribe(*this, [this](const std::string& state) {
      if (App::Get().scenes.Knows(state)) StartNextScene(state);
    });
  }
  OnTap(*btnMemberChange, *this, [this] { ChangeMember(); });
  OnTap(*btnStill, *this, [this] { ChangeMode(); });
  OnTap(*btnHome, *this, [this] { ChangeMode(); });
  OnTap(*btnNextStill, *this, [this] { stills->ChangeStill(); });
  if (selectMember) btnNextStill->SetText(selectMember->name + "のスチル");
  if (stills->Count() == 1) btnNextStill->SetNote("もう一度");
}

void HomeCanvasController::BindTouches() {
  charaPress->setCallback([this] { OnTouch(); },
                          [this] { App::Get().tweens.Scale(*imgCharScaler, {1, 1, 1}, pressSeconds); });
  charaTap->CanClick = true;
  // He answers however far the finger slid, unless it has brought his stills: that comes after its release.
  charaTap->ObservablePointerUp().Subscribe(*this, [this](const PointerEvent& event) {
    if (event.isLost) return;
    App::Get().timers.After(*this, 0, [this] {
      if (activePage) OnTapChara();
    });
  });
  for (const auto& flick : flicks) flick->eventOnFlick.Subscribe(*this, [this](const Flick& way) { OnFlick(way); });
  PartOf<Animator>(*objHomePage).finished.Subscribe(*this, [this](const std::string&) { tapBlock = false; });
}

/// Whatever it waits for comes once, or counts as nothing: the page always appears.
Routine HomeCanvasController::Open() {
  if (selectMember && !IsTutorial()) co_await SetCharaMessage();
  co_await Until([this] { return isBackGroundThere; });
  SetFadeEffectSkip(false);
  StartFadeInEffect();
  ChangeUI();
}

Routine HomeCanvasController::SetCharaMessage() {
  lines = Master().m_asset_message_home.Where(
      [this](const Line& line) { return line.member_id == selectMember->member_id; });
  tapMsgList = TapLines(lines, selectUserQuestMain->clear_num > 0);
  const Row<Line> greeting = NextLine();
  const auto card = Model::Member::GetMasterMember(selectMember->member_id);
  if (greeting) {
    co_await charTransform->Show(card, *greeting);
  } else {
    co_await charTransform->Show(card);
  }
  SetPersona(greeting);
}

/// Whoever comes from the end of a story may have read it to an end for the first time.
void HomeCanvasController::OnFadeComplete() {
  if (!IsTutorial()) AskWhatHasCome();
  const auto* given = FindArgs<Args>();
  if (!given || !given->isFirstClearFlg) return;
  const auto& partners = Master().m_main_member;
  const std::string released =
      partners.Find(&m_Main_Member::main_member_id, given->mainMemberId)
          ? "以下の内容が解放されました\n\nパートナーストーリー\nトップ画面ボイス(4種類)\n\n"
            "<color=#ff3f5a>※クリア後は再度「導入章」から\nスタートします</color>"
          : "パートナーストーリーが\n解放されました";
  DialogManager* dialogs = DialogManager::Instance();
  dialogs->Show(dialogs->CreateBasicDialog("", released, MessageConfig::BUTTON_OK,
                                           [] { DialogManager::Instance()->DismissAll(); }));
}

void HomeCanvasController::OnClickBackKey() {
  if (!IsTutorial()) CommonDialog::AppEndOnClickBackKey();
}

void HomeCanvasController::DestroyPage() {
  SoundManager::Instance().RemoveTempSoundPack();
  if (GameManager* game = GameManager::Instance()) game->btnEnable = true;
}

// ---------------------------------------------------------------- the ground

void HomeCanvasController::SetBackGround() {
  bgName = RoomNow();
  ShowParticles();
}

void HomeCanvasController::ShowParticles() {
  const bool isDay = bgName == dayRoom;
  noonBackParticle->SetActive(isDay && activePage);
  nightBackParticle->SetActive(!isDay && activePage);
  PartOf<Animator>(*(isDay ? noonBackParticle : nightBackParticle)).Play("Drift");
}

/// Who leaves the game open overnight wakes up in the morning's room, where last night's words are gone.
Routine HomeCanvasController::FollowTheSun() {
  for (;;) {
    co_await Until([this] { return bgName != RoomNow(); });
    SetBackGround();
    message->SetActive(false);
    LoadBGImage();
  }
}

void HomeCanvasController::BGLoadCallback(std::shared_ptr<Texture> texture) {
  BaseContentPage::BGLoadCallback(std::move(texture));
  isBackGroundThere = true;
}

// ---------------------------------------------------------------- what he says

/// Each morning, noon and night begins with a greeting; after it he says what he says anyway. Where the game was
/// left open at home, the first touch is the visit.
Row<Line> HomeCanvasController::NextLine() {
  const DateTime now = UtilityDateTime::GetServerDate();
  if (IsSameVisitingTime(LoadCacheFile<DateTime>(accessTime), now)) return Choose(tapMsgList, spoken);
  SaveCacheFile(now, accessTime);
  return Choose(GreetingLines(lines, now), nullptr);
}

void HomeCanvasController::SetPersona(const Row<Line>& line) {
  message->SetActive(line != nullptr);
  if (!line) return;
  spoken = line;
  txtMessage->SetText(WordsOf(*line));
  charTransform->SetFace(line->expression);
  Speak(*line);
}

/// He gives way a little, and one sparkle after the other takes its turn.
void HomeCanvasController::OnTouch() {
  App::Get().tweens.Scale(*imgCharScaler, {pressedScale, pressedScale, 1}, pressSeconds).With(Ease::InOutCubic);
  ParticleAliveController& sparkle = *tapEffects.at(tapSPObjectNum);
  if (sparkle.isActive) return;
  sparkle.PlayParticle();
  tapSPObjectNum = (tapSPObjectNum + 1) % tapEffects.size();
}

void HomeCanvasController::OnTapChara() {
  if (const Row<Line> answer = NextLine()) SetPersona(answer);
}

// ---------------------------------------------------------------- he, or his stills

/// To the right the stills come, to the left they go.
void HomeCanvasController::OnFlick(const Flick& flick) {
  if (tapBlock || flick.distance < FLICK_SPEED || stills->Count() == 0) return;
  const bool isRight = flick.angle <= 45 || flick.angle >= 315, isLeft = flick.angle >= 135 && flick.angle <= 225;
  if (activePage ? isRight : isLeft) ChangeMode();
}

void HomeCanvasController::ChangeMode() {
  activePage = !activePage;
  ChangeUI();
  stills->SetShown(!activePage);
  ShowParticles();
}

void HomeCanvasController::ChangeUI() {
  objHomePage->SetActive(activePage);
  objStillPage->SetActive(!activePage);
  if (activePage) PartOf<Animator>(*objHomePage).Play(isHomeAnimPlay ? "Return" : "Enter");
  isHomeAnimPlay = true;
}

// ---------------------------------------------------------------- on with the story

void HomeCanvasController::StartNovel() {
  Novel::StoryStart::Read(Novel::StoryStart::NextStage(), nullptr, Novel::StoryStart::FromPage(*this));
}

void HomeCanvasController::ChangeMember() {
  GoTo<Quest::CharaSelect::CharaSelectCanvasController>(
      {.type = Quest::CharaSelect::CharaSelectType::CHARA_CHANGE});
}

}  // namespace Zeph::Home
