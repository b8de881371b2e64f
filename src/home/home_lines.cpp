/*
 * Sorts the clock into bands and picks lines by them. The hour taken from a moment decides the
 * greeting category, and that category filters a partner's lines. Day and greeting have separate
 * limits: at 18:00 IsDay is already false, while the greeting is still NOON until 19:00.
 */
#include "home/home_lines.h"

#include "ui/partners/partner_lines.h"

namespace Zeph::Home {
namespace {

using GameConfig::AssetMessage::CategoryHome;
using GameConfig::AssetMessage::UseType;

constexpr int dayBegins = 5;

/// Whole hours since midnight: a band ends where the next one begins, with nothing between them.
int HourOf(DateTime now) {
  return static_cast<int>((now - std::chrono::floor<std::chrono::days>(now)) / std::chrono::hours(1));
}

Rows<Line> InCategory(const Rows<Line>& lines, CategoryHome category) {
  return lines.Where([=](const Line& line) { return line.message_category == static_cast<int>(category); });
}

}  // namespace

bool IsDay(DateTime now) { return HourOf(now) >= dayBegins && HourOf(now) < 17; }

CategoryHome GreetingAt(DateTime now) {
  const int hour = HourOf(now);
  if (hour < dayBegins || hour >= 19) return CategoryHome::NIGHT;
  return hour < 11 ? CategoryHome::MORNING : CategoryHome::NOON;
}

bool IsSameVisitingTime(DateTime one, DateTime other) {
  // Five hours are taken off so that a night isn't cut at midnight: 23:00 on Monday becomes 18:00
  // and 03:00 on Tuesday becomes 22:00, both on Monday.
  const auto dayOf = [](DateTime time) {
    return std::chrono::floor<std::chrono::days>(time - std::chrono::hours(dayBegins));
  };
  return dayOf(one) == dayOf(other) && GreetingAt(one) == GreetingAt(other);
}

Rows<Line> GreetingLines(const Rows<Line>& lines, DateTime now) { return InCategory(lines, GreetingAt(now)); }

Rows<Line> TapLines(const Rows<Line>& lines, bool isCleared) {
  return InCategory(lines, CategoryHome::TAP_COMMON).Where([=](const Line& line) {
    return isCleared || line.use_type == AssetMessage::ConvertIntFromUseType(UseType::Normal);
  });
}

Row<Line> Choose(const Rows<Line>& lines, const Row<Line>& before) {
  const auto others =
      lines.Where([&](const Line& line) { return !before || line.message_id != before->message_id; });
  // With a single line, which was also the one before, nothing is left in others, so the full list
  // is used and the line repeats.
  return AssetMessage::Choose(others.empty() ? lines : others);
}

}  // namespace Zeph::Home
