/*
 * The figure's clips drive the keeper: the end of one chooses the next, and a tap breaks in with
 * another. Start picks the entry clip and holds it at pace 0 until Greet lets it run, so Start has
 * to come first. OnClick sets the lock and the time to fall asleep; OnCompleteSkeletonAnim frees
 * the lock and checks that time.
 */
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

// His clips.
constexpr const char* ANIMATION_ENTRY1 = "entry1";
constexpr const char* ANIMATION_ENTRY2 = "entry2";
constexpr const char* ANIMATION_STAY1 = "stay1";
constexpr const char* ANIMATION_STAY2 = "stay2";
constexpr const char* ANIMATION_TOUCH1 = "touch1";
constexpr const char* ANIMATION_TOUCH2 = "touch2";
constexpr const char* ANIMATION_SLEEP = "sleep";
constexpr const char* ANIMATION_SLEEP_TOUCH = "sleep_touch";

constexpr double wakeSeconds = 10;

const char* Either(const char* one, const char* other) { return UtilRandom::Range(0, 2) == 1 ? one : other; }

}  // namespace

void ShopKeeper::Wire(Wires& w) { w(figure, "figure")(touchArea, "touchArea"); }

void ShopKeeper::Start() {
  touchArea->clicked.Subscribe(*this, [this] { OnClick(); });
  // Sleep goes round and never finishes.
  figure->Clips()->finished.Subscribe(*this, [this](const std::string&) { OnCompleteSkeletonAnim(); });
  Play(Either(ANIMATION_ENTRY1, ANIMATION_ENTRY2));
  figure->Clips()->pace = 0;
}

void ShopKeeper::Greet() { figure->Clips()->pace = 1; }

void ShopKeeper::Play(const std::string& clip) { figure->Clips()->Play(clip); }

void ShopKeeper::OnClick() {
  if (isTargetLock) return;
  const std::string playing = figure->Clips()->Current();
  if (isSleep || playing == ANIMATION_ENTRY2) {  // there he dozes, too
    // Nothing else wakes him: left set, it would send him back to sleep when sleep_touch ends.
    isSleep = false;
    stay.clear();
    Play(ANIMATION_SLEEP_TOUCH);
  } else if (playing != ANIMATION_ENTRY1) {
    Play(Either(ANIMATION_TOUCH1, ANIMATION_TOUCH2));
  }
  // A tap during entry1 starts no clip but still counts here, so he idles after his greeting
  // instead of dozing off at once.
  sleepsFrom = GameTime() + wakeSeconds;
  isTargetLock = true;
}

// Sleep is decided where a clip ends, not in the middle of one. After a tap at 20 s sleepsFrom is
// 30: a clip that ends at 28 leaves 2 s and he idles on, one that ends at 29.5 leaves 0.5 and he
// sleeps.
void ShopKeeper::OnCompleteSkeletonAnim() {
  isTargetLock = false;
  // Within the last second he nods off, too.
  if (sleepsFrom - GameTime() < 1) isSleep = true;
  Idle();
}

void ShopKeeper::Idle() {
  if (isSleep) return Play(ANIMATION_SLEEP);
  if (stay.empty()) {
    stay = Either(ANIMATION_STAY1, ANIMATION_STAY2);
  } else {
    stay = stay == ANIMATION_STAY1 ? ANIMATION_STAY2 : ANIMATION_STAY1;
  }
  Play(stay);
}

}  // namespace Zeph::Shop
