#include "shop/shop_keeper.h"

#include "core/util_random.h"
#include "engine/scene/animator.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/button.h"
#include "ui/partners/small_figure.h"

namespace Zeph::Shop {
namespace {

const Kind<ShopKeeper> kind("ShopKeeper");

constexpr double wakeSeconds = 10;

const char* Either(const char* one, const char* other) { return UtilRandom::Range(0, 2) == 1 ? one : other; }

}  // namespace

void ShopKeeper::Wire(Wires& w) { w(figure, "figure")(touchArea, "touchArea"); }

void ShopKeeper::Start() {
  touchArea->clicked.Subscribe(*this, [this] { OnClick(); });
  // Sleep goes round and never finishes.
  figure->Clips()->finished.Subscribe(*this, [this](const std::string&) { OnCompleteSkeletonAnim(); });
  Play(Either("entry1", "entry2"));
  figure->Clips()->pace = 0;
}

void ShopKeeper::Greet() { figure->Clips()->pace = 1; }

void ShopKeeper::Play(const std::string& clip) { figure->Clips()->Play(clip); }

void ShopKeeper::OnClick() {
  if (isTargetLock) return;
  const std::string playing = figure->Clips()->Current();
  if (isSleep || playing == "entry2") {  // there he dozes, too
    isSleep = false;
    stay.clear();
    Play("sleep_touch");
  } else if (playing != "entry1") {
    Play(Either("touch1", "touch2"));
  }
  sleepsFrom = GameTime() + wakeSeconds;
  isTargetLock = true;
}

void ShopKeeper::OnCompleteSkeletonAnim() {
  isTargetLock = false;
  // Within the last second he nods off, too.
  if (sleepsFrom - GameTime() < 1) isSleep = true;
  Idle();
}

void ShopKeeper::Idle() {
  if (isSleep) return Play("sleep");
  if (stay.empty()) {
    stay = Either("stay1", "stay2");
  } else {
    stay = stay == "stay1" ? "stay2" : "stay1";
  }
  Play(stay);
}

}  // namespace Zeph::Shop
