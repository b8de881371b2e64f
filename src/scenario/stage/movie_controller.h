#pragma once

#include <string>

#include "core/engine.h"
#include "engine/scene/component.h"
#include "scenario/reading.h"

namespace engine {
class MoviePlayer;
}

namespace Zeph {
class MovieViewer;
}

namespace Zeph::Novel {

/// Films that a story waits for. Each tag that loads one gives it a view of its own.
class MovieController : public Component, public Performer {
 public:
  void Perform(const Delivery& tag) override;
  void Finish() override;

 private:
  void Load(const Tag& tag);
  void Show(const Delivery& tag);
  /// The view that the tag names, or all of them.
  std::vector<MovieViewer*> Viewers(const Tag& tag) const;
};

/// One film that goes round over the scene, while the story goes on below.
class MovieEffect : public Component, public Performer {
 public:
  Ref<MoviePlayer> movieEffectUI;

  void Wire(Wires& w) override;
  void Perform(const Delivery& tag) override;

 private:
  void LoadMovie(const Tag& tag);
  void MovieOn(const Tag& tag);
  void MovieOff();

  std::string prepared;  // the name of the film that is ready
};

}  // namespace Zeph::Novel
