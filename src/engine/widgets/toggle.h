#pragma once

#include <string>
#include <vector>

#include "engine/widgets/styled_control.h"

namespace engine {

class ToggleGroup;

/// Is on or off, and has a style for each: <toggle name="check" on="check-on" .../>.
class Toggle : public StyledControl, public ClickListener {
 public:
  /// After each change, whoever made it.
  Signal<bool> changed;

  bool IsOn() const { return isOn; }
  void SetOn(bool on);

  /// At most one of a group is on. A toggle below a group joins it by itself.
  void SetGroup(ToggleGroup& next);

  void OnPointerClick(const PointerEvent& event) override;

 protected:
  void Awake() override;
  const char* Kind() const override { return "toggle"; }
  std::string WornStyle() const override;

 private:
  bool isOn = false;
  Ref<ToggleGroup> group;
};

/// Toggles of which one is chosen: switching one on switches the others off. A tap never leaves them without one.
class ToggleGroup : public Component {
 public:
  /// None while all are off.
  Toggle* Chosen() const;
  /// In the order in which they joined.
  const std::vector<Ref<Toggle>>& Toggles() const { return toggles; }

 protected:
  virtual void ShowChosen(Toggle&) {}

 private:
  void Join(Toggle& toggle);
  void Choose(Toggle& toggle);

  std::vector<Ref<Toggle>> toggles;
  friend class Toggle;
};

}  // namespace engine
