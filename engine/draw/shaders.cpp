// The engine's own shaders, and what the code of each shader sees:
//   vec4 colour        what the standard shader would show: picture times tint, multiplied by its alpha; change it
//   sampler2D _MainTex, vec2 uv, vec4 tint   what it was made of. The tint includes the material's _Color, unless the
//                      shader lists that among its own values
//   vec2 at, world     with `usesPlace`: where the pixel lies in the object's rectangle, 0 to 1, and in the world
//   the shader's own values, under their names. A texture that wasn't set is white
//   the functions of ShaderLibrary, below, and its own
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
})";
}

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
     .values =
         {{"_Factor", 0.f}, {"_GlowWidth", 0.f}, {"_GlowColor", Colour{1, 0.96f, 0.8f}}, {"_Haze", Asset<Texture>()}},
     .code = R"(
      float halo = min(texture(_Haze, uv).a * 1.6, 1.0) * tint.a;
      colour.rgb = mix(colour.rgb, _GlowColor.rgb * colour.a, min(_Factor, 1.0));
      colour += vec4(_GlowColor.rgb, 0.7) * halo * _Factor * (1.0 - colour.a);)",
     .usesHaze = true,
     .idleValue = "_Factor"},
    // What the painter puts into _Haze.
    {.name = "haze", .values = {{"_Reach", 1.f}}, .code = "colour = vec4(Haze(uv, _Reach));", .usesMipmaps = true},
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
};

static const std::vector<Shader> knownShaders(std::begin(shaders), std::end(shaders));
