// What the "bare" lines of ./bench measure: the least that a scene of rectangles takes. A plain loop writes them, one
// call draws them.
#pragma once

#include <epoxy/gl.h>

#include "engine/draw/mesh.h"
#include "engine/draw/shader.h"

// Needs a current OpenGL context from its construction on. A Draw with a new count makes the
// buffers' storage, and later ones with the same count reuse it.
class BareQuads {
 public:
  explicit BareQuads(Asset<Texture> texture) : texture_(std::move(texture)) {
    screen_.DrawInto();
    glGenVertexArrays(1, &layout_);
    glBindVertexArray(layout_);
    glGenBuffers(2, buffers_);
    glBindBuffer(GL_ARRAY_BUFFER, buffers_[0]);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers_[1]);
    const auto at = [](size_t offset) { return reinterpret_cast<const void*>(offset); };
    glVertexAttribPointer(0, 2, GL_FLOAT, false, sizeof(Vertex), at(offsetof(Vertex, position)));
    glVertexAttribPointer(1, 2, GL_FLOAT, false, sizeof(Vertex), at(offsetof(Vertex, uv)));
    glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, true, sizeof(Vertex), at(offsetof(Vertex, colour)));
    for (const uint32_t attribute : {0, 1, 2}) glEnableVertexAttribArray(attribute);
  }

  // One frame of 720 x 1280; write fills in the quad of each index, in pixels from the middle.
  template <class Write>
  void Draw(int count, Write write) {
    Resize(count);
    // Quads keep what the last frame wrote as long as the count stays the same, so write may
    // change just a part of them.
    for (int i = 0; i < count; ++i) write(i, quads_[i]);
    screen_.DrawInto();
    glViewport(0, 0, 720, 1280);
    glClear(GL_COLOR_BUFFER_BIT);
    glEnable(GL_BLEND);
    // This is the blending for colours already multiplied by their alpha.
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    // Scales pixels to OpenGL's range of -1 to 1: 360 * 2 / 720 = 1 is the right edge.
    material_.GetShader().Use(material_, {{2.f / 720, 0}, {0, 2.f / 1280}});
    glBindTexture(GL_TEXTURE_2D, texture_->NameOnGpu());
    glBindVertexArray(layout_);
    glBindBuffer(GL_ARRAY_BUFFER, buffers_[0]);
    glBufferSubData(GL_ARRAY_BUFFER, 0, count * sizeof(Quad), quads_.data());
    glDrawElements(GL_TRIANGLES, count * 6, GL_UNSIGNED_INT, nullptr);
    // Waits for the GPU, so that the time measured includes the drawing.
    glFinish();
  }

 private:
  void Resize(int count) {
    if (int(quads_.size()) == count) return;
    quads_.resize(count);
    std::vector<uint32_t> corners;
    // The two triangles of a quad share its corners 0 and 2; the second quad, with first = 4, gets
    // 4, 5, 6, 4, 6, 7.
    for (uint32_t first = 0; first < uint32_t(count) * 4; first += 4)
      for (const uint32_t corner : {0, 1, 2, 0, 2, 3}) corners.push_back(first + corner);
    // The index buffer's binding belongs to the vertex array, so binding layout_ brings it back;
    // the vertex buffer's doesn't and needs its own call.
    glBindVertexArray(layout_);
    glBindBuffer(GL_ARRAY_BUFFER, buffers_[0]);
    glBufferData(GL_ARRAY_BUFFER, count * sizeof(Quad), nullptr, GL_DYNAMIC_DRAW);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, corners.size() * sizeof(uint32_t), corners.data(), GL_STATIC_DRAW);
  }

  RenderTexture screen_{720, 1280};
  Asset<Texture> texture_;
  Material material_;
  std::vector<Quad> quads_;
  uint32_t layout_ = 0, buffers_[2] = {};
};
