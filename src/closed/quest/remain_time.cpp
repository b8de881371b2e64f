/*
 * Counts down to the end of a quest period and shows the time left in one label. SetType decides
 * whether the node is shown at all and, if so, starts CountDown with an end time fixed at that
 * moment from the server's clock. The routine then rewrites the label and isOutOfTimeSpan
 * together, so the two agree.
 */
#include "closed/quest/remain_time.h"

#include <algorithm>

#include "core/utility_date_time.h"
#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/label.h"

namespace Zeph::Quest {
namespace {

using namespace std::chrono;

const Kind<RemainTime> kind("RemainTime");

}  // namespace

void RemainTime::Wire(Wires& w) { w(txtRemain, "txtRemain"); }

DateTime RemainTime::GetEndTime(CharaSelect::CharaSelectType type, DateTime now) {
  const auto today = floor<days>(now);
  // On a Saturday at 10:00 the weekday quests get two days less a second, which is Sunday
  // 23:59:59. Asked on Sunday, the same quests get one day and so the same end.
  const bool isWeekend = type == CharaSelect::CharaSelectType::YOUBI_QUEST && weekday(today) == Saturday;
  return today + days(isWeekend ? 2 : 1) - seconds(1);
}

std::string RemainTime::GetText(TimeSpan left) {
  // Whole units are rounded down: 59 minutes 59 seconds gives 59分, 119 minutes gives 1時間. A time
  // already past counts as 0分.
  const auto whole = std::max<TimeSpan::rep>(0, left / minutes(1));
  return "終了まで　残り " + (whole < 60 ? std::to_string(whole) + "分" : std::to_string(whole / 60) + "時間");
}

void RemainTime::SetType(CharaSelect::CharaSelectType type) {
  using CharaSelect::CharaSelectType;
  const bool isShown = type == CharaSelectType::YOUBI_QUEST || type == CharaSelectType::IKUSEI_QUEST;
  node->SetActive(isShown);
  if (isShown) StartRoutine(CountDown(GetEndTime(type, UtilityDateTime::GetServerDate())));
}

/// Updates the time at each full minute.
Routine RemainTime::CountDown(DateTime finishTime) {
  while (true) {
    const DateTime now = UtilityDateTime::GetServerDate();
    // The loop goes on after the end, so the flag stays true and the label stays at 0分.
    isOutOfTimeSpan = finishTime <= now;
    txtRemain->SetText(GetText(finishTime - now));
    // By the clock: it goes on while the phone has put the game aside.
    co_await Until([now] { return floor<minutes>(UtilityDateTime::GetServerDate()) != floor<minutes>(now); });
  }
}

}  // namespace Zeph::Quest
