#pragma once

#include <array>
#include <string_view>
#include <vector>

#include "core/engine.h"
#include "engine/base/routine.h"
#include "engine/base/signal.h"
#include "engine/scene/component.h"

namespace engine {
class Animator;
}

namespace Zeph {

class RightTopUIOptionData;

/// Lets the parts of a home with news, presents and events appear, group by group. Only developers see it: the
/// game's own home has fewer parts.
class HomeUIStateMachine : public Component {
 public:
  enum class UI_TRIGGER { MAIN_UI, MESSAGE_UI, STILL_UI, LEFT_TOP_UI, RIGHT_TOP_UI };
  enum class RIGHT_TOP_GROUP { NEWS, PRESENT, TICKETTRADE, EVENT, BEGINNER };

  /// By UI_TRIGGER.
  std::array<Ref<Animator>, 5> parts;
  /// The groups at the top right, by RIGHT_TOP_GROUP.
  std::vector<Ref<Animator>> groups;
  Ref<RightTopUIOptionData> rightTopUIOption;

  /// For the first time in a visit: the parts appear one after the other.
  void StartAnimation();
  /// For each return to the page: all parts appear at once.
  void StartNeutralAnimation();
  void SetUITrigger(UI_TRIGGER trigger);
  void SetRightTopUITrigger(RIGHT_TOP_GROUP group);
  /// A group that has something to show ends its animation in a way that tells so, until it has nothing any more.
  void SetRightTopUINeutralTrigger(RIGHT_TOP_GROUP group, bool isPermit);
  /// The opening is over.
  Signal<> Init;

  void Wire(Wires& w) override;
  bool OnEvent(std::string_view event) override;

 private:
  Routine EnterRightTop();
  void RightTopUiAnimFinish();

  Routine entering;
};

}  // namespace Zeph
