#pragma once

#include "core/config/message.h"
#include "core/date_time.h"
#include "data/records/rows.h"
#include "data/tables/messages.h"

/// What time it is at home, and what a partner says there.
namespace Zeph::Home {

using Line = m_Asset_Message_Home;

/// Whether the background is that of the day.
bool IsDay(DateTime now);
/// The category of lines that greet at this hour.
GameConfig::AssetMessage::CategoryHome GreetingAt(DateTime now);

/// Whether both moments lie in the same morning, noon or night. A night ends at 5:00.
bool IsSameVisitingTime(DateTime one, DateTime other);

/// The greetings among a partner's lines, for this hour.
Rows<Line> GreetingLines(const Rows<Line>& lines, DateTime now);
/// The lines with which he answers a touch. Some come only after his story has been read to its end.
Rows<Line> TapLines(const Rows<Line>& lines, bool isCleared);
/// A random line, different from the one before if possible; none when there are no lines.
Row<Line> Choose(const Rows<Line>& lines, const Row<Line>& before);

}  // namespace Zeph::Home
