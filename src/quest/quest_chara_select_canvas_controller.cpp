/*
 * Runs the page on which the player pages through the partners of the main stories and picks one.
 * OnStart settles the purpose of the visit, adds the matching role and lays out the page; the Open
 * routine then loads the first partner, slides him in and reads the others ahead. An arrow goes
 * through Turn to ChangeView, which swaps the view. What a choice does is left to the role. The
 * shared state is dataList with currentIndex, read through Beside, and isReady, which holds back
 * taps until a partner stands still.
 */
#include "quest/quest_chara_select_canvas_controller.h"

#include <algorithm>

#include "core/config/game_config.h"
#include "core/message_config.h"
#include "core/settings/util_player_prefs.h"
#include "data/master_data_pack.h"
#include "data/partners/member.h"
#include "data/user_info.h"
#include "engine/app.h"
#include "engine/pictures/texture.h"
#include "engine/scene/animator.h"
#include "engine/scene/camera.h"
#include "engine/scene/node.h"
#include "engine/scene/part_of.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "game/game_manager.h"
#include "game/sound_manager.h"
#include "net/cache/util_file.h"
#include "quest/chara_select_role.h"
#include "quest/chara_view.h"
#include "quest/still_dialog.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/simple_dialog.h"
#include "ui/input/ui_click_extension.h"
#include "ui/lists/page_indicator.h"
#include "ui/lists/row_picture.h"
#include "ui/partners/partner_lines.h"
#include "ui/system/frame_by_args.h"

namespace Zeph::Quest::CharaSelect {
namespace {

const Kind<CharaSelectCanvasController> kind("CharaSelectCanvasController");

constexpr float titleEdge = 76;  // so far down the title's board covers the whole width
constexpr float glow = 1.2f;
constexpr double glowSeconds = 3;
constexpr double noticeSeconds = 1.2;
constexpr double quietSeconds = 1;      // after a tap, before the next one counts
constexpr double unpackSeconds = 0.05;  // a little ahead of who comes; drawing him waits for the rest

constexpr const char* changeNotice =
    "メインストーリーのパートナーを\n選んでください\n\n"
    "<color=#ff3f5a>※パートナーを変更してもメイン\nストーリーの進行状況は保持され\n未読の話から再開します\n"
    "※本編を変更するとトップ画面の\nパートナーも変更されます\n"
    "※初めから読みたい場合は\n書庫から読むことができます</color>";

// Outlives the page, so a later visit without a type can take it up. CHARA_CHANGE never gets in
// here, because ReadSelectType turns it into MAIN_QUEST first.
CharaSelectType lastType = CharaSelectType::MAIN_QUEST;

bool IsTutorial() { return GameManager::Instance()->userInfo->IsTutorial(); }

/// Without a type, the page is opened as the last time.
CharaSelectType TypeOf(const std::any& args) {
  // The pointer form of any_cast gives null for empty or foreign arguments instead of throwing.
  const auto* given = std::any_cast<CharaSelectCanvasController::Args>(&args);
  if (given && given->type != CharaSelectType::NONE) return given->type;
  return IsTutorial() ? CharaSelectType::MAIN_QUEST : lastType;
}

/// Beside a story he has the frame of the pages to which he leads.
void DecideFrame(const std::any& args, System::ContentOption& frame) {
  const CharaSelectType type = TypeOf(args);
  const bool isBesideStory = type == CharaSelectType::MEMORY || type == CharaSelectType::FREE_QUEST;
  frame.visibleTitle = frame.visiblePrevBtn = frame.visibleFooter = isBesideStory && !IsTutorial();
}
const System::FrameByArgs frame(CharaSelectCanvasController::PAGE, DecideFrame);

}  // namespace

void CharaSelectCanvasController::Wire(Wires& w) {
  w(charaContent, "charaContent")(controls, "controls")(btnBlock, "btnBlock")(indicator, "indicator");
  w(btnNext, "btnNext")(btnPrev, "btnPrev")(btnClearRoot, "btnClearRoot")(btnSelect, "btnSelect");
  w(btnVoice, "btnVoice")(changeProfBtn, "changeProfBtn")(btnBack, "btnBack");
  w(camera, "camera")(imgNext, "imgNext")(imgPrev, "imgPrev");
  w.Set(titleRoom, "titleRoom").Set(footerRoom, "footerRoom");
}

// The order matters: SetRole and ShowFrame read the selectType that ReadSelectType settles, and
// OnUpdate needs the role. Buttons that act on a partner may be bound before Open has loaded
// anyone, since their taps are dropped until isReady.
void CharaSelectCanvasController::OnStart() {
  ReadSelectType();
  SetRole();
  ShowFrame();
  BindButtons();
  StartRoutine(Open());
}

// ---------------------------------------------------------------- what one comes for

void CharaSelectCanvasController::ReadSelectType() {
  selectType = TypeOf(receivedArgs);
  isCharaChange = selectType == CharaSelectType::CHARA_CHANGE;
  // From here on a change of partner is an ordinary choice for the main story; only isCharaChange
  // remembers it, for the notice in Come.
  if (isCharaChange) selectType = CharaSelectType::MAIN_QUEST;
  lastType = selectType;
}

void CharaSelectCanvasController::SetRole() {
  if (selectType == CharaSelectType::MEMORY) {
    role = &node->Add<MemoryRole>();
  } else if (selectType == CharaSelectType::FREE_QUEST) {
    role = &node->Add<FreeQuestRole>();
  } else {
    // Also for NOVEL_END and for any type that has no role of its own here.
    role = &node->Add<MainQuestRole>();
    if (!IsTutorial()) UtilPlayerPrefs::SetInt(GameConfig::PlayerPrefs::NOVEL_NEXT_CHARA_SELECT, 1);
  }
  btnClearRoot->node->SetActive(!IsTutorial() && selectType != CharaSelectType::FREE_QUEST);
}

void CharaSelectCanvasController::ShowFrame() {
  isFramed = option.visibleFooter;
  // Hidden within the frame, which brings its own back button.
  btnBack->node->SetActive(!isFramed && !IsTutorial() && selectType != CharaSelectType::NOVEL_END);
  MakeRoom(*controls);
}

void CharaSelectCanvasController::MakeRoom(Node& part) const {
  if (isFramed) part.SetOffsets({0, footerRoom}, {0, -titleRoom});
}

void CharaSelectCanvasController::BindButtons() {
  // These five share their pause: a second tap neither cuts off his words nor goes past somebody unseen.
  const auto bind = [this](Button& button, Action action) {
    OnTap(button, *this, [this, action = std::move(action)] {
      // A tap at 10.0 sets quietUntil to 11.0, so one at 10.6 is dropped, and a dropped tap
      // doesn't lengthen the pause.
      if (!isReady || role->IsBusy() || GameTime() < quietUntil) return;
      quietUntil = GameTime() + quietSeconds;
      action();
    });
  };
  bind(*btnNext, [this] { Turn(1); });
  bind(*btnPrev, [this] { Turn(-1); });
  bind(*btnClearRoot, [this] { OnClickClearRoot(); });
  bind(*btnSelect, [this] { role->OnSelect(Beside(0)); });
  bind(*btnVoice, [this] { OnClickVoice(); });
  // Outside the shared pause: it neither waits for it nor starts it.
  OnTap(*changeProfBtn, *this, [this] {
    if (isReady && !role->IsBusy()) currentCharaView->OnChangeProfBtn();
  });
  OnTap(*btnBack, *this, [this] { StartPrevScene(); });
}

// ---------------------------------------------------------------- the way in

Routine CharaSelectCanvasController::Open() {
  dataList = DataAccess::GetMainCharaSelectData();
  if (const auto left = GetArgs<Args>().partner) {
    const auto found = std::ranges::find(dataList, *left, &CharaSelectData::main_member_id);
    // A partner who isn't in the list leaves currentIndex as it is, at 0 on a new page.
    if (found != dataList.end()) currentIndex = static_cast<int>(found - dataList.begin());
  }
  if (!dataList.empty()) {
    currentCharaView = MakeView();
    if (currentCharaView) {
      co_await currentCharaView->SetImg(Beside(0));
      currentCharaView->Unpack();
    }
    indicator->Initialize(static_cast<int>(dataList.size()), currentIndex);
    ShowControls();
  }
  SetFadeEffectSkip(false);
  StartFadeInEffect();
  // isReady then stays false, so the bound buttons don't reach Beside, which can't work on an
  // empty list.
  if (!currentCharaView) co_return;
  co_await Come();
  co_await ReadOthersAhead();
}

/// The partner appears out of a light. What a change of partner means is told after that.
Routine CharaSelectCanvasController::Come() {
  PartOf<Animator>(*node).Play("Open");
  // BloomOut only starts its tween and returns, so light and slide run together.
  BloomOut();
  co_await currentCharaView->SlideIn(0);
  co_await Until([this] { return !IsFade(); });
  if (isCharaChange) {
    co_await Seconds(noticeSeconds);
    // Nothing waits for the answer: isReady is set while the notice is still open.
    TellOfChange();
  }
  isReady = true;
}

void CharaSelectCanvasController::BloomOut() {
  camera->bloom.SetOn(true);
  App::Get()
      .tweens.Value(*camera, glow, 0, glowSeconds, [this](float amount) { camera->bloom.SetAmount(amount); })
      .With(Ease::OutQuad)
      .OnEnd([this] { camera->bloom.SetOn(false); });
}

void CharaSelectCanvasController::TellOfChange() {
  DialogManager* dialogs = DialogManager::Instance();
  const auto notice = dialogs->CreateBasicDialog("メインストーリー変更", changeNotice, MessageConfig::BUTTON_OK,
                                                 [] { DialogManager::Instance()->DismissAll(); });
  notice->SetSize(DialogSize::XL);
  dialogs->Show(notice);
}

/// Reads the pictures of the other partners, so that an arrow shows the next one at once.
Routine CharaSelectCanvasController::ReadOthersAhead() {
  // His own thumbnail is needed as soon as the player moves on: after a turn to the right he is
  // the face on imgPrev.
  const std::string own = Model::Member::GetImageData(static_cast<int>(Beside(0).member_id)).imgPath;
  co_await UtilFile::Instance().LoadCacheSpriteFileAndroid(own, Model::MemberImage::GetThumbnailPath(),
                                                           [](const SpriteRef&) {});
  for (int i = 0; i < static_cast<int>(dataList.size()); ++i) {
    if (i == currentIndex) continue;
    // Made only to load its pictures; it stays hidden and goes again right after that.
    const Ref<CharaView> unseen = MakeView();
    co_await unseen->SetImg(dataList[i]);
    unseen->node->Destroy();
  }
}

// ---------------------------------------------------------------- from one to the next

Ref<CharaView> CharaSelectCanvasController::MakeView() {
  Node* made = App::Get().templates.Instantiate("quest/CharaView", charaContent.Get());
  if (!made) return {};
  made->SetActive(false);
  const Ref<CharaView> view = made->Get<CharaView>();
  MakeRoom(*view->room);
  // The light of his place stays behind his head. Where it begins lower, the title's board covers the screen.
  if (isFramed) view->backGround->node->SetAnchoredPosition({0, -titleEdge});
  return view;
}

// Adding count keeps the remainder from going negative, as -1 % 5 is -1 in C++: with 5 partners,
// index 0 and steps -1 it is (0 - 1 + 5) % 5 = 4. The list must not be empty, and the reference
// lasts only until Turn reads dataList anew.
const CharaSelectData& CharaSelectCanvasController::Beside(int steps) const {
  const int count = static_cast<int>(dataList.size());
  return dataList.at((currentIndex + steps + count) % count);
}

void CharaSelectCanvasController::Turn(int steps) {
  // Stays false until ChangeView ends, so a second turn can't begin on top of this one.
  isReady = false;
  dataList = DataAccess::GetMainCharaSelectData();
  const int count = static_cast<int>(dataList.size());
  currentIndex = (currentIndex + steps + count) % count;
  StartRoutine(ChangeView(steps));
}

Routine CharaSelectCanvasController::ChangeView(int steps) {
  // Kept, because currentCharaView is replaced before he leaves. He stays on the screen while the
  // new pictures load.
  const Ref<CharaView> last = currentCharaView;
  const float side = static_cast<float>(steps);
  currentCharaView = MakeView();
  co_await currentCharaView->SetImg(Beside(0));
  currentCharaView->Unpack();
  ShowControls();
  // Started on the old view and not awaited, so one slides out while the other comes in.
  last->StartRoutine(last->SlideOut(side));
  co_await Seconds(unpackSeconds);
  co_await currentCharaView->SlideIn(side);
  Texture::FreeUnused();
  isReady = true;
}

/// Updates the faces of the neighbours, the dots, and the buttons for choosing him and for his endings.
void CharaSelectCanvasController::ShowControls() {
  const auto showFace = [](RowPicture& image, const CharaSelectData& partner) {
    image.Show(Model::Member::GetImageData(static_cast<int>(partner.member_id)).imgPath,
               Model::MemberImage::GetThumbnailPath());
  };
  // With two partners both arrows show the same face; with one they show himself.
  showFace(*imgNext, Beside(1));
  showFace(*imgPrev, Beside(-1));
  indicator->SetIndex(currentIndex);
  changeProfBtn->node->SetActive(Beside(0).isClear);
  const bool isOpen = Beside(0).IsOpen();
  btnSelect->SetStyle(isOpen ? "primary" : "primary-locked");
  btnClearRoot->SetStyle(isOpen ? "tool" : "tool-locked");
}

// ---------------------------------------------------------------- what one can do here

void CharaSelectCanvasController::OnUpdate() { btnBlock->SetActive(role->IsBusy()); }

void CharaSelectCanvasController::OnClickClearRoot() {
  // A button in its locked style still takes taps; they end here in an error dialog.
  if (!Beside(0).IsOpen()) return ShowErrorDialog(Beside(0));
  DialogManager::Instance()->Show(StillDialog::Create(Beside(0)));
}

void CharaSelectCanvasController::OnClickVoice() {
  if (const auto line = AssetMessage::GetLineAtHome(static_cast<int>(Beside(0).member_id))) Speak(*line);
}

void CharaSelectCanvasController::OnClickBackKey() {
  if (role->IsBusy()) return;
  // Without the frame the key doesn't go back, even where btnBack does.
  isFramed ? StartPrevScene() : CommonDialog::AppEndOnClickBackKey();
}

void CharaSelectCanvasController::DestroyPage() { SoundManager::Instance().RemoveTempSoundPack(); }

}  // namespace Zeph::Quest::CharaSelect
