#pragma once

#include <string>
#include <vector>

#include "core/engine.h"
#include "engine/scene/component.h"
#include "engine/scene/tween.h"
#include "scenario/reading.h"

namespace engine {
class Image;
}

namespace Zeph {
class Fade;
}

namespace Zeph::Novel {

/// What covers the picture: screens that close before or behind it, a tint, the worn edges of a memory, and the
/// white of a flash or a whirl, whose other half is the camera's.
class StoryCovers : public Component, public Performer {
 public:
  Ref<Image> overlay;
  Ref<Node> kaiso;

  void Wire(Wires& w) override;
  void Perform(const Delivery& tag) override;
  void Finish() override;
  /// A screen behind which nothing can be seen, or none.
  Fade* Closed() const;

 private:
  struct Look {
    std::string color, pos, type;
  };
  struct Screen {
    Ref<Fade> fade;
    bool isLeaving;
  };

  void ShowScreen(const Delivery& tag);
  void HideScreen(const Delivery& tag);
  void Tint(const Delivery& tag);
  void Remember(const Tag& tag);
  void Suck(const Delivery& tag);
  void Flash(const Delivery& tag);

  Screen* Find(std::string_view name);
  void Cover(const std::string& name, const Look& look, float seconds);
  void Uncover(std::string_view name, const std::string& type, float seconds);

  std::vector<Screen> screens;
  Color tint = Clear;  // of the overlay, when it has come to rest
  Tween whitening;
};

}  // namespace Zeph::Novel
