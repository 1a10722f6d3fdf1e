#include "engine/draw/shader.h"

#include <epoxy/gl.h>
#include <fmt/core.h>

#include "core/log.h"
#include "engine/draw/gpu.h"

static constexpr const char* vertexCode = R"(#version 300 es
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 textureAt;
layout(location = 2) in vec4 colourOf;
uniform mat3x2 view;
uniform vec4 _Color;
out vec2 uv;
out vec4 tint;
void main() {
  gl_Position = vec4(view * vec3(position, 1.0), 0.0, 1.0);
  uv = textureAt;
  tint = colourOf * _Color;
  tint.rgb *= tint.a;
})";

static constexpr const char* fragmentCode = R"(#version 300 es
precision highp float;
uniform sampler2D _MainTex;
{}
in vec2 uv;
in vec4 tint;
out vec4 result;
void main() {{
  vec4 colour = texture(_MainTex, uv) * tint;
  {}
  result = colour;
}})";

static const char* TypeOf(const MaterialValue& value) {
  constexpr const char* names[] = {"float", "int", "vec4", "vec2", "vec3", "vec4", "sampler2D"};
  return names[value.index()];
}

static uint32_t Compile(uint32_t kind, const std::string& code) {
  const uint32_t shader = glCreateShader(kind);
  const char* text = code.c_str();
  glShaderSource(shader, 1, &text, nullptr);
  glCompileShader(shader);
  return shader;
}

static uint32_t Link(std::string_view name, const std::string& fragment) {
  const uint32_t program = glCreateProgram();
  for (const uint32_t part : {Compile(GL_VERTEX_SHADER, vertexCode), Compile(GL_FRAGMENT_SHADER, fragment)}) {
    glAttachShader(program, part);
    glDeleteShader(part);
  }
  glLinkProgram(program);
  int linked = 0;
  glGetProgramiv(program, GL_LINK_STATUS, &linked);
  if (!linked) {
    char text[1024] = "";
    glGetProgramInfoLog(program, sizeof text, nullptr, text);
    Log::Error("shader {}: {}", name, text);
  }
  return program;
}

void Shader::Build() const {
  NeedGpu();
  std::string values;
  for (const auto& [name, value] : text_.values) values += fmt::format("uniform {} {};\n", TypeOf(value), name);
  program_ = Link(text_.name, fmt::format(fragmentCode, values, text_.code));
  view_ = glGetUniformLocation(program_, "view");
  tint_ = glGetUniformLocation(program_, "_Color");
  for (const auto& [name, value] : text_.values)
    places_.push_back(glGetUniformLocation(program_, std::string(name).c_str()));
}

const Shader& Shader::Named(std::string_view name) {
  static const std::vector<Shader> all = [] {
    std::vector<Shader> made;
    for (const ShaderText& text : AllShaders()) made.push_back(Shader(text));
    return made;
  }();
  for (const Shader& shader : all)
    if (shader.text_.name == name) return shader;
  return all.front();
}

const MaterialValue* Shader::Find(std::string_view value) const {
  for (const auto& [name, first] : text_.values)
    if (name == value) return &first;
  return nullptr;
}

namespace {

// Sets one uniform; textures take the units from 1 on.
struct SetUniform {
  int place;
  int& unit;

  void operator()(float value) const { glUniform1f(place, value); }
  void operator()(int value) const { glUniform1i(place, value); }
  void operator()(Colour value) const { glUniform4f(place, value.r, value.g, value.b, value.a); }
  void operator()(Vec2 value) const { glUniform2f(place, value.x, value.y); }
  void operator()(Vec3 value) const { glUniform3f(place, value.x, value.y, value.z); }
  void operator()(Vec4 value) const { glUniform4f(place, value.x, value.y, value.z, value.w); }
  void operator()(const Asset<Texture>& value) const {
    const uint32_t name = value ? value->NameOnGpu() : 0;
    glActiveTexture(GL_TEXTURE0 + ++unit);
    glBindTexture(GL_TEXTURE_2D, name);
    glActiveTexture(GL_TEXTURE0);
    glUniform1i(place, unit);
  }
};

}  // namespace

void Shader::Use(const Material& material, const Affine& view) const {
  if (!program_) Build();
  glUseProgram(program_);
  const float matrix[] = {view.xAxis.x, view.xAxis.y, view.yAxis.x, view.yAxis.y, view.origin.x, view.origin.y};
  glUniformMatrix3x2fv(view_, 1, false, matrix);
  int unit = 0;
  const MaterialValue* tint = material.Find("_Color");
  SetUniform{tint_, unit}(tint && std::holds_alternative<Colour>(*tint) ? std::get<Colour>(*tint) : Colour{});
  for (size_t i = 0; i < places_.size(); ++i) {
    const auto& [name, first] = text_.values[i];
    const MaterialValue& value = *material.Find(name);
    std::visit(SetUniform{places_[i], unit}, value.index() == first.index() ? value : first);
  }
}
