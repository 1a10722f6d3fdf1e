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
    {"blur", {{"_Blur", 0.f}}, R"(
      vec2 pixel = _Blur / 4.0 / vec2(textureSize(_MainTex, 0));
      colour = vec4(0.0);
      float sum = 0.0;
      for (int x = -4; x <= 4; ++x)
        for (int y = -4; y <= 4; ++y) {
          float weight = exp(-float(x * x + y * y) / 8.0);
          colour += texture(_MainTex, uv + vec2(x, y) * pixel) * weight;
          sum += weight;
        }
      colour *= tint / sum;)"},
};

std::span<const ShaderText> AllShaders() { return shaders; }
