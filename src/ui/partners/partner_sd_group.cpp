#include "ui/partners/partner_sd_group.h"

#include <string>

#include "data/partners/member.h"
#include "data/tables/partners.h"
#include "data/tables/user.h"
#include "engine/scene/animator.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "ui/partners/small_figure.h"

namespace Zeph {
namespace {

using GameConfig::SDChara::AnimIndex;

const Kind<PartnerSDGroup> kind("PartnerSDGroup");

}  // namespace

void PartnerSDGroup::Wire(Wires& w) {
  for (size_t i = 0; i < btnSDs.size(); ++i) {
    w(btnSDs[i], "place" + std::to_string(i))(lamps[i], "lamp" + std::to_string(i));
  }
}

void PartnerSDGroup::Awake() {
  for (int place = 0; place < partnerCount; ++place) {
    btnSDs.at(place)->clicked.Subscribe(*this, [this, place] {
      ShowOff(place);
      touched.Emit(place);
    });
  }
}

void PartnerSDGroup::Initialize() {
  const auto deck = Model::Member::GetMainDeck();
  auto members = deck ? Model::Member::GetUserMembers(*deck) : Model::Member::Cards{};
  members.resize(partnerCount);
  for (size_t i = 0; i < btnSDs.size(); ++i) {
    const auto card = members[i] ? Model::Member::GetMasterMember(*members[i]) : nullptr;
    const bool isThere = card && SmallFigure::Knows(*card);
    btnSDs[i]->node->SetActive(isThere);
    lamps[i]->SetActive(!isThere);
    if (isThere) Ref(btnSDs[i]->node->GetFirstBelow<SmallFigure>())->Show(*card);
  }
}

void PartnerSDGroup::ShowOff(int place) {
  auto* figure = btnSDs.at(place)->node->GetFirstBelow<SmallFigure>();
  const bool isIdle = figure && figure->Clips()->Current() == GetAnimationName(AnimIndex::IDLE);
  if (isIdle) figure->PlayOnce(AnimIndex::SP1);
}

}  // namespace Zeph
