#include "partner/char_detail_canvas_controller.h"

#include <algorithm>

#include "core/util_string.h"
#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member.h"
#include "data/partners/member_image.h"
#include "data/partners/user_member_custom.h"
#include "data/user_data_pack.h"
#include "engine/scene/node.h"
#include "engine/scene/part_of.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "engine/widgets/layout_group.h"
#include "game/sound_manager.h"
#include "partner/char_detail_list_dialog.h"
#include "partner/char_detail_story_canvas_controller.h"
#include "partner/secret_story_release.h"
#include "partner/secret_voice.h"
#include "storylibrary/still_detail_canvas_controller.h"
#include "ui/input/ui_click_extension.h"
#include "ui/lists/row_picture.h"
#include "ui/partners/char_detail_character.h"
#include "ui/partners/member_figure.h"
#include "ui/partners/member_thumbnail_view.h"
#include "ui/partners/partner_balloons.h"
#include "ui/partners/partner_lines.h"
#include "ui/widgets/badge.h"

namespace Zeph::Partner {
namespace {

using Model::Member;

const Kind<CharDetailCanvasController> kind("CharDetailCanvasController");

constexpr int OVERLIMIT_MAX = GameConfig::Member::OVERLIMIT_MAX;

/// "3/10", in red when the highest value has been reached.
std::string Fraction(int reached, int highest) {
  const std::string text = UtilString::Format("{0}/{1}", reached, highest);
  return reached < highest ? text : "<color=#ff3f5aff>" + text + "</color>";
}

}  // namespace

void CharDetailCanvasController::Wire(Wires& w) {
  w(imgChara, "imgChara")(goCard, "goCard")(imgPaper, "imgPaper")(imgPlate, "imgPlate")(goName, "goName");
  w(txtCharaName, "txtCharaName")(txtCharaRuby, "txtCharaRuby")(txtCharaAbout, "txtCharaAbout")(marks, "marks");
  w(imgAttribute, "imgAttribute")(imgIp, "imgIp");
  w(goDetailPage, "goDetailPage")(goProfilePage, "goProfilePage")(txtLevel, "txtLevel");
  w(txtOverlimit, "txtOverlimit")(txtHp, "txtHp")(txtAtk, "txtAtk")(txtHeal, "txtHeal")(txtCost, "txtCost");
  w(goSkillGroup, "goSkillGroup")(txtSkill, "txtSkill")(txtSkillDescription, "txtSkillDescription");
  w(txtLeaderSkill, "txtLeaderSkill")(txtLeaderSkillDescription, "txtLeaderSkillDescription");
  w(btnCv, "btnCv")(txtCvRuby, "txtCvRuby")(sdChara, "sdChara")(btnChara, "btnChara");
  w(btnStoryRelease, "btnStoryRelease")(btnSecret, "btnSecret")(btnProfile, "btnProfile")(btnDetail, "btnDetail");
  w(btnStill, "btnStill")(btnStory, "btnStory")(badgeStory, "badgeStory")(trBalloonParent, "trBalloonParent");
}

void CharDetailCanvasController::OnStart() {
  sceneArgs = GetArgs<Args>();
  SetPrevArgs(sceneArgs.returnData);
  if (!sceneArgs.prevScene.empty()) {
    onPrevClick = [this] { StartPrevSceneBySelect(sceneArgs.prevScene, sceneArgs.returnData); };
  }
  FindCard();
  goCard->SetActive(userMember != nullptr);
  if (!userMember) return StartFadeInEffect();
  ShowCard();
  ShowWays();
  BindButtons();
  StartRoutine(Come());
}

void CharDetailCanvasController::FindCard() {
  auto& owned = sceneArgs.userMember;
  Member& shared = *User().Member();
  if (!owned && !sceneArgs.mstMember) {
    const auto last = shared.selectedUserMember;
    owned = last ? Member::GetUserMember(last->user_member_id) : nullptr;
    if (!owned) owned = User().user_member.At(0);
  }
  // A story may have moved the card on since the page was opened.
  if (const auto stored = owned ? Member::GetUserMember(owned->user_member_id) : nullptr) owned = stored;
  if (owned) shared.SetUserMemberData(owned);
  User_Member card;
  if (owned) {
    card = *owned;
  } else if (sceneArgs.mstMember) {
    card.member_id = sceneArgs.mstMember->member_id;
    card.novel_status = static_cast<int>(GameConfig::Member::NovelStatus::Normal);
  }
  const auto found = std::make_shared<UserMemberCustom>(card);
  userMember = found->master ? found : nullptr;
}

/// The page appears with him, or without a figure that can't be read.
Routine CharDetailCanvasController::Come() {
  auto look = std::make_shared<m_Member>(*userMember->master);
  // The table of his lines, when there is one, also says how he stands here.
  const auto& lines = Master().m_asset_message_partner;
  if (const auto first = AssetMessage::GetMessageList(lines, *userMember, 0).At(0)) {
    look->pose_name = first->pose_name;
    look->expression = first->expression;
  }
  if (Member::IsPartner(look)) co_await imgChara->Show(look, look->expression);
  StartFadeInEffect();
}

void CharDetailCanvasController::DestroyPage() {
  Member::UnloadMemberImageList();
  SoundManager::Instance().RemoveTempSoundPack();
}

// ---------------------------------------------------------------- the card

void CharDetailCanvasController::ShowCard() {
  const m_Member& master = *userMember->master;
  const auto person = Master().m_asset_chara.Find(&m_Asset_Chara::chara_id, master.chara_id);
  txtCharaName->SetText(master.name);
  txtCharaRuby->SetText(person ? person->kana : "");
  txtCharaAbout->SetText(person ? person->about : "");
  imgPlate->node->SetSize({PartOf<LayoutGroup>(*goName).PreferredSize().x, imgPlate->node->Size().y});
  imgAttribute->SetSprite(
      User().Member()->GetCharaAttributeSprite(master.ip_id, Member::GetAttributeId(master.attribute)));
  const Model::IpImage work(master.ip_id);
  if (work.IsExistsFile()) imgIp->Show(work.LogoPath());
  sceneArgs.userMember ? marks->Initialize(sceneArgs.userMember) : marks->Initialize(userMember->master);
  if (Member::IsPartner(userMember->master)) {
    ShowStatus();
    ShowSkills();
    ShowProfile();
  } else {
    txtLevel->SetText("--/--");
    txtOverlimit->SetText("-/-");
  }
}

void CharDetailCanvasController::ShowStatus() {
  const m_Member& master = *userMember->master;
  const bool isOverlimit = userMember->overlimit_count > 0;
  txtLevel->SetText(
      Fraction(Member::GetLevel(*userMember, isOverlimit), Member::GetMaxLevel(*userMember, isOverlimit)));
  txtOverlimit->SetText(Fraction(userMember->overlimit_count, OVERLIMIT_MAX));
  txtHp->SetText(std::to_string(Member::GetHP(*userMember)));
  txtAtk->SetText(std::to_string(Member::GetATK(*userMember)));
  txtHeal->SetText(std::to_string(Member::GetHeal(*userMember)));
  txtCost->SetText(std::to_string(master.deck_cost));
}

/// Shows the skills that have a description. The paper grows with them.
void CharDetailCanvasController::ShowSkills() {
  const m_Member& master = *userMember->master;
  const auto battle = Master().m_skill_battle.Find(&m_Skill_Battle::skill_battle_id, master.skill_battle_id);
  const auto leader = Master().m_skill_leader.Find(&m_Skill_Leader::skill_leader_id, master.skill_leader_id);
  txtSkill->SetText(
      UtilString::Format("{0}　LV:{1}", master.skill_battle_name,
                         Fraction(std::max(1, userMember->skill_lv), Member::GetMaxSkillLevel(&master))));
  txtLeaderSkill->SetText(master.skill_leader_id == 0 ? "なし" : master.skill_leader_name);
  const float usual = goSkillGroup->PreferredSize().y;
  for (const auto& [label, about] : {std::pair(txtSkillDescription, battle ? battle->about : ""),
                                     std::pair(txtLeaderSkillDescription, leader ? leader->about : "")}) {
    label->SetText(about);
    label->node->SetActive(!about.empty());
  }
  imgPaper->node->SetSize(imgPaper->node->Size() + Vec2{0, goSkillGroup->PreferredSize().y - usual});
}

void CharDetailCanvasController::ShowProfile() {
  const auto voice = Master().m_asset_cv.Find(&m_Asset_Cv::cv_id, userMember->master->cv_id);
  btnCv->SetText("CV." + (voice ? voice->name : ""));
  txtCvRuby->SetText(voice ? voice->kana : "");
  sdChara->Initialize(*userMember->master);
}

/// Hides what only partners have when the card isn't one.
void CharDetailCanvasController::ShowWays() {
  const bool isPartner = Member::IsPartner(userMember->master);
  const bool hasWays = isPartner && sceneArgs.userMember && !sceneArgs.isDisableChangeScene;
  goSkillGroup->node->SetActive(isPartner);
  btnCv->node->SetActive(isPartner);
  btnSecret->node->SetActive(isPartner);
  sdChara->node->SetActive(isPartner);
  btnSecret->SetIcon(SecretVoice::GetIcon(sceneArgs.userMember));
  btnStory->node->SetActive(hasWays);
  btnStill->node->SetActive(hasWays);
  badgeStory->SetNum(hasWays ? userMember->ReadableStoryCount() : 0);
  btnStoryRelease->node->SetActive(hasWays && userMember->IsAwakening() && userMember->HasRoads());
  const char* const other = OtherRoute(userMember->novelType) == NovelType::Law ? "純の道" : "艶の道";
  btnStoryRelease->SetText(userMember->IsAnotherStoryReleased() ? "解放済" : other);
}

// ---------------------------------------------------------------- buttons

void CharDetailCanvasController::BindButtons() {
  const auto showProfile = [this](bool isProfile) {
    goProfilePage->SetActive(isProfile);
    btnDetail->node->SetActive(isProfile);
    goDetailPage->SetActive(!isProfile);
    btnProfile->node->SetActive(!isProfile);
  };
  showProfile(false);
  OnTap(*btnProfile, *this, [showProfile] { showProfile(true); });
  OnTap(*btnDetail, *this, [showProfile] { showProfile(false); });
  OnTap(*btnChara, *this, [this] { Speak(); });
  OnTap(*btnCv, *this, [this] { Speak(); });
  OnTap(*btnSecret, *this, [this] {
    if (const auto line = SecretVoice::Hear(sceneArgs.userMember)) trBalloonParent->Say(Balloon::SECRET, *line);
  });
  OnTap(*btnStill, *this, [this] { OnStill(); });
  OnTap(*btnStory, *this, [this] { OnStory(); });
  OnTap(*btnStoryRelease, *this, [this] { OnStoryRelease(); });
}

void CharDetailCanvasController::Speak() {
  if (!userMember || !Member::IsPartner(userMember->master)) return;
  const auto& lines = Master().m_asset_message_partner;
  const int category = static_cast<int>(AssetMessage::Category::PARTNER_DETAIL);
  const int id = userMember->member_id;
  const Row<AssetMessageBase> line =
      lines ? AssetMessage::Choose(AssetMessage::GetMessageListFromInfiniteLove(lines, id, category))
            : AssetMessage::GetLineAtHome(id);
  if (line) trBalloonParent->Say(Balloon::SECRET, *line);
}

void CharDetailCanvasController::OnStory() {
  GoTo<CharDetailStoryCanvasController>({sceneArgs.userMember, {}, sceneArgs});
}

void CharDetailCanvasController::OnStill() {
  CharDetailListDialog::Open(*userMember, WhileThere(*this, [this](StillDetailSceneArgs still) {
    still.returnData = sceneArgs;
    GoTo<StillDetailCanvasController>(still);
  }));
}

void CharDetailCanvasController::OnStoryRelease() {
  SecretStoryReleaseController::Initialize(*userMember, OtherRoute(userMember->novelType),
                                           Novel::StoryStart::FromPage(*this, sceneArgs));
}

}  // namespace Zeph::Partner
