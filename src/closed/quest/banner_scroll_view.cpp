#include "closed/quest/banner_scroll_view.h"

#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/widgets/pager.h"

namespace Zeph {
namespace {

const Kind<BannerScrollView> kind("BannerScrollView");

constexpr double turnSeconds = 5;

}  // namespace

void BannerScrollView::Start() {
  const Ref scrollSnap(node->Get<Pager>());
  scrollSnap->isHorizontal = scrollSnap->PageCount() > 1;
  StartRoutine(TakeTurns(scrollSnap));
}

/// A page that the player has turned to by himself stays for one more round.
Routine BannerScrollView::TakeTurns(Ref<Pager> scrollSnap) {
  for (int next = 0, shown = 0;;) {
    co_await Seconds(turnSeconds);
    const int count = scrollSnap->PageCount();
    if (count == 0 || scrollSnap->IsDragged()) continue;
    if (scrollSnap->CurrentPage() != shown) next = scrollSnap->CurrentPage();
    shown = next < count ? next : 0;
    next = shown + 1;
    scrollSnap->GoToPage(shown);
  }
}

}  // namespace Zeph
