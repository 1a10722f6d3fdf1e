// Points, rectangles, colours and transforms. y grows upwards, everywhere.
#pragma once

#include <array>
#include <cmath>
#include <numbers>

struct Vec2 {
  float x = 0, y = 0;
  bool operator==(const Vec2&) const = default;
  constexpr Vec2 operator+(Vec2 o) const { return {x + o.x, y + o.y}; }
  constexpr Vec2 operator-(Vec2 o) const { return {x - o.x, y - o.y}; }
  constexpr Vec2 operator-() const { return {-x, -y}; }
  constexpr Vec2 operator*(Vec2 o) const { return {x * o.x, y * o.y}; }
  constexpr Vec2 operator*(float f) const { return {x * f, y * f}; }
  constexpr Vec2 operator/(float f) const { return {x / f, y / f}; }
  Vec2& operator+=(Vec2 o) { return *this = *this + o; }
  Vec2& operator-=(Vec2 o) { return *this = *this - o; }
  float Length() const { return std::hypot(x, y); }
  constexpr float& operator[](int axis) { return axis == 0 ? x : y; }
  constexpr float operator[](int axis) const { return axis == 0 ? x : y; }
};

struct Vec3 {
  float x = 0, y = 0, z = 0;
  constexpr Vec3() = default;
  constexpr Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
  constexpr Vec3(Vec2 v, float z = 0) : x(v.x), y(v.y), z(z) {}
  bool operator==(const Vec3&) const = default;
  constexpr Vec3 operator+(Vec3 o) const { return {x + o.x, y + o.y, z + o.z}; }
  constexpr Vec3 operator-(Vec3 o) const { return {x - o.x, y - o.y, z - o.z}; }
  constexpr Vec3 operator*(Vec3 o) const { return {x * o.x, y * o.y, z * o.z}; }
  constexpr Vec3 operator*(float f) const { return {x * f, y * f, z * f}; }
  Vec3& operator+=(Vec3 o) { return *this = *this + o; }
  constexpr Vec2 Flat() const { return {x, y}; }
};

struct Vec4 {
  float x = 0, y = 0, z = 0, w = 0;
  bool operator==(const Vec4&) const = default;
  constexpr Vec4 operator+(Vec4 o) const { return {x + o.x, y + o.y, z + o.z, w + o.w}; }
  constexpr Vec4 operator-(Vec4 o) const { return {x - o.x, y - o.y, z - o.z, w - o.w}; }
  constexpr Vec4 operator*(float f) const { return {x * f, y * f, z * f, w * f}; }
};

// Distances from the sides of a rectangle, inwards.
struct Edges {
  float left = 0, bottom = 0, right = 0, top = 0;
  bool operator==(const Edges&) const = default;
};

struct Rect {
  float x = 0, y = 0, width = 0, height = 0;  // x, y: the lower left corner
  bool operator==(const Rect&) const = default;
  constexpr Vec2 Min() const { return {x, y}; }
  constexpr Vec2 Max() const { return {x + width, y + height}; }
  constexpr Vec2 Size() const { return {width, height}; }
  constexpr Vec2 Centre() const { return {x + width / 2, y + height / 2}; }
  constexpr bool Contains(Vec2 p) const { return p.x >= x && p.x < x + width && p.y >= y && p.y < y + height; }
  constexpr bool Overlaps(const Rect& o) const {
    return x < o.x + o.width && o.x < x + width && y < o.y + o.height && o.y < y + height;
  }
};

struct Colour {
  float r = 1, g = 1, b = 1, a = 1;
  bool operator==(const Colour&) const = default;
  constexpr Colour operator*(Colour o) const { return {r * o.r, g * o.g, b * o.b, a * o.a}; }
  constexpr Colour WithAlpha(float alpha) const { return {r, g, b, alpha}; }
};

template <class V>
constexpr V Mix(const V& from, const V& to, float share) {
  if constexpr (std::is_same_v<V, Colour>)
    return {Mix(from.r, to.r, share), Mix(from.g, to.g, share), Mix(from.b, to.b, share), Mix(from.a, to.a, share)};
  else
    return from + (to - from) * share;
}

// A transform of space: three axes and an origin. a * b applies b first.
struct Affine {
  Vec3 xAxis{1, 0, 0}, yAxis{0, 1, 0}, zAxis{0, 0, 1}, origin;

  // Degrees about each axis, applied in the order z, x, y.
  static Affine Of(Vec3 position, Vec3 degrees, Vec3 scale);
  // Maps the square between (0, 0) and (1, 1) onto the rectangle.
  static constexpr Affine Onto(Rect rect) { return {{rect.width, 0}, {0, rect.height}, {0, 0, 1}, {rect.x, rect.y}}; }

  // Transforms a direction: the origin has no effect.
  constexpr Vec3 Turn(Vec3 v) const { return xAxis * v.x + yAxis * v.y + zAxis * v.z; }
  constexpr Vec3 operator*(Vec3 p) const { return Turn(p) + origin; }
  constexpr Affine operator*(const Affine& o) const {
    return {Turn(o.xAxis), Turn(o.yAxis), Turn(o.zAxis), *this * o.origin};
  }
  Affine Inverse() const;  // a transform without extent has none: the result maps everything to the origin

 private:
  Affine InverseOfFlat() const;
};
