/*
 * Turns a ShaderText into OpenGL programs and feeds them their uniforms. Each Shader enters itself
 * in a global list when it is constructed, and materials can then find it by name. Use picks the
 * variant with or without a soft mask, has Build compile it if that hasn't happened yet, and sets
 * the uniforms for one visual. Build stores the locations of the shader's own values in the order
 * of its text, and Use relies on that order.
 */
#include "engine/draw/shader.h"

#include <epoxy/gl.h>
#include <fmt/core.h>

#include "core/log.h"
#include "engine/draw/gpu.h"
#include "engine/draw/packed_texture.h"

// The driver removes whatever a shader doesn't use of this code.
static constexpr const char* vertexCode = R"(#version 300 es
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 textureAt;
layout(location = 2) in vec4 colourOf;
uniform mat3x2 view, place, softMask;
uniform vec4 materialTint;
uniform vec2 softness;
uniform float shift;
out vec2 uv, at, world;
out vec4 tint, withinMask;
void main() {
  vec3 point = vec3(position, 1.0);
  gl_Position = vec4(view * point, 1.0 - (float(gl_VertexID / 4) + shift) * exp2(-20.0), 1.0);  // see DepthOf
  uv = textureAt;
  at = place * point;
  world = position;
  withinMask = vec4(softMask * point, 1.0 - softMask * point) / max(softness, 1e-5).xyxy;
  tint = colourOf * materialTint;
  tint.rgb *= tint.a;
})";

// Build fills this in with fmt::format, so the braces of GLSL itself are doubled. The four gaps
// take the uniforms, the functions, the shader's own code and the soft mask, in this order:
// functions can read the uniforms, and the mask fades whatever the code has made of `colour`.
static constexpr const char* fragmentCode = R"(#version 300 es
precision highp float;
uniform sampler2D _MainTex;
{}
in vec2 uv, at, world;
in vec4 tint, withinMask;
out vec4 result;
{}
void main() {{
  vec4 colour = texture(_MainTex, uv) * tint;
  {}
  {}
  result = colour;
}})";

// withinMask holds the distances to the four edges, in units of the softness. With softness 0.1, a
// pixel at 0.05 from the left edge and halfway up gets 0.5 * 1. Alpha and colour shrink together,
// which keeps them premultiplied.
static constexpr const char* softMaskCode = R"(
  vec2 edges = clamp(min(withinMask.xy, withinMask.zw), 0.0, 1.0);
  colour *= edges.x * edges.y;)";

// The names must stand in the order of MaterialValue's alternatives, as index() picks one.
static const char* TypeOf(const MaterialValue& value) {
  constexpr const char* names[] = {"float", "int", "vec4", "vec2", "vec3", "vec4", "sampler2D"};
  return names[value.index()];
}

// Doesn't check the result: code that fails to compile also fails to link, and LinkProgram logs
// that.
static uint32_t Compile(uint32_t kind, const std::string& code) {
  const uint32_t shader = glCreateShader(kind);
  const char* text = code.c_str();
  glShaderSource(shader, 1, &text, nullptr);
  glCompileShader(shader);
  return shader;
}

uint32_t LinkProgram(std::string_view name, const std::string& vertex, const std::string& fragment) {
  const uint32_t program = glCreateProgram();
  for (const uint32_t part : {Compile(GL_VERTEX_SHADER, vertex), Compile(GL_FRAGMENT_SHADER, fragment)}) {
    glAttachShader(program, part);
    // An attached shader is only marked here; the driver frees it together with the program.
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

Shader::Program Shader::Build(bool hasSoftMask) const {
  NeedGpu();
  std::string values;
  for (const auto& [name, value] : text_.values) values += fmt::format("uniform {} {};\n", TypeOf(value), name);
  std::string library(text_.code.empty() ? "" : ShaderLibrary());
  library += text_.functions;
  const uint32_t made = LinkProgram(
      text_.name, vertexCode, fmt::format(fragmentCode, values, library, text_.code, hasSoftMask ? softMaskCode : ""));
  // A uniform that the driver removed has location -1, which glUniform calls ignore, so Use
  // needn't ask which ones are left.
  const auto find = [&](std::string_view name) { return glGetUniformLocation(made, std::string(name).c_str()); };
  Program program{made,         find("view"), find("place"), find("materialTint"), find("softMask"), find("softness"),
                  find("shift")};
  for (const auto& [name, value] : text_.values) program.values.push_back(find(name));
  return program;
}

// A static inside a function is made at the first call, so shaders that are constants in other
// source files can register whatever the order of initialisation.
static std::vector<const Shader*>& All() {
  static std::vector<const Shader*> all;
  return all;
}

Shader::Shader(ShaderText text) : text_(std::move(text)) { All().push_back(this); }

const Shader* Shader::Find(std::string_view name) {
  const auto found = std::ranges::find(All(), name, &Shader::Name);
  return found == All().end() ? nullptr : *found;
}

// "standard" itself must be registered, since the recursion ends there.
const Shader& Shader::Named(std::string_view name) {
  const Shader* const found = Find(name);
  return found ? *found : Named("standard");
}

const MaterialValue* Shader::FirstValue(std::string_view name) const {
  for (const auto& [known, first] : text_.values)
    if (known == name) return &first;
  return nullptr;
}

// The comparison is exact: "greyscale" is idle at _Gray 0 but not at 0.01, and "wipe" at
// _AlphaValue 1. A material with its own colour or picture doesn't count as idle.
bool Shader::IsIdle(const Material& material) const {
  return !text_.idleValue.empty() && material.Get<float>(text_.idleValue) == text_.idleAt && !material.Has("_Color") &&
         !material.Has("_MainTex");
}

namespace {

// Sets one uniform; textures take the units from 1 on.
struct SetUniform {
  int location;
  // Shared by all the setters of one Use, so that each texture gets a unit of its own.
  int& unit;

  void operator()(float value) const { glUniform1f(location, value); }
  void operator()(int value) const { glUniform1i(location, value); }
  void operator()(Colour value) const { glUniform4f(location, value.r, value.g, value.b, value.a); }
  void operator()(Vec2 value) const { glUniform2f(location, value.x, value.y); }
  void operator()(Vec3 value) const { glUniform3f(location, value.x, value.y, value.z); }
  void operator()(Vec4 value) const { glUniform4f(location, value.x, value.y, value.z, value.w); }
  void operator()(const Asset<Texture>& value) const {
    PackedTexture::NoteUse(value.Get());
    const uint32_t name = (value ? *value : Texture::White()).NameOnGpu();
    glActiveTexture(GL_TEXTURE0 + ++unit);
    glBindTexture(GL_TEXTURE_2D, name);
    // Unit 0 belongs to _MainTex, whose sampler keeps its initial value 0. Making it active again
    // lets later bindings land there.
    glActiveTexture(GL_TEXTURE0);
    glUniform1i(location, unit);
  }
};

void SetTransform(int location, const Affine& to) {
  // OpenGL reads the matrix by columns: both axes, then the origin, which the 1 in `point` adds.
  const float matrix[] = {to.xAxis.x, to.xAxis.y, to.yAxis.x, to.yAxis.y, to.origin.x, to.origin.y};
  glUniformMatrix3x2fv(location, 1, false, matrix);
}

}  // namespace

void Shader::Use(const Material& material, const Surroundings& around) const {
  Program& program = around.softMask ? softlyMasked_ : plain_;
  if (!program.name) program = Build(around.softMask.has_value());
  glUseProgram(program.name);
  int unit = 0;
  SetTransform(program.view, around.view);
  // The vertex shader adds this to gl_VertexID / 4, the quad's index. Vertices 20 to 23 with shift
  // 100 give 105, hence a depth of 1 - 105 / 2^20: what is later in painting order is nearer.
  glUniform1f(program.shift, float(around.shift));
  if (UsesPlace()) SetTransform(program.place, around.place);
  if (around.softMask) {
    SetTransform(program.softMask, *around.softMask);
    SetUniform{program.softness, unit}(around.softness);
  }
  // A shader that lists _Color gets it in the loop below instead, and mustn't be tinted with it as
  // well.
  const Colour* const tint = FirstValue("_Color") ? nullptr : std::get_if<Colour>(material.Find("_Color"));
  SetUniform{program.tint, unit}(tint ? *tint : Colour{});
  for (size_t i = 0; i < program.values.size(); ++i) {
    const auto& [name, first] = text_.values[i];
    const MaterialValue& value = *material.Find(name);
    // A value of another type than the shader declares is replaced by the first value: an int set
    // for _Gray leaves it at 1.0. Otherwise the glUniform call wouldn't match the uniform's type.
    std::visit(SetUniform{program.values[i], unit}, value.index() == first.index() ? value : first);
  }
}
