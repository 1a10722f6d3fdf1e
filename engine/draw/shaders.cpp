// All shaders. A line of code sees:
//   vec4 colour        what the standard shader would show: picture times tint, multiplied by its alpha; change it
//   sampler2D _MainTex, vec2 uv, vec4 tint   what it was made of. The tint includes the material's _Color, unless the
//                      shader lists that among its own values
//   vec2 at, world     with `usesPlace`: where the pixel lies in the object's rectangle, 0 to 1, and in the world
//   the shader's own values, under their names. A texture that wasn't set is white
//   the functions of ShaderLibrary, below
#include "engine/draw/shader.h"

std::string_view ShaderLibrary() {
  return R"(
float Grey(vec4 colour) { return dot(colour.rgb, vec3(0.299, 0.587, 0.114)); }

// 0 where `order` is still ahead of `progress`, 1 well behind it. Both run from 0 to 1.
float Passed(float progress, float order, float softness) {
  return clamp((progress * (1.0 + softness) - order) / softness, 0.0, 1.0);
}

// The picture's alpha, blurred over so many of its pixels. Needs mipmaps.
float Haze(vec2 where, float reach) {
  float level = max(log2(reach * 0.6), 0.0), sum = 0.0;
  vec2 apart = reach * 0.6 / vec2(textureSize(_MainTex, 0));
  for (int i = 0; i < 6; ++i)
    sum += textureLod(_MainTex, where + apart * vec2(cos(float(i) * 1.047), sin(float(i) * 1.047)), level).a;
  return sum / 6.0;
}

// How far from the middle of a pixel to look, in each direction, so that small pictures keep smooth edges.
vec2 Skipped(vec2 pixel) {
  return pixel * max(1.0 - 2.0 / max(length(pixel * vec2(textureSize(_MainTex, 0))), 1e-6), 0.0) / 3.0;
}

// Gold, or the colours of the rainbow.
vec3 Precious(float along, float isRainbow) {
  vec3 rainbow = 0.72 + 0.28 * cos(6.283 * (along * 1.5 + vec3(0.0, 0.33, 0.67)));
  return mix(vec3(1.0, 0.8, 0.35), rainbow, isRainbow);
}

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
}

static constexpr Vec4 middle{0.5f, 0.5f}, everywhere{-1e6f, -1e6f, 1e6f, 1e6f};

static const ShaderText shaders[] = {
    {.name = "standard", .staysInside = true},
    // Four samples for each pixel, as far apart as the picture has more than two pixels for one of the screen.
    {.name = "shrunk",
     .code = R"(
      vec2 x = Skipped(dFdx(uv)), y = Skipped(dFdy(uv));
      colour = tint * 0.25 * (texture(_MainTex, uv - x - y) + texture(_MainTex, uv - x + y) +
                              texture(_MainTex, uv + x - y) + texture(_MainTex, uv + x + y));)",
     .staysInside = true},
    {.name = "plain", .code = "colour = tint;", .staysInside = true},  // no picture: half the cost
    {.name = "additive", .code = "colour.a = 0.0;", .staysInside = true},
    {"mask", {}, "if (texture(_MainTex, uv).a < 0.5) discard;"},  // what Mask and SpriteMask let through

    // ---- colours
    {.name = "greyscale",
     .values = {{"_Gray", 1.f}},
     .code = "colour.rgb = mix(colour.rgb, vec3(Grey(colour)), _Gray);",
     .idleValue = "_Gray"},
    // Dyes a grey picture. _Evenness 1 leaves nothing of its light and shade.
    {"fill",
     {{"_FillColor", Colour{}}, {"_Strength", 1.f}, {"_Evenness", 0.f}},
     "colour.rgb = min(mix(Grey(colour), colour.a, _Evenness) * _FillColor.rgb * _Strength, colour.a);"},
    {"silhouette",
     {{"_FillColor", Colour{0.16f, 0.13f, 0.25f}}},
     "colour = vec4(_FillColor.rgb, 1.0) * _FillColor.a * colour.a;"},
    // Lays _Color over the picture, as thick as its alpha says.
    {"veil", {{"_Color", Colour{1, 1, 1, 0}}}, "colour.rgb = mix(colour.rgb, _Color.rgb * colour.a, _Color.a);"},
    // Adds the visual's colour: black changes nothing.
    {"added_tint", {}, R"(
      vec4 picture = texture(_MainTex, uv);
      colour.rgb = min(picture.rgb * tint.a + tint.rgb * picture.a, colour.a);)"},
    {.name = "flash",
     .values = {{"_White", 0.f}},
     .code = "colour.rgb = mix(colour.rgb, vec3(colour.a), _White);",
     .idleValue = "_White"},
    // _Factor 1 changes nothing; _Transparent 0 hides it.
    {"brighten",
     {{"_Factor", 1.f}, {"_Transparent", 1.f}},
     "colour = vec4(min(colour.rgb * _Factor + max(_Factor - 1.0, 0.0) * 0.3 * colour.a, colour.a), colour.a)"
     " * _Transparent;"},

    // ---- light around a figure, which needs clear room about it in its texture
    // _Factor 0 changes nothing. _GlowWidth: a share of the picture's width.
    {.name = "glow",
     .values = {{"_Factor", 0.f},
                {"_GlowWidth", 0.f},
                {"_GlowColor", Colour{1, 0.96f, 0.8f}},
                {"_Haze", Asset<Texture>()}},
     .code = R"(
      float halo = min(texture(_Haze, uv).a * 1.6, 1.0) * tint.a;
      colour.rgb = mix(colour.rgb, _GlowColor.rgb * colour.a, min(_Factor, 1.0));
      colour += vec4(_GlowColor.rgb, 0.7) * halo * _Factor * (1.0 - colour.a);)",
     .usesHaze = true,
     .idleValue = "_Factor"},
    {"haze", {{"_Reach", 1.f}}, "colour = vec4(Haze(uv, _Reach));", true},  // what the painter puts into _Haze
    // Only the light, for a copy that lies over the figure.
    {.name = "aura",
     .values = {{"_MultiplyAuraAlpha", 1.f},
                {"_IsAssignedColor", 0},
                {"_AssignedColor", Colour{}},
                {"_GlowWidth", 0.02f},
                {"_Haze", Asset<Texture>()}},
     .code = R"(
      float room = (tint.a - colour.a) * _MultiplyAuraAlpha, halo = min(texture(_Haze, uv).a * 2.2, 1.0);
      vec3 light = mix(_IsAssignedColor == 0 ? vec3(1.0) : _AssignedColor.rgb, vec3(1.0), 0.5 * halo * halo);
      colour = vec4(light, 0.8) * halo * room;)",
     .usesHaze = true},
    // _Blur: how far it reaches, in pixels of the picture. A smaller copy of it needs only few samples.
    {.name = "blur",
     .values = {{"_Blur", 0.f}},
     .code = R"(
      float level = max(log2(_Blur / 2.0), 0.0);
      vec2 apart = min(_Blur / 2.0, exp2(level)) / vec2(textureSize(_MainTex, 0));
      colour = vec4(0.0);
      for (int x = -2; x <= 2; ++x)
        for (int y = -2; y <= 2; ++y)
          colour += textureLod(_MainTex, uv + vec2(x, y) * apart, level) * exp(-0.4 * float(x * x + y * y));
      colour *= tint / 7.532;)",
     .usesMipmaps = true},

    // ---- transitions
    // Shows the picture as _AlphaValue rises, first where the mask is dark. Masks: wipe_masks.cpp.
    {.name = "wipe",
     .values = {{"_MaskTex", Asset<Texture>()}, {"INVERT_MASK", 0.f}, {"_AlphaValue", 0.f}},
     .code = "colour *= Passed(_AlphaValue, abs(INVERT_MASK - texture(_MaskTex, at).r), 0.2);",
     .usesPlace = true,
     .idleValue = "_AlphaValue",
     .idleAt = 1},
    {.name = "cross_fade",
     .values = {{"_SubTex", Asset<Texture>()}, {"_Alpha", 0.f}},
     .code = "colour = mix(colour, texture(_SubTex, at) * tint, _Alpha);",
     .usesPlace = true,
     .idleValue = "_Alpha"},
    // A cross-fade whose first picture sinks into _Color during a promotion: nearly, or wholly with _isNormal.
    {.name = "promotion",
     .values = {{"_MainTex2", Asset<Texture>()},
                {"_Alpha", 0.f},
                {"_isPromotion", 0.f},
                {"_isNormal", 0.f},
                {"_Color", Colour{0, 0, 0}}},
     .code = R"(
      colour.rgb = mix(colour.rgb, _Color.rgb * colour.a, _isPromotion * mix(0.85, 1.0, _isNormal));
      colour = mix(colour, texture(_MainTex2, at) * tint, _Alpha);)",
     .usesPlace = true},
    // A cover that opens from its middle, in rays, as _Alpha rises.
    {.name = "iris",
     .values = {{"_Alpha", 0.f}},
     .code = R"(
      vec2 away = (at - 0.5) * 1.414;
      float rays = 0.92 + 0.08 * sin(atan(away.y, away.x + 1e-6) * 14.0);
      colour *= 1.0 - Passed(_Alpha, length(away) * rays, 0.3);)",
     .usesPlace = true},
    // Appears from below, behind a bright seam, as _Alpha falls from 1 to 0.
    {.name = "card_fade",
     .values = {{"_Alpha", 0.f}},
     .code = R"(
      float shown = Passed(1.0 - _Alpha, at.y, 0.35);
      colour = vec4(mix(vec3(colour.a), colour.rgb, shown * shown), colour.a) * min(shown * 2.5, 1.0);)",
     .usesPlace = true},
    // Only what lies between two slanting borders. Each has its place at the top and at the bottom, 0 to 1 over the width.
    {.name = "slanted",
     .values = {{"_TopLeft", 0.f}, {"_BottomLeft", 0.f}, {"_TopRight", 1.f}, {"_BottomRight", 1.f}},
     .code = R"(
      colour *= step(mix(_BottomLeft, _TopLeft, at.y), at.x) * step(at.x, mix(_BottomRight, _TopRight, at.y));)",
     .usesPlace = true},
    // Ten tiles across, which move from the upper right to the lower left.
    {"curtain", {{"_Alpha", 0.f}, {"_Move", 0.f}}, "colour = texture(_MainTex, uv * 10.0 + _Move) * tint * _Alpha;"},
    // Fills up with a liquid, whose surface sways; _WaveBoost 1 is a cup that was just set down.
    {.name = "liquid",
     .values = {{"_FillAmount", 0.f}, {"_WaveBoost", 0.f}, {"_GameTime", 0.f}},
     .code = R"(
      float sway = sin(at.x * 9.0 + _GameTime * 5.0) + 0.6 * sin(at.x * 17.0 - _GameTime * 8.0);
      float depth = _FillAmount + sway * mix(0.004, 0.022, _WaveBoost) * min(_FillAmount * 8.0, 1.0) - at.y;
      colour.rgb = mix(colour.rgb, vec3(colour.a), 0.45 * (1.0 - smoothstep(0.008, 0.02, depth)));
      colour *= clamp(0.5 + depth / fwidth(at.y), 0.0, 1.0);)",
     .usesPlace = true},
    {"timed_fade", {{"_StartTime", 0.f}, {"_GameTime", 0.f}, {"_Seconds", 1.f}}, R"(
      colour *= clamp(1.0 - (_GameTime - _StartTime) / _Seconds, 0.0, 1.0);)"},

    // ---- filmed letters over a magic circle
    // _Thick and _Alpha are those of a line of light around the letters, _TextAlpha that of the letters.
    {.name = "lit_text",
     .values = {{"_Thick", 1.f}, {"_Alpha", 1.f}, {"_TextAlpha", 1.f}, {"_isSsr", 0.f}},
     .code = R"(
      float line = smoothstep(0.03, 0.2, Haze(uv, 1.0 + 5.0 * _Thick)) * (tint.a - colour.a);
      colour = colour * _TextAlpha + vec4(Precious(uv.x + uv.y, _isSsr), 1.0) * line * _Alpha;)",
     .usesMipmaps = true},
    {.name = "text_haze",
     .values = {{"_isSsr", 0.f}, {"_Blur", 8 / 0.6f}},  // Haze then reads one mipmap, not two
     .code = "colour = vec4(Precious(uv.x + uv.y, _isSsr), 0.3) * Haze(uv, _Blur) * tint.a;",
     .usesMipmaps = true},
    // _Alpha: of its lines. _Alpha2: of their haze, through which rings run outwards where the mask is bright.
    // _Factor: how much it is overexposed.
    {.name = "magic_circle",
     .values = {{"_Alpha", 1.f},
                {"_Alpha2", 0.f},
                {"_Factor", 0.f},
                {"_StartTime", 0.f},
                {"_GameTime", 0.f},
                {"_MainTexMask", Asset<Texture>()}},
     .code = R"(
      float rings = 0.7 + 0.3 * sin(length(at - 0.5) * 24.0 - (_GameTime - _StartTime) * 5.0);
      vec3 haze = textureLod(_MainTex, uv, 3.0).rgb * tint.rgb * texture(_MainTexMask, at).r * rings * 2.0;
      colour = colour * _Alpha + vec4(haze * _Alpha2, 0.0);
      colour.rgb += (colour.rgb + colour.a) * _Factor * 0.5;)",
     .usesMipmaps = true,
     .usesPlace = true},

    // ---- charts. _MaskRect: left, bottom, right and top of what is seen, in the world
    // Two pentagons, whose corners lie between 0 and 1 in the rectangle; "plus" lies behind.
    {.name = "radar_chart",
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
     .usesPlace = true},
    // For a LineRenderer. _Kugiri: the share of its length that two dashes take, with their gaps.
    {.name = "dashed_line",
     .values = {{"_Kugiri", 0.4f}, {"_MaskRect", everywhere}},
     .code = R"(
      float dashes = uv.x * 2.0 / _Kugiri;
      colour *= clamp(0.5 + (0.3 - abs(fract(dashes) - 0.5)) / fwidth(dashes), 0.0, 1.0) * Within(world, _MaskRect);)",
     .usesPlace = true},
};

std::span<const ShaderText> AllShaders() { return shaders; }
