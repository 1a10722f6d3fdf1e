// The shaders of the draw animation.
#include "engine/draw/shader.h"

// Fades from one picture to the next. During a promotion, the first picture darkens to _Color, almost or (with
// _isNormal) completely.
static const Shader promotion({.name = "promotion",
                               .values = {{"_MainTex2", Asset<Texture>()},
                                          {"_Alpha", 0.f},
                                          {"_isPromotion", 0.f},
                                          {"_isNormal", 0.f},
                                          {"_Color", Colour{0, 0, 0}}},
                               .code = R"(
      colour.rgb = mix(colour.rgb, _Color.rgb * colour.a, _isPromotion * mix(0.85, 1.0, _isNormal));
      colour = mix(colour, texture(_MainTex2, at) * tint, _Alpha);)",
                               .usesPlace = true});

// A cover that opens from its centre in rays while _Alpha rises.
static const Shader iris({.name = "iris",
                          .values = {{"_Alpha", 0.f}},
                          .code = R"(
      vec2 away = (at - 0.5) * 1.414;
      float rays = 0.92 + 0.08 * sin(atan(away.y, away.x + 1e-6) * 14.0);
      colour *= 1.0 - Passed(_Alpha, length(away) * rays, 0.3);)",
                          .usesPlace = true});

// ---- the character's line, whose letters are filmed by a camera, above a magic circle

static constexpr std::string_view precious = R"(
// Gold, or the colours of the rainbow.
vec3 Precious(float along, float isRainbow) {
  vec3 rainbow = 0.72 + 0.28 * cos(6.283 * (along * 1.5 + vec3(0.0, 0.33, 0.67)));
  return mix(vec3(1.0, 0.8, 0.35), rainbow, isRainbow);
})";

// _Thick and _Alpha belong to the glowing outline of the letters, _TextAlpha to the letters themselves.
static const Shader litText({.name = "lit_text",
                             .values = {{"_Thick", 1.f}, {"_Alpha", 1.f}, {"_TextAlpha", 1.f}, {"_isSsr", 0.f}},
                             .code = R"(
      float line = smoothstep(0.03, 0.2, Haze(uv, 1.0 + 5.0 * _Thick)) * (tint.a - colour.a);
      colour = colour * _TextAlpha + vec4(Precious(uv.x + uv.y, _isSsr), 1.0) * line * _Alpha;)",
                             .functions = precious,
                             .usesMipmaps = true});

static const Shader textHaze({.name = "text_haze",
                              // Lets Haze read one mipmap instead of two.
                              .values = {{"_isSsr", 0.f}, {"_Blur", 8 / 0.6f}},
                              .code = "colour = vec4(Precious(uv.x + uv.y, _isSsr), 0.3) * Haze(uv, _Blur) * tint.a;",
                              .functions = precious,
                              .usesMipmaps = true});

// _Alpha: the opacity of the circle's lines. _Alpha2: the opacity of their haze, in which rings spread outwards
// wherever the mask is bright. _Factor: how overexposed the circle is.
static const Shader magicCircle({.name = "magic_circle",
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
                                 .usesPlace = true});
