/*
 * Builds affine transforms from position, angles and scale, and inverts them. Inverse handles
 * transforms with volume itself and passes the others to InverseOfFlat, which puts a substitute z
 * axis in place and calls Inverse again.
 */
#include "core/geometry.h"

namespace {

constexpr Vec3 Cross(Vec3 a, Vec3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }
constexpr float Dot(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }

}  // namespace

Affine Affine::Of(Vec3 position, Vec3 degrees, Vec3 scale) {
  if (degrees == Vec3{}) return {{scale.x, 0, 0}, {0, scale.y, 0}, {0, 0, scale.z}, position};
  constexpr float radian = std::numbers::pi_v<float> / 180;
  const float sx = std::sin(degrees.x * radian), cx = std::cos(degrees.x * radian);
  const float sy = std::sin(degrees.y * radian), cy = std::cos(degrees.y * radian);
  const float sz = std::sin(degrees.z * radian), cz = std::cos(degrees.z * radian);
  return {Vec3{cy * cz + sy * sx * sz, cx * sz, -sy * cz + cy * sx * sz} * scale.x,
          Vec3{-cy * sz + sy * sx * cz, cx * cz, sy * sz + cy * sx * cz} * scale.y,
          Vec3{sy * cx, -sx, cy * cx} * scale.z, position};
}

Affine Affine::Inverse() const {
  // These cross products, divided by the volume, are the rows of the inverse; the result stores
  // axes, hence the transposed order below.
  const Vec3 yz = Cross(yAxis, zAxis), zx = Cross(zAxis, xAxis), xy = Cross(xAxis, yAxis);
  const float volume = Dot(xAxis, yz);
  if (volume == 0) return InverseOfFlat();
  const float f = 1 / volume;
  Affine result{Vec3{yz.x, zx.x, xy.x} * f, Vec3{yz.y, zx.y, xy.y} * f, Vec3{yz.z, zx.z, xy.z} * f, {}};
  // Undoes the move after the turn: p = R(q - o) = Rq - Ro.
  result.origin = result.Turn(origin) * -1;
  return result;
}

// Flat objects often have a z scale of 0, which has no inverse. This inverts x and y alone.
Affine Affine::InverseOfFlat() const {
  const Vec3 normal = Cross(xAxis, yAxis);
  if (normal == Vec3{}) return {{}, {}, {}, {}};
  // The normal stands in for the lost z axis. With scales 2, 4, 0 it is (0, 0, 8), and x and y
  // invert to 0.5 and 0.25.
  Affine result = Affine{xAxis, yAxis, normal, origin}.Inverse();
  result.xAxis.z = result.yAxis.z = result.zAxis.z = result.origin.z = 0;
  return result;
}
