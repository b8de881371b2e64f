#pragma once

#include <vector>

#include "core/engine.h"
#include "engine/base/signal.h"
#include "engine/scene/component.h"

namespace engine {
class Toggle;
}

namespace Zeph {

class CustomSlider;

namespace Option {

/// A row of toggles of which one is chosen. The chosen one can't be tapped again.
class OnOffSwitch : public Component {
 public:
  std::vector<Ref<Toggle>> toggles;
  /// Tells what the player picks, but not what the page sets.
  Signal<int> picked;

  void SetDefaultParam(int index);
  void SetDefaultParam(bool first) { SetDefaultParam(first ? 0 : 1); }
  bool GetToggleIsOn() const { return toggleOnIndex < 1; }
  int GetTogglesIsOnNum() const { return toggleOnIndex; }

 protected:
  void Awake() override;

 private:
  void SetNextIsOnIndex(int index);

  int toggleOnIndex = 0;
};

/// The player's volumes and speeds. Each change is heard and stored at once.
class OptionParameterSetting : public Component {
 public:
  static constexpr int MESSAGE_CATEGORY_ID = 2001;

  Ref<CustomSlider> sliBgm;
  Ref<CustomSlider> sliSe;
  Ref<CustomSlider> sliVoice;
  Ref<OnOffSwitch> textSpeed;
  Ref<OnOffSwitch> autoPlaySpeed;

  void SetBGMVolume(float volume);
  void SetSEVolume(float volume);
  void SetVoiceVolume(float volume);

  void Wire(Wires& w) override;

 protected:
  void Start() override;
  void OnDestroy() override;

 private:
  void PlaySampleVoice() const;
};

}  // namespace Option
}  // namespace Zeph
