#pragma once

#include "core/engine.h"
#include "engine/scene/component.h"

namespace engine {
class ScrollView;
}

namespace Zeph {

/// Paper with a text on it, as long as the text and at most as the layout has it; then one scrolls.
///
///   <image sprite="panel-paper" is="ScrollPaper" fill="24 128 24 148"> <scroll name="window" fill="0 24 0 24"> ...
class ScrollPaper : public Component {
 public:
  Ref<ScrollView> window;

  /// The paper's height if it showed the whole text.
  float WholeLength() const;
  /// Fits the paper at once, after the text has changed.
  void Fit();

  void Wire(Wires& w) override;

 protected:
  void Awake() override;
  void LateUpdate() override;

 private:
  float lowest = 0;
};

}  // namespace Zeph
