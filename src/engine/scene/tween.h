#pragma once

#include <functional>
#include <memory>
#include <span>
#include <string_view>
#include <vector>

#include "engine/base/geometry.h"
#include "engine/base/object.h"

namespace engine {

class Node;
class Graphic;
class Group;

// clang-format off
enum class Ease {
  Linear,
  InSine, OutSine, InOutSine,
  InQuad, OutQuad, InOutQuad,
  InCubic, OutCubic, InOutCubic,
  InQuart, OutQuart, InOutQuart,
  InQuint, OutQuint, InOutQuint,
  InExpo, OutExpo, InOutExpo,
  InCirc, OutCirc, InOutCirc,
  InBack, OutBack, InOutBack,
  InElastic, OutElastic, InOutElastic,
  InBounce, OutBounce, InOutBounce,
};
// clang-format on
/// The share of the way after a share of the time; both from 0 to 1, some overshoot between.
float Eased(Ease ease, float share);
/// "out-back", "linear"; an unknown name is linear.
Ease EaseNamed(std::string_view name);

/// A curve through all points, at a share of its way.
Vec3 Through(std::span<const Vec3> points, float share);

/// A value on its way. The handle configures it in the call that makes it, and can end it later.
class Tween {
 public:
  Tween& With(Ease ease);
  Tween& After(double delay);
  /// Runs once at its end, also when it is finished; not when it is cancelled.
  Tween& OnEnd(std::function<void()> end);
  /// There and back without end.
  Tween& BackAndForth();

  void Cancel() const;
  /// Brings it to its end now and runs OnEnd. A movement there and back ends where it began.
  void Finish() const;
  bool IsRunning() const;

 private:
  struct State;
  std::shared_ptr<State> state;
  friend class Tweens;
};

/// All movement in the game. Each tween ends with its owner.
class Tweens {
 public:
  Tween Value(const Object& owner, float from, float to, double seconds, std::function<void(float)> step);
  /// Moves nothing: time until OnEnd, which Finish brings like any other end.
  Tween Wait(const Object& owner, double seconds);

  // These begin where the node stands at that moment.
  Tween Move(Node& node, Vec3 to, double seconds);
  Tween MoveX(Node& node, float to, double seconds);
  Tween MoveY(Node& node, float to, double seconds);
  Tween Scale(Node& node, Vec3 to, double seconds);
  Tween Rotate(Node& node, Vec3 degrees, double seconds);
  Tween Alpha(Group& group, float to, double seconds);
  Tween Alpha(Graphic& graphic, float to, double seconds);
  /// Through the points given by a path from 0 to 1.
  Tween Along(Node& node, std::function<Vec3(float)> path, double seconds);

  void Cancel(const Object& owner);
  /// Brings all tweens of this owner to their end now, with those that their ends begin.
  void Finish(const Object& owner);
  /// The same for a node, its components and all below them.
  void FinishBelow(const Node& top);
  void Step(double seconds);

 private:
  void PlayOut(const std::function<bool(const Object&)>& isMeant);
  Tween Add(const Object& owner, double seconds, std::function<std::function<void(float)>()> begin);

  std::vector<std::shared_ptr<Tween::State>> tweens;
};

}  // namespace engine
