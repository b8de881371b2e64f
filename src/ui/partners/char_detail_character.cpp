#include "ui/partners/char_detail_character.h"

#include <utility>

#include "core/util_random.h"
#include "engine/scene/animator.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "ui/input/ui_click_extension.h"
#include "ui/partners/small_figure.h"

namespace Zeph::Partner {
namespace {

using GameConfig::SDChara::AnimIndex;

const Kind<CharDetailCharacter> kind("CharDetailCharacter");

}  // namespace

void CharDetailCharacter::Wire(Wires& w) {
  w(figure, "figure")(btnClick, "btnClick").Optional(btnClickBadge, "btnClickBadge");
  w.Set(scaleWithAction, "scaleWithAction");
}

void CharDetailCharacter::Awake() {
  usualScale = figure->node->Scale();
  OnTap(*btnClick, *this, [this] { OnClick(); });
  if (btnClickBadge) OnTap(*btnClickBadge, *this, [this] { Run(Action(onClickBadge)); });
}

void CharDetailCharacter::Initialize(const m_Member& card, Action click, Action clickBadge) {
  onClick = std::move(click);
  onClickBadge = std::move(clickBadge);
  const bool isLarger = onClick && scaleWithAction > 0;
  figure->node->SetScale(isLarger ? Vec3{scaleWithAction, scaleWithAction, 1} : usualScale);
  figure->Show(card);
  SkeletonRoot = figure->Clips();
  btnClick->node->SetActive(figure->IsSomebody());
  PlayAnimation(GetAnimationName(AnimIndex::IDLE), true);
}

void CharDetailCharacter::Uninitialize() {
  figure->Hide();
  btnClick->node->SetActive(false);
}

void CharDetailCharacter::OnClick() {
  if (onClick) return Run(Action(onClick));  // a copy: it may set another one
  SetAction(static_cast<AnimIndex>(UtilRandom::Next(static_cast<int>(GameConfig::SDChara::AnimationName.size()))));
}

void CharDetailCharacter::SetAction(AnimIndex index) {
  PlayAnimation(GetAnimationName(index), false, 1,
                [this] { PlayAnimation(GetAnimationName(AnimIndex::IDLE), true); });
}

void CharDetailCharacter::SetBadge(bool isShown) {
  if (btnClickBadge) btnClickBadge->node->SetActive(isShown);
}

}  // namespace Zeph::Partner
