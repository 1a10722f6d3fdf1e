// What the "bare" lines of ./bench measure: the least that a scene of rectangles takes. A plain loop writes them, one
// call draws them.
#pragma once

#include <epoxy/gl.h>

#include "engine/draw/quad_buffer.h"
#include "engine/draw/shader.h"

class BareQuads {
 public:
  explicit BareQuads(Asset<Texture> texture) : texture_(std::move(texture)) {}

  // One frame of 720 x 1280; write fills in the quad of each index, in pixels from the middle.
  template <class Write>
  void Draw(int count, Write write) {
    quads_.resize(count);
    for (int i = 0; i < count; ++i) write(i, quads_[i]);
    screen_.DrawInto();
    glViewport(0, 0, 720, 1280);
    glClear(GL_COLOR_BUFFER_BIT);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    buffer_.TouchAll();
    buffer_.Send(quads_);
    buffer_.Bind();
    material_.GetShader().Use(material_, {.view = {{2.f / 720, 0}, {0, 2.f / 1280}}});
    glBindTexture(GL_TEXTURE_2D, texture_->NameOnGpu());
    QuadBuffer::Paint(0, count);
    glFinish();
  }

 private:
  RenderTexture screen_{720, 1280};
  Asset<Texture> texture_;
  Material material_;
  QuadBuffer buffer_;
  std::vector<Quad> quads_;
};
