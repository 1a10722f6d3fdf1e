// Shader: a program on the graphics card. The table of all of them is in shaders.cpp.
#pragma once

#include "engine/draw/material.h"

// One line of the table. Its code changes `colour`, which comes multiplied by its alpha; see the head of shaders.cpp.
struct ShaderText {
  std::string_view name;
  std::vector<std::pair<std::string_view, MaterialValue>> values;  // their names, types and first values
  std::string_view code;
  bool usesMipmaps = false;  // of the picture
};
std::span<const ShaderText> AllShaders();  // the first is the standard one

class Shader {
 public:
  static const Shader& Named(std::string_view name);

  const MaterialValue* Find(std::string_view value) const;  // its first value
  bool UsesMipmaps() const { return text_.usesMipmaps; }
  void Use(const Material& material, const Affine& view) const;

 private:
  explicit Shader(const ShaderText& text) : text_(text) {}
  void Build() const;

  const ShaderText& text_;
  mutable uint32_t program_ = 0;  // made at its first use
  mutable int view_ = 0, tint_ = 0;
  mutable std::vector<int> places_;  // of the values
};
