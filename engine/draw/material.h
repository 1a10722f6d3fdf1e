// Material: the shader that paints a visual, with its named values. Copy a shared material before you change it.
// Templates name one by its shader (shaders.cpp), with values if need be:
//   material="fill _FillColor=#f0333c _Strength=2"
#pragma once

#include <variant>

#include "engine/draw/texture.h"

using MaterialValue = std::variant<float, int, Colour, Vec2, Vec3, Vec4, Asset<Texture>>;

class Material {
 public:
  // If there is no such shader, the standard one is used; the values are kept all the same.
  explicit Material(std::string_view shader = "standard");
  Asset<Material> Copy() const { return std::make_shared<Material>(*this); }

  bool Has(std::string_view name) const { return Find(name) != nullptr; }
  void Set(std::string_view name, MaterialValue value);  // logged once if the shader doesn't read it
  template <class V>
  V Get(std::string_view name) const {  // returns V{} if there is no value of this name and type
    const MaterialValue* value = Find(name);
    const V* found = value ? std::get_if<V>(value) : nullptr;
    return found ? *found : V{};
  }

  const class Shader& GetShader() const { return *shader_; }
  const MaterialValue* Find(std::string_view name) const;  // the shader's default if it wasn't set; or null

 private:
  const Shader* shader_;
  std::vector<std::pair<std::string, MaterialValue>> values_;
};
