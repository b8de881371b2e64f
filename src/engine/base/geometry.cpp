#include "engine/base/geometry.h"

#include <numbers>

namespace engine {
namespace {

constexpr float degree = std::numbers::pi_v<float> / 180;

Vec3 Column(const float (&m)[3][3], int i) { return {m[0][i], m[1][i], m[2][i]}; }
float Length(Vec3 v) { return std::sqrt(v.x * v.x + v.y * v.y + v.z * v.z); }

float Determinant(const float (&m)[3][3]) {
  return m[0][0] * (m[1][1] * m[2][2] - m[1][2] * m[2][1]) - m[0][1] * (m[1][0] * m[2][2] - m[1][2] * m[2][0]) +
         m[0][2] * (m[1][0] * m[2][1] - m[1][1] * m[2][0]);
}

}  // namespace

Affine Affine::Make(Vec3 place, Vec3 degrees, Vec3 scale) {
  Affine made;
  made.place = place;
  if (degrees == Vec3{}) {
    made.m[0][0] = scale.x;
    made.m[1][1] = scale.y;
    made.m[2][2] = scale.z;
    return made;
  }
  const float sx = std::sin(degrees.x * degree), cx = std::cos(degrees.x * degree);
  const float sy = std::sin(degrees.y * degree), cy = std::cos(degrees.y * degree);
  const float sz = std::sin(degrees.z * degree), cz = std::cos(degrees.z * degree);
  const float turn[3][3] = {{cy * cz + sy * sx * sz, -cy * sz + sy * sx * cz, sy * cx},
                            {cx * sz, cx * cz, -sx},
                            {-sy * cz + cy * sx * sz, sy * sz + cy * sx * cz, cy * cx}};
  const float factor[3] = {scale.x, scale.y, scale.z};
  for (int row = 0; row < 3; ++row) {
    for (int column = 0; column < 3; ++column) made.m[row][column] = turn[row][column] * factor[column];
  }
  return made;
}

Affine operator*(const Affine& outer, const Affine& inner) {
  Affine made;
  for (int row = 0; row < 3; ++row) {
    for (int column = 0; column < 3; ++column) {
      made.m[row][column] = outer.m[row][0] * inner.m[0][column] + outer.m[row][1] * inner.m[1][column] +
                            outer.m[row][2] * inner.m[2][column];
    }
  }
  made.place = outer.Apply(inner.place);
  return made;
}

Affine Affine::Inverse() const {
  const float size = Determinant(m);
  if (std::abs(size) < 1e-12f) return {};
  Affine made;
  for (int row = 0; row < 3; ++row) {
    for (int column = 0; column < 3; ++column) {
      const int a = (column + 1) % 3, b = (column + 2) % 3, c = (row + 1) % 3, d = (row + 2) % 3;
      made.m[row][column] = (m[a][c] * m[b][d] - m[a][d] * m[b][c]) / size;
    }
  }
  made.place = {};
  made.place = made.Apply(place) * -1;
  return made;
}

void Affine::Split(Vec3& outPlace, Vec3& outDegrees, Vec3& outScale) const {
  outPlace = place;
  outScale = {Length(Column(m, 0)), Length(Column(m, 1)), Length(Column(m, 2))};
  if (Determinant(m) < 0) outScale.x = -outScale.x;
  const auto turn = [&](int row, int column) {
    const float scale = column == 0 ? outScale.x : column == 1 ? outScale.y : outScale.z;
    return std::abs(scale) < 1e-9f ? (row == column ? 1.f : 0.f) : m[row][column] / scale;
  };
  const float sine = std::clamp(-turn(1, 2), -1.f, 1.f);
  outDegrees.x = std::asin(sine) / degree;
  if (std::abs(sine) < 0.99999f) {
    outDegrees.y = std::atan2(turn(0, 2), turn(2, 2)) / degree;
    outDegrees.z = std::atan2(turn(1, 0), turn(1, 1)) / degree;
  } else {  // looking straight along y: one of the two turns is free
    outDegrees.y = 0;
    outDegrees.z = std::atan2(-turn(0, 1), turn(0, 0)) / degree;
  }
}

}  // namespace engine
