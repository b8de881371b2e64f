#include "home/birthday_canvas_controller.h"

#include <algorithm>
#include <array>

#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member.h"
#include "data/user_data_pack.h"
#include "engine/scene/animator.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "game/sound_manager.h"
#include "startup/download_canvas_controller.h"
#include "ui/dialogs/common_dialog.h"
#include "ui/input/ui_click_extension.h"
#include "ui/partners/member_figure.h"
#include "ui/partners/partner_lines.h"
#include "ui/system/page_bg_loader.h"

namespace Zeph::Birthday {
namespace {

const Kind<BirthdayCanvasController> kind("BirthdayCanvasController");

using Members = std::vector<BirthdayCanvasController::BirthdayMembers>;

/// Those whom the player has named, or who are on duty.
Model::Member::Cards Favourites() {
  const auto named = User().user_member_favorite.At(0);
  Model::Member::Cards cards;
  for (const uint64_t id : named ? named->user_member_id_pos : std::array<uint64_t, 5>{}) {
    const auto card = Model::Member::GetUserMember(id);
    const auto isSame = [&](const auto& other) { return other->member_id == card->member_id; };
    if (card && std::ranges::none_of(cards, isSame)) cards.push_back(card);
  }
  const auto onDuty = Model::Member::GetMainDeck();
  return cards.empty() && onDuty ? Model::Member::GetUserMembers(*onDuty) : cards;
}

/// Who has nothing to say on this day stays away.
Members InitMemberData() {
  const MasterDataPack& tables = Master();
  Members members;
  for (const auto& card : Favourites()) {
    const auto master = card ? Model::Member::GetMasterMember(*card) : nullptr;
    if (!master) continue;
    const auto line =
        AssetMessage::GetMessageList(tables.m_asset_message_birthday, UserMemberCustom(*card), 0).At(0);
    if (!line) continue;
    const auto voice = tables.m_asset_cv.Find(&m_Asset_Cv::cv_id, master->cv_id);
    const auto person = tables.m_asset_chara.Find(&m_Asset_Chara::chara_id, master->chara_id);
    members.push_back({master, line, voice ? voice->name : "", person ? person->kana : ""});
  }
  return members;
}

}  // namespace

void BirthdayCanvasController::Wire(Wires& w) {
  w(btnOK, "btnOK")(btnVoice, "btnVoice")(btnChara, "btnChara")(imgChara, "imgChara");
  w(birthdayAnimationRoot, "birthdayAnimationRoot")(transitionAnimationRoot, "transitionAnimationRoot");
  w(messageText, "messageText")(cvNameText, "cvNameText")(memberNameText, "memberNameText")(rubyText, "rubyText");
  w(imgGradation, "imgGradation");
}

void BirthdayCanvasController::OnStart() {
  const Members members = InitMemberData();
  if (members.empty()) return GoTo<DownloadCanvasController>(GetArgs<Args>());
  OnTap(*btnOK, *this, [this] { isThanked = true; });
  for (const auto& button : {btnChara, btnVoice}) OnTap(*button, *this, [this] { PlayCharacterVoice(); });
  PageBGLoader::ImageRequest("background", "gradation_orange.jpg", imgGradation.Get(), true);
  StartRoutine(Celebrate(members));
}

Routine BirthdayCanvasController::Celebrate(Members members) {
  co_await LoadMemberTemplates(members.front());
  SetFadeEffectSkip(false);
  StartFadeInEffect();
  co_await StartBirthdayAnimation();
  for (size_t i = 0; i < members.size(); ++i) {
    if (i > 0) co_await NextMember(members[i]);
    isThanked = false;  // a tap meant the one before
    co_await Until([this] { return isThanked; });
    SoundManager::Instance().StopVoice();
    SetVoicePlayButtonEnable(true);
  }
  GoTo<DownloadCanvasController>(GetArgs<Args>());
}

/// Who can't be shown still says his line.
Routine BirthdayCanvasController::LoadMemberTemplates(BirthdayMembers member) {
  message = member.message;
  co_await imgChara->Show(member.mst_member, *message);
  cvNameText->SetText("CV：" + member.cvName);
  memberNameText->SetText(member.mst_member->name);
  rubyText->SetText(member.nameRuby);
  messageText->SetText(WordsOf(*message));
}

Routine BirthdayCanvasController::StartBirthdayAnimation() {
  birthdayAnimationRoot->Play("StartAnimation");
  co_await Seconds(4);  // for the letter
  transitionAnimationRoot->Play("Enter");
  co_await Seconds(1);
  PlayCharacterVoice();
}

/// Behind a light.
Routine BirthdayCanvasController::NextMember(BirthdayMembers next) {
  transitionAnimationRoot->Play("Wait");
  co_await Until([this] { return !transitionAnimationRoot->IsPlaying(); });
  co_await LoadMemberTemplates(next);
  transitionAnimationRoot->Play("Closing");
  co_await Seconds(0.5);
  PlayCharacterVoice();
}

void BirthdayCanvasController::PlayCharacterVoice() {
  SetVoicePlayButtonEnable(false);
  Speak(*message, WhileThere(*this, [this] { SetVoicePlayButtonEnable(true); }));
}

void BirthdayCanvasController::SetVoicePlayButtonEnable(bool isEnable) {
  btnChara->SetEnabled(isEnable);
  UIClickExtension::SetPushable(*btnVoice, isEnable);
}

void BirthdayCanvasController::OnClickBackKey() { CommonDialog::AppEndOnClickBackKey(); }

void BirthdayCanvasController::DestroyPage() { SoundManager::Instance().RemoveTempSoundPack(); }

}  // namespace Zeph::Birthday
