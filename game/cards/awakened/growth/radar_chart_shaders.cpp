// The shaders of the radar chart and its dashed lines. Their _MaskRect is the visible area in world space: left,
// bottom, right and top.
#include "engine/draw/shader.h"

// With all its corners at `middle`, a pentagon has no area and Pentagon returns 0, so nothing is
// drawn until the corners have been set. `everywhere` reaches a million units from the origin in
// each direction, so Within cuts nothing off near it unless a smaller mask is given.
static constexpr Vec4 middle{0.5f, 0.5f}, everywhere{-1e6f, -1e6f, 1e6f, 1e6f};

// Pentagon repeats the first corner as the sixth to close the shape. For each side it keeps the
// shortest distance to the point, flips isInside if a ray to the right crosses the side, and adds
// to twice the signed area. Dividing by dFdx turns the distance into pixels: an edge gives 0.5,
// half a pixel inside gives 1 and half a pixel outside 0. The area test hides a collapsed
// pentagon, which would otherwise leave a faint dot, and 1e-9 prevents a division by zero where
// two corners coincide.
static constexpr std::string_view shaderFunctions = R"(
// 1 inside left, bottom, right, top.
float Within(vec2 point, vec4 sides) {
  vec2 inside = step(sides.xy, point) * step(point, sides.zw);
  return inside.x * inside.y;
}

// How much of the pixel at `point` a pentagon covers.
float Pentagon(vec2 point, vec4 a, vec4 b, vec4 c, vec4 d, vec4 e) {
  vec2 corners[6] = vec2[](a.xy, b.xy, c.xy, d.xy, e.xy, a.xy);
  float nearest = 9.0, area = 0.0;
  bool isInside = false;
  for (int i = 0; i < 5; ++i) {
    vec2 side = corners[i + 1] - corners[i], to = point - corners[i];
    float across = side.x * to.y - side.y * to.x;
    nearest = min(nearest, length(to - side * clamp(dot(to, side) / max(dot(side, side), 1e-9), 0.0, 1.0)));
    if ((to.y >= 0.0) != (to.y >= side.y) && (across > 0.0) == (side.y > 0.0)) isInside = !isInside;
    area += across;
  }
  return step(1e-6, abs(area)) * clamp(0.5 + (isInside ? nearest : -nearest) / length(dFdx(point)), 0.0, 1.0);
})";

// Two pentagons, whose corners are given from 0 to 1 within the rectangle; "plus" lies behind.
static const Shader radarChart({.name = "radar_chart",
                                .values = {{"_1", middle},
                                           {"_2", middle},
                                           {"_3", middle},
                                           {"_4", middle},
                                           {"_5", middle},
                                           {"plus_1", middle},
                                           {"plus_2", middle},
                                           {"plus_3", middle},
                                           {"plus_4", middle},
                                           {"plus_5", middle},
                                           {"_BaseColor", Colour{0.22f, 0.72f, 1, 0.75f}},
                                           {"_PlusColor", Colour{1, 0.35f, 0.55f, 0.75f}},
                                           {"_MaskRect", everywhere}},
                                .code = R"(
      vec4 plus = vec4(_PlusColor.rgb, 1.0) * _PlusColor.a * Pentagon(at, plus_1, plus_2, plus_3, plus_4, plus_5);
      colour = mix(plus, vec4(_BaseColor.rgb, 1.0) * _BaseColor.a, Pentagon(at, _1, _2, _3, _4, _5));
      colour *= tint * Within(world, _MaskRect);)",
                                .functions = shaderFunctions,
                                .usesPlace = true});

// For a LineRenderer. _Kugiri: the share of the line's length that two dashes and their gaps take.
static const Shader dashedLine({.name = "dashed_line",
                                .values = {{"_Kugiri", 0.4f}, {"_MaskRect", everywhere}},
                                .code = R"(
      float dashes = uv.x * 2.0 / _Kugiri;
      colour *= clamp(0.5 + (0.3 - abs(fract(dashes) - 0.5)) / fwidth(dashes), 0.0, 1.0) * Within(world, _MaskRect);)",
                                .functions = shaderFunctions,
                                .usesPlace = true});
