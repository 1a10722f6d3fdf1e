#include "engine/draw/occlusion.h"

#include <epoxy/gl.h>

#include "engine/draw/shader.h"

namespace {

struct Triangles {  // the program and buffers on the graphics card that paint the triangles
  uint32_t program, layout, corners;
};

constexpr const char* depthCode = R"(#version 300 es
layout(location = 0) in vec3 position;
void main() { gl_Position = vec4(position, 1.0); })";

constexpr const char* noColourCode = "#version 300 es\nvoid main() {}";

const Triangles& TheTriangles() {
  static const Triangles triangles = [] {
    Triangles made{.program = LinkProgram("depths", depthCode, noColourCode)};
    glGenVertexArrays(1, &made.layout);
    glGenBuffers(1, &made.corners);
    glBindVertexArray(made.layout);
    glBindBuffer(GL_ARRAY_BUFFER, made.corners);
    glVertexAttribPointer(0, 3, GL_FLOAT, false, sizeof(Vec3), nullptr);
    glEnableVertexAttribArray(0);
    return made;
  }();
  return triangles;
}

}  // namespace

Occlusion::Occlusion(RenderTexture* target) {
  if (target) target->NeedStencil();  // the stencil buffer also holds the depths
  glDisable(GL_SCISSOR_TEST);
  glDepthMask(true);
  // Clearing both is cheaper than clearing one, as they share their bytes.
  glClear(GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
  glDepthMask(false);
  glEnable(GL_DEPTH_TEST);
  glDepthFunc(GL_LEQUAL);
}

Occlusion::~Occlusion() { glDisable(GL_DEPTH_TEST); }

void Occlusion::Add(const Quad& part, const Affine& view, int number) {
  // Makes the part a little smaller, so that nothing shows through where edges are rounded differently.
  constexpr float inwards = 0.005f;
  const Vec2 middle = (part[0].position + part[2].position) * 0.5f;
  const float depth = DepthOf(float(number) - 0.5f);  // just behind its own quad
  for (const int corner : {0, 1, 2, 0, 2, 3}) {
    const Vec3 seen = view * Vec3(Mix(part[size_t(corner)].position, middle, inwards));
    corners_.push_back({seen.x, seen.y, depth});
  }
}

void Occlusion::Paint() {
  if (corners_.empty()) return;
  const Triangles& triangles = TheTriangles();
  glUseProgram(triangles.program);
  glBindVertexArray(triangles.layout);
  glBindBuffer(GL_ARRAY_BUFFER, triangles.corners);
  glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(corners_.size() * sizeof(Vec3)), corners_.data(), GL_STREAM_DRAW);
  glColorMask(false, false, false, false);
  glDepthMask(true);
  glDepthFunc(GL_ALWAYS);  // writing always is cheaper than comparing
  glDrawArrays(GL_TRIANGLES, 0, int(corners_.size()));
  glDepthFunc(GL_LEQUAL);
  glDepthMask(false);
  glColorMask(true, true, true, true);
  corners_.clear();
}
