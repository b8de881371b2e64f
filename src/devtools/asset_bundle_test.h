#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class Button;
class LayeredFigure;
}  // namespace engine

namespace Zeph {

class AssetBundle;

namespace Novel {

/// For developers: loads a figure's bundle as the game loads any, and shows who is in it until one taps him.
class AssetBundleTest : public Component {
 public:
  Ref<LayeredFigure> figure;
  Ref<Button> btnClose;

  void Wire(Wires& w) override;

 protected:
  void Start() override;

 private:
  void LoadAssetBundle();
  void SuccessedCallBack(const AssetBundle& bundle);
};

}  // namespace Novel
}  // namespace Zeph
