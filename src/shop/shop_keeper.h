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

/// The keeper behind his counter. He greets, idles, is startled by a tap, and falls asleep when he is left alone:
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
  /// Does nothing until he has finished what the last tap started.
  void OnClick();

  void Wire(Wires& w) override;

 protected:
  void Start() override;

 private:
  void Play(const std::string& clip);
  void Idle();
  void OnCompleteSkeletonAnim();

  std::string stay;  // his idle clip; empty until he idles
  bool isTargetLock = false;
  bool isSleep = false;
  double sleepsFrom = 0;  // game time at which he falls asleep; 0: right after his greeting
};

}  // namespace Shop
}  // namespace Zeph
