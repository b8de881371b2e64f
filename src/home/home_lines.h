#pragma once

#include "core/config/message.h"
#include "core/date_time.h"
#include "data/records/rows.h"
#include "data/tables/messages.h"

/// What time it is at home, and what a partner says there.
namespace Zeph::Home {

using Line = m_Asset_Message_Home;

/// Whether the sun shows the ground, and not the lamps.
bool IsDay(DateTime now);
/// The category of lines that greet at this hour.
GameConfig::AssetMessage::CategoryHome GreetingAt(DateTime now);

/// Out of a partner's lines those that greet.
Rows<Line> GreetingLines(const Rows<Line>& lines, DateTime now);
/// Those with which he answers a touch. Some of them he keeps until his story has been read to an end.
Rows<Line> TapLines(const Rows<Line>& lines, bool isCleared);
/// By lot, and another one than before as long as there is one; none out of none.
Row<Line> Choose(const Rows<Line>& lines, const Row<Line>& before);

}  // namespace Zeph::Home
