/*
 * Maps a card's status to the route it reads and back; the way back gives the status in which only
 * that route is open.
 */
#include "data/partners/novel_route.h"

namespace Zeph::NovelRoute {

using namespace GameConfig::Member;

int GetNovelTypeFromStatus(int novelStatus) {
  switch (static_cast<NovelStatus>(novelStatus)) {
    case NovelStatus::Normal:
      return int(NovelType::Normal);
    case NovelStatus::Law:
    // The status names the route that was opened in addition, so with ReleaseChaos the card still
    // reads Law.
    case NovelStatus::ReleaseChaos:
      return int(NovelType::Law);
    case NovelStatus::Chaos:
    case NovelStatus::ReleaseLaw:
      return int(NovelType::Chaos);
  }
  return 0;
}

int StatusOf(NovelType route) {
  return int(route == NovelType::Law     ? NovelStatus::Law
             : route == NovelType::Chaos ? NovelStatus::Chaos
                                         : NovelStatus::Normal);
}

}  // namespace Zeph::NovelRoute
