/*
 * Builds materials from text, a shader's name and then its settings, and keeps the values that
 * were set. A setting read from text starts as a copy of the shader's own value, whose type
 * decides how the text is parsed, and then goes through Set like a value from code. Lookups try
 * the set values first and fall back to the shader's.
 */
#include "engine/draw/material.h"

#include <set>

#include "core/log.h"
#include "core/text.h"
#include "engine/assets.h"
#include "engine/draw/shader.h"
#include "engine/field_value.h"

static void ReadValue(std::string_view text, Vec4& value) {
  const std::vector<float> numbers = ReadNumbers(text, 4, 4);
  value = {numbers[0], numbers[1], numbers[2], numbers[3]};
}

// "_Strength=2"
static void ReadSetting(std::string_view setting, Material& material) {
  const size_t equals = setting.find('=');
  const std::string_view name = setting.substr(0, equals);
  const MaterialValue* const first = material.GetShader().FirstValue(name);
  // Without a '=', the name is the whole setting, so this reports it even if the shader has such a
  // value.
  if (!first || equals == setting.npos) throw BadValue("its shader has no value " + std::string(setting));
  MaterialValue value = *first;
  std::visit([&](auto& typed) { ReadValue(setting.substr(equals + 1), typed); }, value);
  material.Set(name, std::move(value));
}

static const AssetSource<Material> byShader([](std::string_view text) -> Asset<Material> {
  const auto words = Strings::Split(text, " ");
  // An unknown shader gives no material here, whereas the constructor would fall back to the
  // standard one.
  if (!Shader::Find(words[0])) return nullptr;
  const auto material = std::make_shared<Material>(words[0]);
  for (const std::string_view setting : std::span(words).subspan(1)) ReadSetting(setting, *material);
  return material;
});

Material::Material(std::string_view shader) : shader_(&Shader::Named(shader)) {}

// Converts between int and float, because a value may be written as 1 where the shader has 1.f, or the reverse.
static void ConvertNumber(MaterialValue& value, const MaterialValue& wanted) {
  if (std::holds_alternative<int>(value) && std::holds_alternative<float>(wanted)) value = float(std::get<int>(value));
  // Cuts off the fraction: 1.7f becomes 1.
  if (std::holds_alternative<float>(value) && std::holds_alternative<int>(wanted)) value = int(std::get<float>(value));
}

static void ReportUnread(const Shader& shader, std::string_view name) {
  static std::set<std::pair<const Shader*, std::string>> reported;
  if (reported.emplace(&shader, name).second)
    Log::Warning("the shader {} reads no value {} of this type", shader.Name(), name);
}

void Material::Set(std::string_view name, MaterialValue value) {
  const MaterialValue* const wanted = shader_->FirstValue(name);
  if (wanted) ConvertNumber(value, *wanted);
  const bool isCommon = name == "_Color" || name == "_MainTex";
  // A value that the shader lacks, or has with another type, is reported but stored all the same.
  if (wanted ? wanted->index() != value.index() : !isCommon) ReportUnread(*shader_, name);
  for (auto& [known, present] : values_)
    if (known == name) return void(present = std::move(value));
  values_.emplace_back(name, std::move(value));
}

// The pointer may dangle once Set adds another name, because values_ can then move.
const MaterialValue* Material::Find(std::string_view name) const {
  for (const auto& [known, value] : values_)
    if (known == name) return &value;
  return shader_->FirstValue(name);
}
