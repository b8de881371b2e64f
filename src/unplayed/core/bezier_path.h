#pragma once

#include "engine/base/geometry.h"

namespace Zeph {

/// A cubic curve from p0 to p3. p1 and p2 are the handles, as seen from their own end.
struct BezierPath {
  engine::Vec3 p0, p1, p2, p3;

  /// From 0 at the start to 1 at the end.
  engine::Vec3 GetPointAtTime(float t) const {
    const float u = 1 - t;
    return p0 * (u * u * u) + (p0 + p1) * (3 * u * u * t) + (p3 + p2) * (3 * u * t * t) + p3 * (t * t * t);
  }
};

}  // namespace Zeph
