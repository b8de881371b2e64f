#pragma once

#include "core/engine.h"
#include "engine/base/geometry.h"
#include "engine/scene/component.h"

namespace Zeph {

/// Turns its node around an axis, without end or up to an angle. Angles are degrees.
class RotateItemAxis : public Component {
 public:
  bool rotateFlg = true;
  float up_angle = 0;
  /// Degrees a second.
  float add_angle = 10;
  /// Stops at endAngle.
  bool endFlg = false;
  float endAngle = 0;
  Vec3 axis{0, 0, 1};

  void SetRotate(float end);
  /// Runs once, at the end angle.
  void SetCallBack(Action action) { CallBack = std::move(action); }
  void ResetAngle(float x, float y, float z);

  void Wire(Wires& w) override;

 protected:
  void Update() override;

 private:
  Action CallBack;
};

}  // namespace Zeph
