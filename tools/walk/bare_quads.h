// What the "bare" lines of ./bench measure: the least time that a scene of rectangles takes. A plain loop writes them,
// one call draws them.
#pragma once

#include <epoxy/gl.h>

#include "engine/draw/quad_buffer.h"
#include "engine/draw/shader.h"

class BareQuads {
 public:
  explicit BareQuads(Asset<Texture> texture, Vec2 size = {720, 1280})
      : size_(size), screen_(int(size.x), int(size.y)), texture_(std::move(texture)) {}

  // Draws one frame of `count` rectangles. `write` sets the one with a given index, in pixels from the screen's middle.
  template <class Write>
  void Draw(int count, Write write) {
    quads_.resize(count);
    for (int i = 0; i < count; ++i) write(i, quads_[i]);
    screen_.DrawInto();
    glViewport(0, 0, int(size_.x), int(size_.y));
    glClear(GL_COLOR_BUFFER_BIT);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    buffer_.TouchAll();
    buffer_.Send(quads_);
    buffer_.Bind();
    material_.GetShader().Use(material_, {.view = {{2 / size_.x, 0}, {0, 2 / size_.y}}});
    glBindTexture(GL_TEXTURE_2D, texture_->NameOnGpu());
    QuadBuffer::Paint(0, count);
    glFinish();
  }

 private:
  Vec2 size_;
  RenderTexture screen_;
  Asset<Texture> texture_;
  Material material_;
  QuadBuffer buffer_;
  std::vector<Quad> quads_;
};
