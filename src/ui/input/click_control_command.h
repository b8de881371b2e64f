#pragma once

#include <memory>
#include <vector>

#include "core/engine.h"
#include "engine/base/routine.h"
#include "engine/base/signal.h"

namespace Zeph {

class UIClickSnatcher;

/// A click group: an accepted tap on one of its controls locks them all for a moment, so that no second action
/// starts while the first one begins.
class ClickControlCommand : public Object {
 public:
  static constexpr double lockTime = 0.4;

  ~ClickControlCommand() override;

  /// The guard follows the group from now on. One that belongs to a group already stays there.
  void Bind(UIClickSnatcher& guard);
  /// Releases and unlocks all guards.
  void Dispose();

 private:
  struct Binding {
    Ref<UIClickSnatcher> guard;
    Subscription taps;
  };
  void Execute();
  static Routine Hold(std::shared_ptr<void> lock);
  void SetCanExecute(bool can);

  std::vector<Binding> BindDataList;
  bool canExecute = true;
};

}  // namespace Zeph
