#include "ui/partners/small_figure_group.h"

#include <string>

#include "core/game_manager.h"
#include "data/partners/member.h"
#include "data/tables/partners.h"
#include "data/user_data_pack.h"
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

/// He isn't interrupted.
void ShowOff(SmallFigure& figure) {
  if (figure.Clips()->Current() == GetAnimationName(AnimIndex::IDLE)) figure.PlayOnce(AnimIndex::SP1);
}

}  // namespace

void PartnerSDGroup::Wire(Wires& w) {
  for (size_t i = 0; i < btnSDs.size(); ++i) w(btnSDs[i], "place" + std::to_string(i));
}

void PartnerSDGroup::Initialize() {
  const auto deck =
      GameManager::Instance()->user->user_member_deck.Find([](const auto& row) { return row.main_deck_flg != 0; });
  const Model::Member::Cards onDuty = deck ? Model::Member::GetUserMembers(*deck) : Model::Member::Cards{};
  for (size_t i = 0; i < btnSDs.size(); ++i) {
    const Row<User_Member> partner = i < onDuty.size() ? onDuty[i] : nullptr;
    const auto card = partner ? Model::Member::GetMasterMember(*partner) : nullptr;
    btnSDs[i]->node->SetActive(card && SmallFigure::Knows(*card));
    if (!btnSDs[i]->node->IsActive()) continue;
    const Ref<SmallFigure> figure(btnSDs[i]->node->GetFirstBelow<SmallFigure>());
    figure->Show(*card);
    btnSDs[i]->clicked.Subscribe(*figure, [figure] { ShowOff(*figure); });
  }
}

}  // namespace Zeph
