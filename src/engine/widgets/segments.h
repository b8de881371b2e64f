#pragma once

#include "engine/scene/tween.h"
#include "engine/widgets/toggle.h"

namespace engine {

/// Two to four choices side by side in a track. A thumb slides below the chosen one.
///
///   <segments style="paper" at="top 0 540" size="512 76">
///     <toggle text="ゆっくり"/> <toggle text="ふつう" on="true"/>
///   </segments>
class Segments : public ToggleGroup {
 public:
  void SetStyle(const std::string& name);

 protected:
  void Awake() override;
  void ShowChosen(Toggle& toggle) override;

 private:
  float IndexOf(const Toggle& toggle) const;
  void MoveThumb(float choice);

  std::string toggleStyle;
  Ref<Node> thumb;
  float shown = -1;  // the choice below which the thumb lies; on its way between two
  Tween slide;
};

}  // namespace engine
