#include "ui/partners/unit_icon.h"

#include <array>

#include "data/packs.h"
#include "data/partners/member.h"
#include "data/tables/user.h"
#include "data/user_data_pack.h"
#include "engine/app.h"
#include "engine/scene/animator.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "engine/widgets/image.h"
#include "engine/widgets/label.h"
#include "ui/input/ui_click_extension.h"
#include "ui/partners/member_thumbnail_view.h"
#include "ui/partners/unit_icon_button.h"

namespace Zeph {
namespace {

const Kind<UnitIcon> kind("UnitIcon");

/// Of the numbers 1 to 5.
constexpr std::array battleNumberSpriteNames{"common_icon_002", "common_icon_006", "common_icon_007",
                                             "common_icon_008", "common_icon_009"};

}  // namespace

void UnitIcon::Wire(Wires& w) { w(btnIcon, "btnIcon")(card, "card")(empty, "empty")(takesOut, "takesOut"); }

void UnitIcon::Awake() {
  const auto tell = [this](Event event) {  // copies: the listener may fill this place anew
    if (event) event(Row<User_Member>(userMember));
  };
  btnIcon->stateChanged.Subscribe(*this, [this](Control::State state) {
    if (state == Control::State::Pressed) isHeld = false;
  });
  OnTap(*btnIcon, *this, [this, tell] {
    if (!isHeld) tell(callbackClick);
  });
  OnHold(*btnIcon, *this, [this, tell] {
    isHeld = callbackHold != nullptr;
    tell(callbackHold);
  });
}

void UnitIcon::SetEvents(Event onClick, Event onHold) {
  callbackClick = std::move(onClick);
  callbackHold = std::move(onHold);
}

void UnitIcon::UpdateData(const UnitIconData& place) {
  userMember = place.userMember;
  btnIcon->node->SetActive(place.validIcon);
  empty->SetActive(!userMember && !place.isFormationRemove);
  takesOut->SetActive(!userMember && place.isFormationRemove);
  card->node->SetActive(userMember != nullptr);
  card->Initialize(userMember);
  ShowMarks(place);
}

// ---------------------------------------------------------------- marks

void UnitIcon::ShowMarks(const UnitIconData& place) {
  auto marks = place.marks;
  if (userMember && userMember->lock_flg != 0 && !place.isLockUndisplay) marks.insert(IconType::LOCK);
  const int selecting = marks.contains(IconType::SELECTED) ? place.selectingNumber : 0;
  if (selecting > 0) marks.insert(IconType::N);
  if (place.battleNumber > 0) marks.insert(IconType::BATTLE_NUMBER);
  if (marks.empty() && icons.empty()) return;
  if (icons.empty()) {
    Node& all = *Ref(App::Get().templates.Instantiate("partners/UnitMarks", &btnIcon->Content()));
    for (const auto& mark : all.Children()) {
      mark->SetActive(false);
      icons.emplace_back(mark.get());
    }
  }
  for (int type = 0; type < static_cast<int>(IconType::MAX); ++type) {
    SetActive(IconType{type}, marks.contains(IconType{type}));
  }
  if (selecting > 0) SetSelectingNumber(selecting);
  if (place.battleNumber > 0) SetBattleNumber(place.battleNumber);
}

void UnitIcon::SetSelectingNumber(int number) {
  const Node& mark = *icons.at(static_cast<size_t>(IconType::N));
  Ref(mark.GetFirstBelow<Label>(true))->SetText(std::to_string(number));
}

void UnitIcon::SetBattleNumber(int number) {
  const Node& mark = *icons.at(static_cast<size_t>(IconType::BATTLE_NUMBER));
  const char* name = battleNumberSpriteNames.at(number - 1);
  Ref(mark.GetFirstBelow<Image>(true))->SetSprite(User().Member()->GetIconSprite(name));
}

/// Those that blink have an animation for it.
void UnitIcon::SetActive(IconType type, bool on) {
  Node& mark = *icons.at(static_cast<size_t>(type));
  if (mark.IsSelfActive() == on) return;
  mark.SetActive(on);
  auto* blink = mark.Get<Animator>();
  if (blink) on ? blink->Play("Blink") : blink->Finish();
}

}  // namespace Zeph
