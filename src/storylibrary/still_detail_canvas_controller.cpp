/*
 * Shows one still in large, or a covered view with a hint while it isn't released. OnStart reads
 * the arguments, fills the panel, binds the buttons and, for a released still, goes on to
 * ShowStill, which loads the versions and hands them to groupButton. ShowPanel finds mMember and
 * therefore has to run before BindButtons, which decides by it which buttons appear. The story
 * button leads through a question to StartNovel.
 */
#include "storylibrary/still_detail_canvas_controller.h"

#include "data/master_data_pack.h"
#include "data/packs.h"
#include "data/partners/member.h"
#include "data/partners/user_member_custom.h"
#include "data/stills/still_image.h"
#include "data/user_data_pack.h"
#include "engine/app.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "game/sound_manager.h"
#include "partner/route_stories.h"
#include "partner/secret_voice.h"
#include "scenario/story_start.h"
#include "storylibrary/still_detail_button_manager.h"
#include "ui/dialogs/dialog_manager.h"
#include "ui/dialogs/simple_dialog.h"
#include "ui/input/char_detail_zoom_scaler.h"
#include "ui/input/ui_click_extension.h"
#include "ui/lists/row_picture.h"
#include "ui/partners/partner_lines.h"
#include "ui/partners/sd_chara_dialog.h"
#include "ui/partners/small_figure.h"
#include "ui/system/page_bg_loader.h"

namespace Zeph::Partner {
namespace {

const Kind<StillDetailCanvasController> kind("StillDetailCanvasController");

/// Tables write a line break as "¥n".
std::string Lines(std::string text) {
  constexpr std::string_view mark = "¥n";
  // The search resumes at the break just written, which can't match the mark, so the loop ends.
  // The length is counted in bytes, as the yen sign takes more than one in UTF-8. "A¥nB" becomes A
  // and B on two lines.
  for (size_t at = 0; (at = text.find(mark, at)) != std::string::npos;) text.replace(at, mark.size(), "\n");
  return text;
}

/// The player's card, on the route to whose story the still belongs.
Row<User_Member> CardOf(const m_Still& still) {
  const auto card = Model::Member::GetCardOf(still.search_member_id);
  if (!card) return nullptr;
  // A row of its own is built from the card on that route, instead of handing out the one that was
  // looked up.
  return std::make_shared<User_Member>(OnRoute(*card, static_cast<NovelType>(still.novel_type)));
}

}  // namespace

// Both are defined here because the header only declares Model::StillImage, and the unique_ptr
// needs the full type to delete it.
StillDetailCanvasController::StillDetailCanvasController() = default;
StillDetailCanvasController::~StillDetailCanvasController() = default;

void StillDetailCanvasController::Wire(Wires& w) {
  w(scaler, "scaler")(groupButton, "groupButton")(goGroupUI, "goGroupUI")(goFilter, "goFilter");
  w(goButtons, "goButtons")(imgFilter, "imgFilter")(txtName, "txtName")(txtKana, "txtKana")(txtTale, "txtTale");
  w(txtHint, "txtHint")(imgAttribute, "imgAttribute")(imgIp, "imgIp")(imgRarity, "imgRarity");
  w(btnSecretVoice, "btnSecretVoice")(btnSD, "btnSD")(btnDifference, "btnDifference")(btnSwitch, "btnSwitch");
  w(btnFullScreen, "btnFullScreen")(btnStory, "btnStory");
  w.Set(footerRoom, "footerRoom");
}

// The setting belongs to the app and not to the page, so DestroyPage has to take it back.
void StillDetailCanvasController::OnAwake() { App::Get().input.isMultiTouch = true; }

void StillDetailCanvasController::DestroyPage() {
  App::Get().input.isMultiTouch = false;
  SoundManager::Instance().RemoveTempSoundPack();
}

void StillDetailCanvasController::OnStart() {
  sceneArgs = GetArgs<Args>();
  mStill = sceneArgs.stillData.mStill;
  SetPrevArgs(sceneArgs.returnData);
  // A missing row counts as not released, which keeps ShowStill from reading through a null
  // mStill.
  const bool isRelease = mStill && sceneArgs.stillData.isRelease;
  goFilter->SetActive(!isRelease);
  goButtons->SetActive(isRelease);
  // The order of the test matters: StageOfStill reads mStill, which is known to exist only when
  // isRelease is true.
  btnStory->node->SetActive(isRelease && StageOfStill() != 0);
  ShowPanel();
  BindButtons();
  // A released still starts as the bare picture until a tap; one that isn't released has its panel
  // from the start.
  ShowGroupUI(!isRelease);
  if (isRelease) return ShowStill();
  PageBGLoader::ImageRequest("partner", "partner_frame_032.png", imgFilter.Get(), false);
  StartFadeInEffect();
}

/// The page appears once its picture has come or failed.
void StillDetailCanvasController::ShowStill() {
  // Keeps the panel clear of the footer, which ShowGroupUI shows for released stills only.
  goGroupUI->SetOffsets({0, footerRoom}, {});
  scaler->tapped.Subscribe(*this, [this] { ShowGroupUI(!goGroupUI->IsSelfActive()); });
  // Zooming can change the answer of HasFullView even for a still that isn't cropped. Before any
  // version has come the answer is false, so zooming early doesn't enable the button.
  scaler->zoomed.Subscribe(*this, [this] { btnFullScreen->SetInteractable(groupButton->HasFullView()); });
  for (const auto& button : {btnDifference, btnFullScreen}) button->SetInteractable(false);
  btnSwitch->node->SetActive(false);
  // Held as a member because the versions may arrive after this method has returned.
  stillImage = std::make_unique<Model::StillImage>(mStill->still_id, mStill->still_num);
  // Without pictures there is no answer to wait for, so the page has to fade in here.
  if (mStill->still_num < 1) return StartFadeInEffect();
  stillImage->SetStillDifferenceData([this](std::vector<SpriteRef> versions) {
    // Has to come first: the shape and the full view flag read below are set up by it.
    const bool isSeen = groupButton->InitContent(std::move(versions));
    btnDifference->SetInteractable(isSeen);
    btnSwitch->node->SetActive(isSeen && groupButton->CheckOblong());
    ShowFullScreen();
    StartFadeInEffect();
  });
}

void StillDetailCanvasController::ShowGroupUI(bool isShown) {
  goGroupUI->SetActive(isShown);
  SetTitleVisible(isShown);
  SetPrevBtnVisible(isShown);
  SetFooterVisible(isShown && sceneArgs.stillData.isRelease);
}

// ---------------------------------------------------------------- the panel

void StillDetailCanvasController::ShowPanel() {
  if (!mStill) return;
  const bool isRelease = sceneArgs.stillData.isRelease;
  txtTale->SetText(isRelease ? Lines(mStill->name) : "");
  txtHint->SetText(isRelease ? "" : Lines(mStill->about));
  // What this id means depends on the category. For partner stills it is a member id, for story
  // stills a main member id that must first be translated through m_main_member. Other categories
  // leave mMember null.
  const int whose = mStill->search_member_id;
  if (sceneArgs.category == STILL_CATEGORY::PARTNER) mMember = Model::Member::GetMasterMember(whose);
  if (sceneArgs.category == STILL_CATEGORY::STORY) {
    const auto partner = Master().m_main_member.Find(&m_Main_Member::main_member_id, whose);
    if (partner) mMember = Model::Member::GetMasterMember(partner->member_id);
  }
  if (mMember) return ShowMember();
  // Without a member, the still's own name serves as the heading, except for the prologues, which
  // have a fixed one.
  const bool isPrologue = whose == TUTORIAL_MEMBER_ID;
  txtKana->node->SetActive(false);
  txtName->SetText(isPrologue ? TEXT_NAME_TUTORIAL : mStill->name);
  if (isPrologue) imgIp->Show("image/ip/1/ip_logo.png");
}

void StillDetailCanvasController::ShowMember() {
  txtName->SetText(mMember->name);
  const auto person = Master().m_asset_chara.Find(&m_Asset_Chara::chara_id, mMember->chara_id);
  // The reading comes from the character's row and not from the card; it stays empty when that row
  // is missing.
  txtKana->SetText(person ? person->kana : "");
  Model::Member& sprites = *User().Member();
  imgAttribute->SetSprite(
      sprites.GetCharaAttributeSprite(mMember->ip_id, Model::Member::GetAttributeId(mMember->attribute)));
  for (size_t i = 0; i < imgRarity.size(); ++i) {
    imgRarity[i]->SetSprite(sprites.GetRaritySprite(0, false));
    // A rarity of 3 leaves the places 0, 1 and 2 visible and hides the rest.
    imgRarity[i]->node->SetActive(static_cast<int>(i) < mMember->rarity);
  }
}

// ---------------------------------------------------------------- buttons

void StillDetailCanvasController::BindButtons() {
  // Includes the test for mMember, so the two conditions below may read through it: && stops
  // before them when it is null.
  const bool isPartners = sceneArgs.category == STILL_CATEGORY::PARTNER && mMember;
  btnSD->node->SetActive(isPartners && SmallFigure::Knows(*mMember));
  btnSecretVoice->node->SetActive(isPartners && Model::Member::GetSubAttributeId(mMember->sub_attribute) !=
                                                    Model::Member::SubAttribute::N);
  btnSecretVoice->SetIcon(SecretVoice::GetIcon(OwnCard()));
  const bool isDifference = mStill && mStill->still_num > 1;
  // A still with a single version dims the button, but a tap has its answer too: OnDifference then
  // opens a dialog.
  btnDifference->SetDimmed(!isDifference, !isDifference);
  OnTap(*btnSecretVoice, *this, [this] {
    // Hear may give no line, and then nothing is spoken. The card is looked up again at the tap,
    // not kept from the time of binding.
    if (const auto line = SecretVoice::Hear(OwnCard(), SecretVoice::ChooseLineOfStill)) Speak(*line);
  });
  OnTap(*btnSD, *this, [this] { FuncSD(); });
  OnTap(*btnDifference, *this, [this] { OnDifference(); });
  OnTap(*btnSwitch, *this, [this] { groupButton->FuncSwitch(); });
  OnTap(*btnFullScreen, *this, [this] {
    groupButton->FuncFullScreen();
    // Must follow the call above, since the style is taken from the flag that it may have flipped.
    ShowFullScreen();
  });
  OnTap(*btnStory, *this, [this] { FuncStory(); });
}

void StillDetailCanvasController::ShowFullScreen() {
  btnFullScreen->SetStyle(groupButton->IsFullScreen() ? "sign-on" : "sign");
}

void StillDetailCanvasController::OnDifference() {
  if (mStill->still_num > 1) return groupButton->FuncDifference();
  DialogManager* dialogs = DialogManager::Instance();
  dialogs->Show(dialogs->CreateBasicDialog("", "このスチルに差分はありません", "閉じる",
                                           [] { DialogManager::Instance()->DismissAll(); }));
}

void StillDetailCanvasController::FuncSD() {
  // No dialog comes back when it couldn't be created, and the tap then does nothing.
  const auto dialog = SDCharaDialog::Create(*mMember);
  if (!dialog) return;
  dialog->SetCloseButton("閉じる", [] { DialogManager::Instance()->Dismiss(); });
  DialogManager::Instance()->Show(dialog);
}

/// The player's card of the partner in the still.
Row<User_Member> StillDetailCanvasController::OwnCard() const {
  return mMember ? Model::Member::GetCardOf(mMember->member_id) : nullptr;
}

// ---------------------------------------------------------------- its story

void StillDetailCanvasController::FuncStory() {
  // The question may outlive the page. The lambda therefore holds a Ref and tests it, instead of
  // capturing a bare this, and closes the question before the story starts.
  const auto start = [page = Ref(this)] {
    DialogManager::Instance()->Dismiss();
    if (page) page->StartNovel();
  };
  DialogManager* dialogs = DialogManager::Instance();
  dialogs->Show(dialogs
                    ->CreateBasicDialog("", "このスチルのストーリーを\n再生しますか？", "はい", start, "いいえ",
                                        [] { DialogManager::Instance()->DismissAll(); })
                    ->SetSize(DialogSize::SS));
}

int StillDetailCanvasController::StageOfStill() const {
  // A still without a row here gives 0, on which OnStart hides the story button.
  const auto gift = Master().m_still_novel.Find(&m_Still_Novel::still_id, mStill->still_id);
  return gift ? gift->stage_id : 0;
}

void StillDetailCanvasController::StartNovel() {
  const auto open = [start = Novel::StoryStart::FromPage(*this, sceneArgs)](const Novel::NovelShareData& story) {
    // The mark is set before the story is passed on, so whatever starts it already sees it as
    // history.
    story->isHistory = true;
    start(story);
  };
  // A prologue belongs to no card.
  if (mStill->search_member_id == TUTORIAL_MEMBER_ID) return Novel::StoryStart::Read(StageOfStill(), {}, open);
  const bool isPartners = sceneArgs.category == STILL_CATEGORY::PARTNER;
  // Only partner stills name a card, put on the route of the still. Stills of other categories
  // pass null, as does a partner still for which the player has no card.
  Novel::StoryStart::ReadAgain(StageOfStill(), isPartners ? CardOf(*mStill) : nullptr, open);
}

}  // namespace Zeph::Partner
