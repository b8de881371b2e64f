#pragma once

#include <string>

#include "core/date_time.h"
#include "core/engine.h"
#include "engine/scene/component.h"
#include "quest/quest_chara_select_canvas_controller.h"

namespace engine {
class Label;
}

namespace Zeph::Quest {

/// Shows how long the quests of a weekday, or those for training, are still open. Hidden for other quests.
class RemainTime : public Component {
 public:
  Ref<Label> txtRemain;

  void SetType(CharaSelect::CharaSelectType type);
  /// The period was over at the last full minute.
  bool IsOutOfTimeSpan() const { return isOutOfTimeSpan; }

  /// The last second of the day; a Saturday's quests stay for Sunday, too.
  static DateTime GetEndTime(CharaSelect::CharaSelectType type, DateTime now);
  static std::string GetText(TimeSpan left);

  void Wire(Wires& w) override;

 private:
  Routine CountDown(DateTime finishTime);

  bool isOutOfTimeSpan = false;
};

}  // namespace Zeph::Quest
