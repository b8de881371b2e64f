#pragma once

#include <string>
#include <vector>

#include "core/engine.h"
#include "engine/base/routine.h"
#include "engine/scene/component.h"

namespace Zeph {

/// Changes the scene with an animation: when the animator beside it enters a state that is named like one of the
/// scenes here, that scene replaces all others, and the animated node goes along.
class TransitionController : public Component {
 public:
  std::vector<std::string> scenes;

  void Wire(Wires& w) override;

 protected:
  void Awake() override;

 private:
  void OnStateEnter(const std::string& state);
  Routine Change(std::string sceneName);
};

/// Marks a button that starts such a change.
class TransitionButton : public Component {};

}  // namespace Zeph
