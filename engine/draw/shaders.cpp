// All shaders. A line of code sees:
//   vec4 colour        what the standard shader would show: picture times tint, multiplied by its alpha; change it
//   sampler2D _MainTex, vec2 uv, vec4 tint   what it was made of
//   the shader's own values, under their names
#include "engine/draw/shader.h"

static const ShaderText shaders[] = {
    {"standard", {}, ""},
    {"additive", {}, "colour.a = 0.0;"},
    {"mask", {}, "if (texture(_MainTex, uv).a < 0.5) discard;"},  // what Mask and SpriteMask let through
    {"greyscale", {{"_Gray", 1.f}}, R"(
      colour.rgb = mix(colour.rgb, vec3(dot(colour.rgb, vec3(0.299, 0.587, 0.114))), _Gray);)"},
    // _Blur: how far it reaches, in pixels of the picture. A smaller copy of it needs only few samples.
    {"blur",
     {{"_Blur", 0.f}},
     R"(
      float level = max(log2(_Blur / 2.0), 0.0);
      vec2 apart = min(_Blur / 2.0, exp2(level)) / vec2(textureSize(_MainTex, 0));
      colour = vec4(0.0);
      for (int x = -2; x <= 2; ++x)
        for (int y = -2; y <= 2; ++y)
          colour += textureLod(_MainTex, uv + vec2(x, y) * apart, level) * exp(-0.4 * float(x * x + y * y));
      colour *= tint / 7.532;)",
     true},
    // Ten tiles across, which move from the upper right to the lower left.
    {"curtain", {{"_Alpha", 0.f}, {"_Move", 0.f}}, "colour = texture(_MainTex, uv * 10.0 + _Move) * tint * _Alpha;"},
    {"timed_fade", {{"_StartTime", 0.f}, {"_GameTime", 0.f}, {"_Seconds", 1.f}}, R"(
      colour *= clamp(1.0 - (_GameTime - _StartTime) / _Seconds, 0.0, 1.0);)"},
};

std::span<const ShaderText> AllShaders() { return shaders; }
