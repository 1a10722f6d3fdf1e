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
      float sum = 0.0;
      for (int x = -4; x <= 4; ++x)
        for (int y = -4; y <= 4; ++y) {
          float weight = exp(-float(x * x + y * y) / 8.0);
          colour += texture(_MainTex, uv + vec2(x, y) * pixel) * weight;
          sum += weight;
        }
      colour *= tint / sum;)"},
    // Ten tiles across, which move from the upper right to the lower left.
    {"curtain", {{"_Alpha", 0.f}, {"_Move", 0.f}}, "colour = texture(_MainTex, uv * 10.0 + _Move) * tint * _Alpha;"},
    {"timed_fade", {{"_StartTime", 0.f}, {"_GameTime", 0.f}, {"_Seconds", 1.f}}, R"(
      colour *= clamp(1.0 - (_GameTime - _StartTime) / _Seconds, 0.0, 1.0);)"},
};

std::span<const ShaderText> AllShaders() { return shaders; }
