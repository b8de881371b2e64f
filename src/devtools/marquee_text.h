#pragma once

#include <string>

#include "core/engine.h"
#include "engine/base/geometry.h"
#include "engine/scene/component.h"

namespace engine {
class Label;
}

namespace Zeph {

/// Lets a long text pass by in the window that its parent is. It lies on a label.
class MarqueeText : public Component {
 public:
  /// A text with more characters passes by.
  static constexpr int MARQUEECOUNT = 12;
  /// Points a second.
  static constexpr float MARQUEESPEED = 15;

  void SetText(const std::string& text);
  /// How far it moves before it begins anew; 0 for a text that has room.
  float MoveRange() const { return moveRange; }

 protected:
  void Awake() override;
  void Update() override;

 private:
  Ref<Label> label;
  Vec3 StartPos;
  float moveRange = 0;
};

}  // namespace Zeph
