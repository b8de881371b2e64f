#pragma once

#include <deque>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/signal.h"
#include "engine/scene/component.h"
#include "engine/scene/tween.h"

namespace engine {

/// A small animation as data: tracks of keys, and events that call a component's method by name.
struct Clip {
  struct Key {
    float at = 0;
    Vec3 value;                // x alone for single numbers
    Ease ease = Ease::Linear;  // how it comes here from the key before
  };
  enum class Value { Position, Offset, Scale, Rotation, Alpha, Active };
  struct Track {
    std::string node;  // path below the animator's node; empty: itself
    Value value = Value::Alpha;
    std::vector<Key> keys;
  };
  struct Event {
    float at = 0;
    std::string call;
  };
  std::string name;
  float seconds = 0;
  bool isLoop = false;
  std::vector<Track> tracks;
  std::vector<Event> events;  // in order of time
};

/// Plays one named state of a node at a time. It also comes to its end on an inactive node.
class Animator : public Component {
 public:
  std::map<std::string, std::shared_ptr<const Clip>, std::less<>> states;
  /// 2 is twice as fast.
  float pace = 1;
  /// The seconds in which a new clip blends in. Figures take 0.08; what has to be exact from its first frame on
  /// takes 0.
  float blend = 0;
  /// Pictures a second, for what moves so little that it needs fewer than the game has; 0: all. Animators with the
  /// same number change in the same frames.
  float fps = 0;

  /// From the start, or from a moment of it, also when this state is playing. Nothing waits behind it any more. An
  /// unknown state changes nothing and is logged.
  void Play(std::string_view state, float from = 0);
  /// Plays this state after the present clip: a loop ends with its present round. Begins at once when nothing
  /// plays.
  void Queue(std::string_view state);
  /// Brings the present clip, even a loop, to its end with all its events. What is queued begins.
  void Finish();
  const std::string& Current() const { return current; }
  bool IsPlaying() const { return clip != nullptr; }

  Signal<std::string> entered;
  Signal<std::string> finished;
  /// At the end of each round of a loop.
  Signal<std::string> looped;

 private:
  bool Knows(std::string_view state) const;
  void Begin(const std::string& state, float from);
  void Step(double seconds);
  void Advance(float seconds, bool isLast);
  void Show(float at);
  Node* Target(const Clip::Track& track) const;
  Vec3 Rest(const Clip::Track& track, const Node& target);
  Vec3 Now(const Clip::Track& track);
  void Set(const Clip::Track& track, Vec3 value);
  void Call(const std::string& event);

  std::string current;
  std::shared_ptr<const Clip> clip;
  std::deque<std::string> waiting;
  float time = 0;
  double unseen = 0;  // seconds since its last picture
  size_t nextEvent = 0;
  int playCount = 0;
  bool isStepped = false;
  /// Where nodes stood before the first "offset" track moved them, from their anchors.
  std::map<std::string, Vec3> restOffsets;
  std::vector<Vec3> pose;  // how the clip's tracks stood when it began, while that still shows
  float blended = 0;

  friend class Clips;
};

/// Steps the animators, active or not.
class Clips {
 public:
  void Add(Animator& animator) { animators.emplace_back(&animator); }
  void Step(double seconds);

 private:
  std::vector<Ref<Animator>> animators;
};

}  // namespace engine
