#pragma once

#include <string>

#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class Button;
}

namespace Zeph {

class SmallFigure;

namespace Shop {

/// Behind his counter he greets, passes the time, starts at a tap, and falls asleep when he is left alone:
///
///   entry --> stay1 <--> stay2 --10 s after the last tap--> sleep
///               |                                             |
///             touch                                      sleep_touch, and awake again
class ShopKeeper : public Component {
 public:
  Ref<SmallFigure> figure;
  Ref<Button> touchArea;

  /// He waits behind the counter until somebody can see him.
  void Greet();
  /// Taps are lost on him until he has done what the last one started.
  void OnClick();

  void Wire(Wires& w) override;

 protected:
  void Start() override;

 private:
  void Play(const std::string& clip);
  void Idle();
  void OnCompleteSkeletonAnim();

  std::string stay;  // how he idles; none until he does
  bool isTargetLock = false;
  bool isSleep = false;
  double sleepsFrom = 0;  // game time. Who never touches him sees him nod off after his greeting
};

}  // namespace Shop
}  // namespace Zeph
