#pragma once

#include <memory>
#include <set>
#include <vector>

#include "core/engine.h"
#include "engine/scene/component.h"
#include "scenario/reading.h"

namespace engine {
class Texture;
}

namespace Zeph::Novel {

class NovelApp;

/// Unpacked, a picture takes ten times its room. So of a story's places and people only those are that the reader
/// sees, or will see on the next page.
class Foresight : public Component, public Performer {
 public:
  void Initialize(NovelApp& novelApp) override { app = &novelApp; }
  void Perform(const Delivery& tag) override;

 private:
  using Textures = std::set<std::shared_ptr<Texture>>;
  /// By any of these tags, or already.
  Textures SeenBy(const std::vector<const Tag*>& tags) const;

  Ref<NovelApp> app;
  Textures unpacked, needed;
};

}  // namespace Zeph::Novel
