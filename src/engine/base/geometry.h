#pragma once

#include <algorithm>
#include <cmath>
#include <cstdint>

namespace engine {

/// Lengths are screen units (640 across); y points up, as in the mathematics of the stories' directions.
struct Vec2 {
  float x = 0, y = 0;
  friend bool operator==(const Vec2&, const Vec2&) = default;
  friend Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
  friend Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
  friend Vec2 operator*(Vec2 a, float s) { return {a.x * s, a.y * s}; }
  friend Vec2 operator*(Vec2 a, Vec2 b) { return {a.x * b.x, a.y * b.y}; }
};

struct Vec3 {
  float x = 0, y = 0, z = 0;
  friend bool operator==(const Vec3&, const Vec3&) = default;
  friend Vec3 operator+(Vec3 a, Vec3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
  friend Vec3 operator-(Vec3 a, Vec3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
  friend Vec3 operator*(Vec3 a, float s) { return {a.x * s, a.y * s, a.z * s}; }
};

struct Vec4 {
  float x = 0, y = 0, z = 0, w = 0;
  friend bool operator==(const Vec4&, const Vec4&) = default;
};

/// Left, bottom, right, top.
struct Box {
  float left = 0, bottom = 0, right = 0, top = 0;
  friend bool operator==(const Box&, const Box&) = default;
  float Width() const { return right - left; }
  float Height() const { return top - bottom; }
  Vec2 Size() const { return {Width(), Height()}; }
  Vec2 Middle() const { return {(left + right) / 2, (bottom + top) / 2}; }
  bool Contains(Vec2 p) const { return p.x >= left && p.x <= right && p.y >= bottom && p.y <= top; }
  bool IsEmpty() const { return right <= left || top <= bottom; }
  Box Grown(float by) const { return {left - by, bottom - by, right + by, top + by}; }
  static Box Around(const Box& a, const Box& b) {
    return {std::min(a.left, b.left), std::min(a.bottom, b.bottom), std::max(a.right, b.right),
            std::max(a.top, b.top)};
  }
  static Box Common(const Box& a, const Box& b) {
    return {std::max(a.left, b.left), std::max(a.bottom, b.bottom), std::min(a.right, b.right),
            std::min(a.top, b.top)};
  }
};

/// Straight alpha, each part from 0 to 1.
struct Color {
  float r = 1, g = 1, b = 1, a = 1;
  friend bool operator==(const Color&, const Color&) = default;
  Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
  friend Color operator*(Color x, Color y) { return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a}; }
  static Color Bytes(int r, int g, int b, int a = 255) {
    return {static_cast<float>(r) / 255, static_cast<float>(g) / 255, static_cast<float>(b) / 255,
            static_cast<float>(a) / 255};
  }
};
inline constexpr Color White{1, 1, 1, 1};
inline constexpr Color Black{0, 0, 0, 1};
inline constexpr Color Clear{0, 0, 0, 0};

inline float Lerp(float from, float to, float share) { return from + (to - from) * share; }
inline Vec2 Lerp(Vec2 from, Vec2 to, float share) { return from + (to - from) * share; }
inline Vec3 Lerp(Vec3 from, Vec3 to, float share) { return from + (to - from) * share; }
inline Color Lerp(Color from, Color to, float share) {
  return {Lerp(from.r, to.r, share), Lerp(from.g, to.g, share), Lerp(from.b, to.b, share),
          Lerp(from.a, to.a, share)};
}

/// Turns, scales and moves: a 3 x 3 matrix and a place.
struct Affine {
  float m[3][3] = {{1, 0, 0}, {0, 1, 0}, {0, 0, 1}};
  Vec3 place;

  /// Degrees around z, then x, then y.
  static Affine Make(Vec3 place, Vec3 degrees, Vec3 scale);
  Vec3 Apply(Vec3 p) const {
    return {m[0][0] * p.x + m[0][1] * p.y + m[0][2] * p.z + place.x,
            m[1][0] * p.x + m[1][1] * p.y + m[1][2] * p.z + place.y,
            m[2][0] * p.x + m[2][1] * p.y + m[2][2] * p.z + place.z};
  }
  Vec2 Apply(Vec2 p) const {
    return {m[0][0] * p.x + m[0][1] * p.y + place.x, m[1][0] * p.x + m[1][1] * p.y + place.y};
  }
  /// The bounds of a rectangle after the transformation.
  Box BoundsOf(const Box& box) const {
    const Vec2 a = Apply(Vec2{box.left, box.bottom}), b = Apply(Vec2{box.right, box.bottom}),
               c = Apply(Vec2{box.right, box.top}), d = Apply(Vec2{box.left, box.top});
    return {std::min({a.x, b.x, c.x, d.x}), std::min({a.y, b.y, c.y, d.y}), std::max({a.x, b.x, c.x, d.x}),
            std::max({a.y, b.y, c.y, d.y})};
  }
  friend Affine operator*(const Affine& outer, const Affine& inner);
  /// A flattened thing (scale 0) has no inverse: it gives the identity.
  Affine Inverse() const;
  /// Seen from the front it has no area.
  bool IsFlat() const { return std::abs(m[0][0] * m[1][1] - m[0][1] * m[1][0]) < 1e-12f; }
  /// Takes it apart again; mirrored scale comes back on x.
  void Split(Vec3& outPlace, Vec3& outDegrees, Vec3& outScale) const;
};

}  // namespace engine
