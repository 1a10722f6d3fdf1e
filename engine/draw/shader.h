// Shader: a program on the graphics card. Each registers itself: those for general use in shaders.cpp, which tells what
// their code may use, and one that draws a single screen's picture beside that screen:
//
//   static const Shader curtain({.name = "curtain", .values = {{"_Alpha", 0.f}}, .code = "colour *= _Alpha;"});
#pragma once

#include "engine/draw/material.h"

// Its code changes `colour`, which comes multiplied by its alpha.
struct ShaderText {
  std::string_view name;
  std::vector<std::pair<std::string_view, MaterialValue>> values;  // their names, types and first values
  std::string_view code;
  std::string_view functions{};  // functions that the code calls, beside those of ShaderLibrary
  bool usesMipmaps = false;      // whether the code reads mipmaps of the picture
  // Whether the code uses `at` or `world`: the pixel's place in the visual's rectangle, 0 to 1, and in the world. Each
  // visual then needs a draw call of its own.
  bool usesPlace = false;
  // Whether the code reads _Haze: the picture's alpha, blurred over the share _GlowWidth of its width.
  bool usesHaze = false;
  std::string_view idleValue{};  // while this value is `idleAt`, the shader looks like the standard one
  float idleAt = 0;
  bool staysInside = false;  // it shows nothing where the picture is clear, so clear parts needn't be painted
};
std::string_view ShaderLibrary();  // the functions that the code of every shader may call

// Where a visual is painted. The transforms lead there from the world.
struct Surroundings {
  Affine view;                     // -1 to 1 over the target
  Affine place;                    // 0 to 1 over the visual's rectangle
  std::optional<Affine> softMask;  // 0 to 1 over a mask with soft edges
  Vec2 softness;                   // as shares of that mask's size
  int shift = 0;                   // added to a quad's index in the buffer, gives its index in painting order
};

constexpr float DepthOf(float placeInOrder) { return 1 - placeInOrder * 0x1p-20f; }

uint32_t LinkProgram(std::string_view name, const std::string& vertex, const std::string& fragment);

class Shader {
 public:
  explicit Shader(ShaderText text);  // registers it for as long as it lives: make it a constant
  Shader(const Shader&) = delete;
  static const Shader* Find(std::string_view name);   // returns null if there is no such shader
  static const Shader& Named(std::string_view name);  // returns the standard shader if there is none of this name

  std::string_view Name() const { return text_.name; }
  // The value before a material sets one; null if the shader doesn't have it.
  const MaterialValue* FirstValue(std::string_view name) const;
  bool IsIdle(const Material& material) const;  // whether the result would look like that of the standard shader
  bool UsesMipmaps() const { return text_.usesMipmaps; }
  bool UsesHaze() const { return text_.usesHaze; }
  bool UsesPlace() const { return text_.usesPlace; }
  bool StaysInside() const { return text_.staysInside; }
  void Use(const Material& material, const Surroundings& around) const;

 private:
  struct Program {
    uint32_t name = 0;
    int view, place, tint, softMask, softness, shift;  // the locations of its uniforms
    std::vector<int> values;
  };
  Program Build(bool hasSoftMask) const;

  const ShaderText text_;
  mutable Program plain_, softlyMasked_;  // each is compiled at its first use
};
