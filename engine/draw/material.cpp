#include "engine/draw/material.h"

#include "engine/assets.h"
#include "engine/draw/shader.h"

static const AssetSource<Material> plain([](std::string_view shader) -> Asset<Material> {
  const bool isKnown = std::ranges::find(AllShaders(), shader, &ShaderText::name) != AllShaders().end();
  return isKnown ? std::make_shared<Material>(shader) : nullptr;
});

Material::Material(std::string_view shader) : shader_(&Shader::Named(shader)) {}

void Material::Set(std::string_view name, MaterialValue value) {
  for (auto& [known, present] : values_)
    if (known == name) return void(present = std::move(value));
  values_.emplace_back(name, std::move(value));
}

const MaterialValue* Material::Find(std::string_view name) const {
  for (const auto& [known, value] : values_)
    if (known == name) return &value;
  return shader_->Find(name);
}
