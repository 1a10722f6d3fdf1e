// View space: a view reaches from -1 to 1 on both axes, whatever its target's size.
#pragma once

#include "engine/draw/visual.h"

constexpr Rect wholeView{-1, -1, 2, 2};

inline float ShareOf(Rect area) { return area.width * area.height / 4; }  // the share of the view that the area covers

inline Rect Common(Rect a, Rect b) {
  const Vec2 low{std::max(a.x, b.x), std::max(a.y, b.y)};
  return {low.x, low.y, std::max(0.f, std::min(a.Max().x, b.Max().x) - low.x),
          std::max(0.f, std::min(a.Max().y, b.Max().y) - low.y)};
}

inline Rect Around(Rect a, Rect b) {
  const Vec2 low{std::min(a.x, b.x), std::min(a.y, b.y)};
  return {low.x, low.y, std::max(a.Max().x, b.Max().x) - low.x, std::max(a.Max().y, b.Max().y) - low.y};
}

inline bool Covers(Rect a, Rect b) {
  return a.x <= b.x && a.y <= b.y && a.Max().x >= b.Max().x && a.Max().y >= b.Max().y;
}

// Returns the quad's bounds inside the view.
inline Rect BoundsOf(const Quad& quad, const Affine& view) {
  const auto at = [&](const Vertex& corner) { return (view * Vec3(corner.position)).Flat(); };
  const auto [left, right] = std::minmax({at(quad[0]).x, at(quad[1]).x, at(quad[2]).x, at(quad[3]).x});
  const auto [bottom, top] = std::minmax({at(quad[0]).y, at(quad[1]).y, at(quad[2]).y, at(quad[3]).y});
  return Common(wholeView, {left, bottom, right - left, top - bottom});
}

inline float ShareOf(const Quad& quad, const Affine& view) {
  const Vec2 a = (view.Turn(Vec3(quad[2].position - quad[0].position))).Flat();
  const Vec2 b = (view.Turn(Vec3(quad[1].position - quad[3].position))).Flat();
  return std::abs(a.x * b.y - a.y * b.x) / 8;
}

// Returns the transform from the square between (0, 0) and (1, 1) to the quad's place in the world.
inline Affine PlaceOf(const Quad& quad) {
  const Vec2 origin = quad[0].position;
  return {Vec3(quad[3].position - origin), Vec3(quad[1].position - origin), {0, 0, 1}, Vec3(origin)};
}
inline Affine PlaceOf(const Visual& visual) {
  return visual.object.ToWorld() * Affine::Onto(visual.object.LocalRect());
}

// Returns the rectangle to which `place` maps the square between (0, 0) and (1, 1); empty if it is turned or mirrored.
inline Rect Upright(const Affine& place) {
  const Vec2 from = place.origin.Flat(), size{place.xAxis.x, place.yAxis.y};
  const bool isUpright = place.xAxis.y == 0 && place.yAxis.x == 0 && size.x > 0 && size.y > 0;
  return isUpright ? Rect{from.x, from.y, size.x, size.y} : Rect{};
}
