/*
 * Moves values over time through a list of shared states, each holding an owner, a clock and two
 * stages of function. Adding one only stores it; the first step past its delay calls begin, which
 * reads the starting value and returns the function that does the moving, and later steps feed
 * that function an eased share. Step drives the list once per call, while PlayOut pushes the
 * clocks forward until the chosen tweens have ended. Handles share the state with the list, so a
 * cancel merely clears a flag, and the entry goes at the next clean-up.
 */
#include "engine/scene/tween.h"

#include <algorithm>
#include <limits>

#include "engine/base/log.h"
#include "engine/scene/graphic.h"
#include "engine/scene/node.h"

namespace engine {

struct Tween::State {
  Ref<const Object> owner;
  double seconds = 0;
  double delay = 0;
  double time = 0;
  Ease ease = Ease::Linear;
  bool isBackAndForth = false;
  bool isRunning = true;
  /// Looks where things stand when the movement begins, and gives what moves them.
  std::function<std::function<void(float)>()> begin;
  // Empty until the delay has passed, which is how Step and End know whether begin still has to
  // run.
  std::function<void(float)> move;
  std::function<void()> onEnd;

  void Step(double frame) {
    time += frame;
    // The small tolerance lets a clock that adds up to the delay with a rounding error still count
    // as arrived.
    if (time < delay - 1e-9) return;
    if (!move) move = begin();
    double share = seconds <= 0 ? 1 : (time - delay) / seconds;
    if (isBackAndForth) {
      // Folds the share into a round trip of two lengths: 1.25 becomes 0.75 on the way back, 2.5
      // becomes 0.5 on the way out again.
      const double round = std::fmod(share, 2);
      share = round <= 1 ? round : 2 - round;
    }
    // A share a hair below 1 counts as the end, so rounding in the summed time can't cost another
    // frame. End passes 1 past the easing, so the value lands exactly on its target.
    if (!isBackAndForth && share >= 1 - 1e-6) return End();
    move(Eased(ease, static_cast<float>(share)));
  }

  /// Without end there is none but the place where it began.
  void End() {
    isRunning = false;  // whoever finishes it from inside does it once
    // A tween finished during its delay hasn't looked at its start yet, and move would be empty
    // here.
    if (!move) move = begin();
    move(isBackAndForth ? 0 : 1);
    if (onEnd) onEnd();
  }

  /// Seconds to its end.
  double Left() const { return std::max(0.0, delay + seconds - time); }
  bool IsOn() const { return isRunning && owner; }

  /// What it does belongs to its owner: a failure ends this tween alone.
  template <class Act>
  void Try(Act act) {
    if (!Attempt(*owner, "tween", act)) isRunning = false;
  }
};

namespace {

// Bounds the rounds in PlayOut, since an OnEnd that always begins another tween would otherwise
// keep it looping.
constexpr int longestChain = 1000;

void DropEnded(auto& tweens) {
  std::erase_if(tweens, [](const auto& tween) { return !tween->IsOn(); });
}

// Climbs from the object's node to the root. The top itself counts as within; an owner that is
// neither component nor node never does.
bool IsWithin(const Object& object, const Node& top) {
  const auto* component = dynamic_cast<const Component*>(&object);
  const Node* at = component ? component->node : dynamic_cast<const Node*>(&object);
  while (at && at != &top) at = at->Parent();
  return at != nullptr;
}

}  // namespace

Tween& Tween::With(Ease ease) {
  state->ease = ease;
  return *this;
}
Tween& Tween::After(double delay) {
  state->delay = delay;
  return *this;
}
Tween& Tween::OnEnd(std::function<void()> end) {
  state->onEnd = std::move(end);
  return *this;
}
Tween& Tween::BackAndForth() {
  state->isBackAndForth = true;
  return *this;
}
void Tween::Cancel() const {
  if (state) state->isRunning = false;
}
void Tween::Finish() const {
  if (IsRunning()) state->Try([&] { state->End(); });
}
bool Tween::IsRunning() const { return state && state->IsOn(); }

Tween Tweens::Add(const Object& owner, double seconds, std::function<std::function<void(float)>()> begin) {
  Tween made;
  made.state = std::make_shared<Tween::State>();
  made.state->owner = &owner;
  made.state->seconds = seconds;
  made.state->begin = std::move(begin);
  tweens.push_back(made.state);
  return made;
}

Tween Tweens::Value(const Object& owner, float from, float to, double seconds, std::function<void(float)> step) {
  return Add(owner, seconds,
             [=, step = std::move(step)] { return [=](float share) { step(Lerp(from, to, share)); }; });
}

Tween Tweens::Wait(const Object& owner, double seconds) {
  return Add(owner, seconds, [] { return [](float) {}; });
}

/// Whatever moves keeps to its anchors: a window may change its size on the way.
Tween Tweens::Move(Node& node, Vec3 to, double seconds) {
  // The target becomes an offset from the anchor point at the time of the call, but the start is
  // read only when the movement begins. Each step adds the current anchor point again.
  return Add(node, seconds, [&node, to = to - node.AnchorPoint()] {
    return [&node, to, from = node.Position() - node.AnchorPoint()](float share) {
      node.SetPosition(node.AnchorPoint() + Lerp(from, to, share));
    };
  });
}

Tween Tweens::MoveX(Node& node, float to, double seconds) {
  return Add(node, seconds, [&node, to = to - node.AnchorPoint().x] {
    return [&node, to, from = node.AnchoredPosition().x](float share) {
      // The other coordinate is read afresh at each step, so a MoveX and a MoveY can run on one
      // node together.
      node.SetAnchoredPosition({Lerp(from, to, share), node.AnchoredPosition().y});
    };
  });
}

Tween Tweens::MoveY(Node& node, float to, double seconds) {
  return Add(node, seconds, [&node, to = to - node.AnchorPoint().y] {
    return [&node, to, from = node.AnchoredPosition().y](float share) {
      node.SetAnchoredPosition({node.AnchoredPosition().x, Lerp(from, to, share)});
    };
  });
}

Tween Tweens::Scale(Node& node, Vec3 to, double seconds) {
  return Add(node, seconds, [&node, to] {
    return [&node, to, from = node.Scale()](float share) { node.SetScale(Lerp(from, to, share)); };
  });
}

Tween Tweens::Rotate(Node& node, Vec3 degrees, double seconds) {
  return Add(node, seconds, [&node, degrees] {
    return [&node, degrees, from = node.Rotation()](float share) { node.SetRotation(Lerp(from, degrees, share)); };
  });
}

Tween Tweens::Alpha(Group& group, float to, double seconds) {
  return Add(group, seconds, [&group, to] {
    return [&group, to, from = group.Alpha()](float share) { group.SetAlpha(Lerp(from, to, share)); };
  });
}

Tween Tweens::Alpha(Graphic& graphic, float to, double seconds) {
  return Add(graphic, seconds, [&graphic, to] {
    return [&graphic, to, from = graphic.GetColor().a](float share) {
      // Takes the current colour each time and replaces just its alpha, so a tint changed on the
      // way survives.
      graphic.SetColor(graphic.GetColor().WithAlpha(Lerp(from, to, share)));
    };
  });
}

// A Catmull-Rom curve; it needs at least one point. With three points, a share of 0.75 gives at =
// 1.5, so from = 1 and t = 0.5, halfway between the second and third. The missing neighbour beyond
// either end is replaced by the end point itself. At share 1, from stays at last - 1 and t is 1,
// which yields the last point.
Vec3 Through(std::span<const Vec3> points, float share) {
  const int last = static_cast<int>(points.size()) - 1;
  const float at = std::clamp(share, 0.f, 1.f) * static_cast<float>(last);
  const int from = std::max(0, std::min(static_cast<int>(at), last - 1));
  const auto point = [&](int i) { return points[static_cast<size_t>(std::clamp(i, 0, last))]; };
  const Vec3 a = point(from - 1), b = point(from), c = point(from + 1), d = point(from + 2);
  const float t = at - static_cast<float>(from);
  return (b * 2 + (c - a) * t + (a * 2 - b * 5 + c * 4 - d) * (t * t) + (b * 3 - a - c * 3 + d) * (t * t * t)) *
         0.5f;
}

Tween Tweens::Along(Node& node, std::function<Vec3(float)> path, double seconds) {
  return Add(node, seconds, [&node, path = std::move(path)] {
    return [&node, path](float share) { node.SetPosition(path(share)); };
  });
}

void Tweens::Cancel(const Object& owner) {
  for (const auto& tween : tweens) {
    if (tween->owner == &owner) tween->isRunning = false;
  }
}

void Tweens::Finish(const Object& owner) {
  PlayOut([&](const Object& other) { return &other == &owner; });
}

void Tweens::FinishBelow(const Node& top) {
  PlayOut([&](const Object& owner) { return IsWithin(owner, top); });
}

/// In the order in which they would have ended, so that the last word on a value is the same; with all that their
/// ends begin. Only what goes on for ever is cut off.
void Tweens::PlayOut(const std::function<bool(const Object&)>& isMeant) {
  const auto chosen = [&] {
    std::vector<std::shared_ptr<Tween::State>> running;
    for (const auto& tween : tweens) {
      if (tween->IsOn() && isMeant(*tween->owner)) running.push_back(tween);
    }
    return running;
  };
  // Each round advances all chosen tweens by the shortest time left among those that end. With 0.2
  // and 0.5 seconds left, the first round steps both by 0.2; if that end begins one of 0.1, the
  // next round steps by 0.1, then the last by 0.2. Choosing anew each round is what picks up the
  // newcomers.
  for (int end = 0; end < longestChain; ++end) {
    double next = std::numeric_limits<double>::infinity();
    const auto running = chosen();
    for (const auto& tween : running) {
      if (!tween->isBackAndForth) next = std::min(next, tween->Left());
    }
    if (next == std::numeric_limits<double>::infinity()) break;
    for (const auto& tween : running) {
      // An end earlier in the same round may have cancelled this one.
      if (tween->IsOn()) tween->Try([&] { tween->Step(next); });
    }
  }
  for (const auto& tween : chosen()) tween->Try([&] { tween->End(); });
  DropEnded(tweens);  // a skip plays out thousands within one frame
}

void Tweens::Step(double seconds) {
  // Walking a copy keeps the loop valid when a callback adds to the list; what is added gets its
  // first step in the next call.
  for (const auto& tween : std::vector(tweens)) {  // what one does may end others, and begin some
    if (tween->IsOn()) tween->Try([&] { tween->Step(seconds); });
  }
  DropEnded(tweens);
}

}  // namespace engine
