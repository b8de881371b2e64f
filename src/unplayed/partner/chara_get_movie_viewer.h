#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"

namespace Zeph::CharaGet {

/// Hears the taps for the film in which a partner arrives: one counts when the film waits for it.
class CharaGetMovieViewer : public Component {
 public:
  bool IsTap() const { return isTap; }
  void EnableScreenTap() { isWaitTap = true; }
  void OnScreenButton();

 private:
  bool isTap = false;
  bool isWaitTap = false;
};

}  // namespace Zeph::CharaGet
