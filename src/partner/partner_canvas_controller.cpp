/*
 * Shows the partners of the main deck and lets them greet the player and answer touches. OnStart
 * fills the figures and the screen, Open holds the fade back until the screen has loaded, and
 * OnFadeComplete then starts a tutorial step or a greeting. Places are indexes that cards,
 * balloons and figures share. A touched partner answers with his voice through Answer, while a
 * touch beside them brings a written line through OnCanvas; both use the balloon trBalloonParent,
 * which PlayVoice closes first.
 */
#include "partner/partner_canvas_controller.h"

#include <vector>

#include "core/util_random.h"
#include "data/tables/user.h"
#include "data/user_info.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "game/game_manager.h"
#include "game/sound_manager.h"
#include "home/home_canvas_controller.h"
#include "partner/char_detail_canvas_controller.h"
#include "partner/unit_list_canvas_controller.h"
#include "startup/tutorial_step_controller.h"
#include "storylibrary/gallery_canvas_controller.h"
#include "ui/dialogs/user_play_modal_controller.h"
#include "ui/input/ui_click_extension.h"
#include "ui/partners/partner_balloons.h"
#include "ui/partners/partner_lines.h"
#include "ui/partners/partner_sd_group.h"

namespace Zeph::Partner {

using GameConfig::AssetMessage::CategoryPartner;
using GameConfig::Navigation::Group;

namespace {

const Kind<PartnerScreen> screenKind("PartnerScreen");
const Kind<PartnerCanvasController> pageKind("PartnerCanvasController");

}  // namespace

void PartnerScreen::Wire(Wires& w) {
  DeckSelectViewNewUI::Wire(w);
  w(partnerBalloonPlayer, "balloons")(trBalloonParent, "trBalloonParent");
}

// Gives the filled places in rising order, so front() is the lowest: with cards in 0 and 2 it
// returns 0 and 2. Without cards the result is empty, which callers must test before they take
// one.
std::vector<int> PartnerScreen::PlacesOnDuty() const {
  std::vector<int> places;
  for (int place = 0; place < partnerCount; ++place) {
    if (deckMembers.at(place)) places.push_back(place);
  }
  return places;
}

void PartnerScreen::PlayVoice(int place) {
  const auto& member = deckMembers.at(place);
  // An empty place is passed over, and an open written line then stays as it is.
  if (!member) return;
  trBalloonParent->Close();
  partnerBalloonPlayer->PlayVoice(place, *member, CategoryPartner::PARTNER_TOP);
}

// The place must hold a card, for it is dereferenced without a test; OnCanvas takes it from
// PlacesOnDuty.
void PartnerScreen::ShowLine(int place) {
  const auto index = static_cast<size_t>(place);
  // The one written balloon is moved to where this place's own balloon stands.
  trBalloonParent->node->SetPlacement(partnerBalloonPlayer->partnerBalloon.at(index)->node->GetPlacement());
  // Each place has its own kind of balloon, which leans towards the middle.
  const auto type = place == 0 ? Balloon::PARTNER : static_cast<Balloon::Type>(Balloon::FORMATION_1 + place);
  // A partner without a line for this category says a fixed greeting instead.
  const auto line = AssetMessage::GetMessage(*deckMembers.at(index), CategoryPartner::PARTNER_TOP);
  line ? trBalloonParent->Say(type, *line) : trBalloonParent->Show(type, "こんにちは");
}

void PartnerCanvasController::Wire(Wires& w) {
  w(btnCanvas, "btnCanvas")(btnUnitList, "btnUnitList")(btnGallery, "btnGallery");
  w(deckName, "deckName")(txtDeckName, "txtDeckName");
  w(partnerScreen, "partnerScreen")(partnerSDGroup, "partnerSDGroup");
}

void PartnerCanvasController::OnStart() {
  OnTap(*btnCanvas, *this, [this] { OnCanvas(); });
  BindWaysOn();

  const auto deck = Model::Member::GetMainDeck();
  // The name is hidden both without a deck and for a deck with an empty name. Without a deck the
  // screen below gets an empty set of cards, so the page still opens.
  deckName->SetActive(deck && !deck->deck_name.empty());
  if (deck) txtDeckName->SetText(deck->deck_name);
  partnerSDGroup->Initialize();
  // Touches on the figures and on the screen both end in Answer, so they have the same effect.
  partnerSDGroup->touched.Subscribe(*this, [this](int place) { Answer(place); });
  partnerScreen->Initialize(
      deck ? Model::Member::GetUserMembers(*deck) : Model::Member::Cards{}, [this](int place) { Answer(place); },
      [this](const Row<User_Member>& member) { ChangeCharaDetail(member); });
  // Started last, because Open waits for the loading of what Initialize has just been given.
  StartRoutine(Open());
}

/// From the tutorial only what it lets him try leads on.
void PartnerCanvasController::BindWaysOn() {
  const bool isTutorial = GameManager::Instance()->userInfo->IsTutorial();
  // Set in the tutorial too, but then it does nothing. The state is read once, when the page
  // starts.
  onPrevClick = [this, isTutorial] {
    if (!isTutorial) GoTo<Home::HomeCanvasController>();
  };
  if (isTutorial) return;
  OnTap(*btnUnitList, *this, [this] { GoTo<UnitListCanvasController>(); });
  OnTap(*btnGallery, *this, [this] { GoTo<GalleryCanvasController>(); });
}

Routine PartnerCanvasController::Open() {
  co_await Until([this] { return partnerScreen->IsLoaded(); });
  StartFadeInEffect();
}

/// One of them welcomes the player, unless the tutorial has something for him to try.
void PartnerCanvasController::OnFadeComplete() {
  using Step = TutorialStepController::Step;
  const bool isTutorial = GameManager::Instance()->userInfo->IsTutorial();
  // Outside the tutorial the step is END, which matches neither case below, so a greeting follows.
  // A tutorial at any other step gets the greeting as well.
  const Step step = isTutorial ? TutorialStepController::Instance().GetStep() : Step::END;
  if (step == Step::PARTNER_ORGANIZATION) return TutorialNavigation(Group::DEBUG_STEP1);
  if (step == Step::PARTNER_REINFORCEMENT) return TutorialNavigation(Group::DEBUG_STEP2);
  const auto places = partnerScreen->PlacesOnDuty();
  // OneOf needs something to choose from, so an empty deck stays silent.
  if (!places.empty()) Answer(UtilRandom::OneOf(places));
}

/// This edition has neither of the pages that follow: the way leads to the title, and on from there.
void PartnerCanvasController::TutorialNavigation(Group groupID) {
  // The callback ignores its flag and goes to the next page however the modal ends. Groups other
  // than the two below open nothing.
  const auto letTry = [this](const char* thing, const char* nextPage) {
    UserPlayModalController::CreateModalController(thing, node,
                                                   [this, nextPage](bool) { StartNextScene(nextPage); });
  };
  if (groupID == Group::DEBUG_STEP1) letTry("Tutorial/Partner/Tutorial_Partner_001", "Formation");
  if (groupID == Group::DEBUG_STEP2) letTry("Tutorial/Partner/Tutorial_Partner_100", "Strengthening");
}

void PartnerCanvasController::Answer(int place) {
  partnerSDGroup->ShowOff(place);
  partnerScreen->PlayVoice(place);
}

/// A touch beside the partners lets the first one speak; the next one closes his words.
void PartnerCanvasController::OnCanvas() {
  if (partnerScreen->trBalloonParent->IsOpen()) return partnerScreen->trBalloonParent->Close();
  const auto places = partnerScreen->PlacesOnDuty();
  if (places.empty()) return;
  // The steps of Answer, but with a written line in place of the voice.
  partnerSDGroup->ShowOff(places.front());
  partnerScreen->ShowLine(places.front());
}

void PartnerCanvasController::ChangeCharaDetail(const Row<User_Member>& member) {
  // Only the card is set. The other arguments keep their defaults, so the buttons to stories and
  // stills aren't hidden.
  CharDetailCanvasController::Args card;
  card.userMember = member;
  GoTo<CharDetailCanvasController>(card);
}

void PartnerCanvasController::DestroyPage() {
  // Member images and the temporary sound pack are given up with the page, so nothing that runs
  // later may count on them.
  Model::Member::UnloadMemberImageList();
  SoundManager::Instance().RemoveTempSoundPack();
}

}  // namespace Zeph::Partner
