#pragma once

#include "core/config/member.h"

/// A card's novel_status tells which route of his own story a partner reads, and whether the other one is open,
/// too.
namespace Zeph::NovelRoute {

/// The route as a GameConfig::Member::NovelType; 0 for a status that there isn't.
int GetNovelTypeFromStatus(int novelStatus);
/// The status with which a route begins.
int StatusOf(GameConfig::Member::NovelType route);

}  // namespace Zeph::NovelRoute
