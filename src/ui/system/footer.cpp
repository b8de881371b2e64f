/*
 * Turns button taps into the tapped signal and slides a paper mark to the tab it is told of. A tap
 * itself moves no mark: that waits for ShowPlace. Buttons, marks and BtnType share one order, so
 * an index in one serves for the others.
 */
#include "ui/system/footer.h"

#include "data/user_info.h"
#include "engine/app.h"
#include "engine/scene/part_of.h"
#include "engine/scene/template.h"
#include "engine/scene/tween.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "game/game_manager.h"
#include "ui/input/ui_click_extension.h"
#include "ui/widgets/badge.h"

namespace Zeph::System {
namespace {

const Kind<Footer> kind("Footer");
constexpr double riseTime = 0.16;

/// The paper tab rises from behind the bar, or sinks back there.
void Slide(Node& mark, bool isUp) {
  Tweens& tweens = App::Get().tweens;
  const float height = mark.Size().y;
  tweens.Cancel(mark);
  // A mark caught in mid-slide goes on from where it is; only an inactive one is first put a full
  // height down.
  if (!mark.IsSelfActive()) mark.SetAnchoredPosition({0, -height});
  mark.SetActive(true);
  // Taking the placement offset off the position gives the resting height: position 60 with offset
  // -40 rests at 100, and sinking ends at 60.
  const float rest = mark.Position().y - mark.GetPlacement().position.y;
  if (isUp) return void(tweens.MoveY(mark, rest, riseTime).With(Ease::OutCubic));
  tweens.MoveY(mark, rest - height, riseTime).With(Ease::InCubic).OnEnd([&mark] { mark.SetActive(false); });
}

}  // namespace

void Footer::Wire(Wires& w) { w(content, "content")(tabs, "btns")(marks, "mark"); }

void Footer::Awake() {
  for (size_t i = 0; i < tabs.size(); ++i) {
    auto& button = PartOf<Button>(*tabs[i]);
    btns.push_back({button, tabs[i]->GetFirstBelow<Badge>(true)});
    OnTap(button, *this, [this, i] { OnFooterClick(static_cast<BtnType>(i)); });
  }
  for (const auto& mark : marks) mark->SetActive(false);
  visible.Subscribe(*this, [this](bool shown) { content->SetActive(shown); });
}

void Footer::OnFooterClick(BtnType type) {
  const GameManager* game = GameManager::Instance();
  if (!game->userInfo->IsTutorial() && game->btnEnable) tapped.Emit(type);
}

void Footer::ShowPlace(BtnType type) {
  if (type == place) return;
  place = type;
  for (size_t i = 0; i < marks.size(); ++i) {
    // From HOME to SHOP mark 3 rises and mark 0 sinks. NUN is 5, beyond the five tabs, so a mark
    // that is up then sinks.
    const bool isHere = static_cast<BtnType>(i) == place;
    if (isHere || marks[i]->IsSelfActive()) Slide(*marks[i], isHere);
  }
}

}  // namespace Zeph::System
