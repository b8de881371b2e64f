#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class Label;
}

namespace Zeph {

/// For developers: how many frames the last second had.
class PerformanceView : public Component {
 public:
  Ref<Label> txt;

  void Wire(Wires& w) override;

 protected:
  void OnEnable() override;
  void Update() override;

 private:
  int frameCount = 0;
  double nexttime = 0;
};

}  // namespace Zeph
