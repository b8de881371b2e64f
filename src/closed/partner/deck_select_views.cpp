/*
 * Draws a deck in three ways: as strips that fade over to whole bodies, as the same with a
 * supporter and a warning, and as cards with their sums. The first two extend DeckSelectViewNewUI
 * and call its steps before their own. Hold handlers are attached once in Awake but read placeHeld
 * and supportHeld only when they fire, so each later setup can replace the actions. The cards
 * leave the sums to DeckParameterView.
 */
#include "closed/partner/deck_select_views.h"

#include <utility>

#include "closed/partner/deck_parameter_view.h"
#include "data/tables/user.h"
#include "engine/app.h"
#include "engine/scene/graphic.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/tween.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/label.h"
#include "ui/lists/row_picture.h"
#include "ui/partners/unit_icon.h"
#include "ui/partners/unit_icon_button.h"

namespace Zeph {
namespace {

const Kind<DeckSelectViewWholeBody> wholeBodyKind("DeckSelectViewWholeBody");
const Kind<DeckSelectView> kind("DeckSelectView");
const Kind<DeckSelectMultiView> multiKind("DeckSelectMultiView");

constexpr double crossFade = 0.5;

}  // namespace

// ---------------------------------------------------------------- strips and whole bodies

void DeckSelectViewWholeBody::Wire(Wires& w) {
  DeckSelectViewNewUI::Wire(w);
  w(offParent, "offParent")(onParent, "onParent")(wholeBodies, "wholeBody");
}

void DeckSelectViewWholeBody::ShowPlace(int place) {
  DeckSelectViewNewUI::ShowPlace(place);
  const auto index = static_cast<size_t>(place);
  // Comes after the base's step, so that this setting has the last word for an empty place as
  // well.
  strips.at(index)->btnFront->SetInteractable(true);
  const Row<User_Member>& member = deckMembers[index];
  // The empty picture replaces that of a partner who stood here before.
  if (!member) return wholeBodies.at(index)->Show(SpriteRef());
  const Model::MemberImage& pictures = Model::Member::GetImageData(member->member_id);
  wholeBodies.at(index)->Show(pictures.imgPath, pictures.GetWholeBodyPath());
}

void DeckSelectViewWholeBody::ChangeStatusState(bool showsWholeBodies) {
  Tweens& tweens = App::Get().tweens;
  for (const auto& [layer, isShown] : {std::pair(onParent, showsWholeBodies), {offParent, !showsWholeBodies}}) {
    // Ends a fade that is still under way, so that switching back quickly doesn't leave two of
    // them pulling at one layer. Touch changes over at once, not when the fade is done.
    tweens.Cancel(*layer);
    tweens.Alpha(*layer, isShown ? 1 : 0, crossFade);
    layer->blocksTouch = isShown;
  }
}

// ---------------------------------------------------------------- who helps

void DeckSelectView::Wire(Wires& w) {
  DeckSelectViewWholeBody::Wire(w);
  w(support, "support")(warningFrame, "warningFrame")(warningFrameMsg, "warningFrameMsg");
}

void DeckSelectView::Awake() {
  DeckSelectViewWholeBody::Awake();
  OnHold(*support->btnFront, *this, [this] { Run(Action(supportHeld)); });
  const auto buttons = deckButton->GetBelow<Button>(true);
  for (int place = 0; place < partnerCount; ++place) {
    // Strips and buttons are matched to places by their order alone, so the layout needs at least
    // partnerCount of both; at() fails otherwise.
    const auto index = static_cast<size_t>(place);
    for (Button* button : {strips.at(index)->btnFront.Get(), buttons.at(index)}) {
      OnHold(*button, *this, [this, place] { Run(OnClicked(placeHeld), place); });
    }
  }
}

void DeckSelectView::Setup(const User_Member_Deck& deck, const OnClicked& onClick, const OnClicked& onHold) {
  placeHeld = onHold;
  isSupportDeck = !onClick && !onHold;
  deckButton->SetActive(!isSupportDeck);
  SetWarningMessage("");
  Initialize(Model::Member::GetUserMembers(deck), onClick, {});
}

void DeckSelectView::SetupSupport(const Row<User_Member>& supporter, Action click, Action hold) {
  // Setup works this flag out anew from its actions, so it has to run before this method if the
  // flag is to stay.
  isSupportDeck = true;
  support->Initialize(supporter, *partnerStripBack);
  // Without this the former action could still answer a tap beside the new one. The hold needs no
  // such step, as its handler looks up supportHeld.
  supportTapped.End();
  supportTapped = support->btnFront->clicked.Subscribe(*this, std::move(click));
  supportHeld = std::move(hold);
}

void DeckSelectView::SetWarningMessage(const std::string& message) {
  warningFrame->SetActive(!message.empty());
  warningFrameMsg->SetText(message);
}

// The label itself keeps the message, so IsAlert can't differ from what is written there.
const std::string& DeckSelectView::GetWarningMessage() const { return warningFrameMsg->Text(); }

void DeckSelectView::SetStatusDisplay(bool isEnable) {
  ChangeStatusState(!isEnable);
  // Works on the fades that the line above has just started, and takes them straight to their end.
  for (const auto& layer : {offParent, onParent}) App::Get().tweens.Finish(*layer);
}

// ---------------------------------------------------------------- cards and sums

void DeckSelectMultiView::Wire(Wires& w) {
  w(txtDeckName, "txtDeckName")(unitIcons, "unitIcon")(deckParameter, "deckParameter");
}

void DeckSelectMultiView::Setup(const Row<User_Member_Deck>& deck, const Row<User_Member_Deck>& edited,
                                const OnPlace& onClick, const OnPlace& onHold) {
  if (!deck) return;
  const auto members = Model::Member::GetUserMembers(edited ? *edited : *deck);
  for (int place = 0; place < static_cast<int>(unitIcons.size()); ++place) {
    // The icons report a card, but the caller wants the place. Place and action are captured by
    // value, because the icons call them long after this method has returned.
    const auto tell = [place](const OnPlace& action) {
      return [place, action](const Row<User_Member>&) { Run(action, place); };
    };
    UnitIcon& icon = *unitIcons[place];
    icon.UpdateData(UnitIconData(members.at(place)));
    icon.SetEvents(tell(onClick), tell(onHold));
  }
  txtDeckName->SetText(deck->deck_name);
  // The decks must be stored before UpdateInfo reads them. No supporter and no HP bonus count
  // here.
  deckParameter->Setup(deck, edited);
  deckParameter->UpdateInfo();
}

}  // namespace Zeph
