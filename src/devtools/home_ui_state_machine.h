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

/// How a home with news, presents and events comes in, group by group. The game's own has less to show: only
/// developers see this one.
class HomeUIStateMachine : public Component {
 public:
  enum class UI_TRIGGER { MAIN_UI, MESSAGE_UI, STILL_UI, LEFT_TOP_UI, RIGHT_TOP_UI };
  enum class RIGHT_TOP_GROUP { NEWS, PRESENT, TICKETTRADE, EVENT, BEGINNER };

  /// By UI_TRIGGER.
  std::array<Ref<Animator>, 5> parts;
  /// At the top right, by RIGHT_TOP_GROUP.
  std::vector<Ref<Animator>> groups;
  Ref<RightTopUIOptionData> rightTopUIOption;
  /// Presents that wait for the player.
  int box = 0;

  /// For the first time of a visit: one part after the other.
  void StartAnimation();
  /// Whenever he returns to it: all at once.
  void StartNeutralAnimation();
  void SetUITrigger(UI_TRIGGER trigger);
  void SetRightTopUITrigger(RIGHT_TOP_GROUP group);
  /// A group with something to show comes to rest in a way that tells so.
  void SetRightTopUINeutralTrigger(RIGHT_TOP_GROUP group, bool isPermit);
  /// The opening is over.
  Signal<> Init;

  void Wire(Wires& w) override;
  bool OnEvent(std::string_view event) override;

 private:
  Routine EnterRightTop();
  void OnRightTopFinish();

  Routine entering;
};

}  // namespace Zeph
