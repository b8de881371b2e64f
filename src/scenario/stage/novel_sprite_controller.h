#pragma once

#include <string>

#include "core/engine.h"
#include "engine/scene/component.h"
#include "scenario/reading.h"

namespace engine {
class Image;
}

namespace Zeph::Novel {

class NovelApp;
class Standee;

/// Brings places and people onto the stage. After that each of them performs its tags itself.
class NovelSpriteController : public Component, public Performer {
 public:
  /// The colour behind all places.
  Ref<Image> baseColor;

  void Wire(Wires& w) override;
  void Initialize(NovelApp& novelApp) override { app = &novelApp; }
  void Perform(const Delivery& tag) override;

 private:
  template <class T>
  void Bring(const Delivery& tag, const std::string& name);

  Ref<NovelApp> app;
};

}  // namespace Zeph::Novel
