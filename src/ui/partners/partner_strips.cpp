#include "ui/partners/partner_strips.h"

#include <algorithm>
#include <utility>

#include "data/packs.h"
#include "data/tables/partners.h"
#include "data/tables/user.h"
#include "data/user_data_pack.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "game/sound_manager.h"
#include "ui/lists/row_picture.h"
#include "ui/partners/unit_icon_button.h"

namespace Zeph {
namespace {

const Kind<PartnerStripBack> backKind("PartnerStripBack");
const Kind<PartnerStrip> stripKind("PartnerStrip");
const Kind<DeckSelectViewNewUI> deckKind("DeckSelectViewNewUI");

}  // namespace

// ---------------------------------------------------------------- what lies behind

void PartnerStripBack::Wire(Wires& w) {
  auto* sprite = spPartnerStripBack.begin();
  for (const char* attribute : {"R", "B", "G", "Y", "P"}) w.Set(*sprite++, attribute);
}

SpriteRef PartnerStripBack::GetBGSprite(const User_Member& member) const {
  const auto card = Model::Member::GetMasterMember(member);
  const int attribute = card ? Model::Member::GetAttributeId(card->attribute) : 0;
  return attribute == 0 ? nullptr : spPartnerStripBack.at(attribute - 1);
}

// ---------------------------------------------------------------- one strip

void PartnerStrip::Wire(Wires& w) {
  w(btnFront, "btnFront")(imgChara, "imgChara")(imgBack, "imgBack")(imgAttribute, "imgAttribute");
}

void PartnerStrip::Awake() { emptyBack = imgBack->GetSprite(); }

void PartnerStrip::Initialize(const Row<User_Member>& member, const PartnerStripBack& backs) {
  const SpriteRef back = member ? backs.GetBGSprite(*member) : nullptr;
  imgBack->SetSprite(back ? back : emptyBack);
  btnFront->SetInteractable(member != nullptr);
  const auto card = member ? Model::Member::GetMasterMember(*member) : nullptr;
  imgAttribute->SetSprite(
      card ? User().Member()->GetCharaAttributeSprite(card->ip_id, Model::Member::GetAttributeId(card->attribute))
           : nullptr);
  if (!member) return imgChara->Show(SpriteRef());
  const Model::MemberImage& pictures = Model::Member::GetImageData(member->member_id);
  imgChara->Show(pictures.imgPath, pictures.GetLargePath());
}

// ---------------------------------------------------------------- five of them

void DeckSelectViewNewUI::Wire(Wires& w) {
  w(strips, "strip")(partnerStripBack, "partnerStripBack").Optional(deckButton, "deckButton");
}

void DeckSelectViewNewUI::Awake() {
  int place = 0;
  for (const auto& strip : strips) Hear(*strip->btnFront, place++);
  if (!deckButton) return;
  place = 0;
  for (Button* button : deckButton->GetBelow<Button>(true)) Hear(*button, place++);
}

void DeckSelectViewNewUI::Hear(Button& button, int place) {
  button.clicked.Subscribe(*this, [this, place] {
    Run(OnClicked(listeners.at(place).click), place);
    SoundManager::Instance().PlayButtonSe();
  });
  OnHold(button, *this, [this, place] {
    const auto index = static_cast<size_t>(place);
    const OnHeld hold = listeners.at(index).hold;
    const Row<User_Member>& member = deckMembers[index];
    if (hold && member) hold(member);
  });
}

void DeckSelectViewNewUI::Initialize(const Cards& members, const OnClicked& click, const OnHeld& hold) {
  Cards places = members;
  places.resize(partnerCount);
  for (int place = 0; place < partnerCount; ++place) SetView(place, places[place], click, hold);
}

void DeckSelectViewNewUI::SetView(int place, const Row<User_Member>& member, OnClicked click, OnHeld hold) {
  const auto index = static_cast<size_t>(place);
  deckMembers.at(index) = member;
  listeners.at(index) = {std::move(click), std::move(hold)};
  ShowPlace(place);
}

bool DeckSelectViewNewUI::IsLoaded() const {
  return std::ranges::none_of(strips, [](const auto& strip) { return strip->imgChara->IsComing(); });
}

void DeckSelectViewNewUI::ShowPlace(int place) {
  const auto index = static_cast<size_t>(place);
  strips.at(index)->Initialize(deckMembers[index], *partnerStripBack);
}

}  // namespace Zeph
