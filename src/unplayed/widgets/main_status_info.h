#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class Label;
}

namespace Zeph {

/// A small window that slides out of the header: how much is missing to the next rank.
class MainStatusInfo : public Component {
 public:
  Ref<Node> trans;
  Ref<Label> txtNum;
  float time = 0.15f;

  void Show();
  void Hide();
  void ReloadHeader();
  void SetEnable(bool isShown);

  void Wire(Wires& w) override;

 protected:
  void Start() override { SetEnable(false); }
};

}  // namespace Zeph
