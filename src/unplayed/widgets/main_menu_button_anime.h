#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"

namespace Zeph {

/// Tells a page that its menu has finished appearing.
class MainMenuButtonAnime : public Component {
 public:
  Action animEndCB;

  void AnimeEnd() { Run(animEndCB); }
  bool OnEvent(std::string_view event) override;
};

}  // namespace Zeph
