#pragma once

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

  /// From the start, also when this state is playing. An unknown state changes nothing and is logged.
  void Play(std::string_view state);
  const std::string& Current() const { return current; }
  bool IsPlaying() const { return clip != nullptr; }

  Signal<std::string> entered;
  Signal<std::string> finished;

 private:
  void Step(double seconds);
  void Show(float at);
  void Call(const std::string& event);

  std::string current;
  std::shared_ptr<const Clip> clip;
  float time = 0;
  size_t nextEvent = 0;
  int playCount = 0;
  bool isStepped = false;
  std::map<std::string, Vec3> restOffsets;  // where nodes stood before the first "offset" track moved them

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
