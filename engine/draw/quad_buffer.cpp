/*
 * Mirrors quads in OpenGL buffers. Touch gathers the changed stretches and Send uploads them, once
 * MakeRoom has made the buffers large enough; the OpenGL objects are created there, when first
 * needed. Paint draws from whichever vertex array is bound, so Bind must come first.
 */
#include "engine/draw/quad_buffer.h"

#include <epoxy/gl.h>

#include "engine/draw/gpu.h"

QuadBuffer::~QuadBuffer() {
  if (!layout_) return;
  glDeleteVertexArrays(1, &layout_);
  glDeleteBuffers(1, &vertices_);
  glDeleteBuffers(1, &corners_);
}

void QuadBuffer::Touch(int first, int end) {
  constexpr int shortGap = 32;  // a gap of unchanged quads up to this length is sent along
  // Ascending calls make it enough to compare with the last stretch. After {0, 10}, a first quad
  // of 42 extends it, and 43 starts a new one.
  if (!touched_.empty() && first - shortGap <= touched_.back().end)
    touched_.back().end = std::max(touched_.back().end, end);
  else
    touched_.push_back({first, end});
}

void QuadBuffer::Send(std::span<const Quad> quads) {
  if (touched_.empty()) return;
  MakeRoom(int(quads.size()));
  glBindBuffer(GL_ARRAY_BUFFER, vertices_);
  for (const Stretch& stretch : touched_) {
    // The end is cut to the quads that exist, since TouchAll marks up to INT32_MAX.
    const auto part = quads.first(std::min<size_t>(stretch.end, quads.size())).subspan(stretch.first);
    glBufferSubData(GL_ARRAY_BUFFER, stretch.first * sizeof(Quad), part.size_bytes(), part.data());
  }
  touched_.clear();
}

// Splits each quad into two triangles that share corners 0 and 2: quad 1 gets 4, 5, 6 and 4, 6, 7.
static std::vector<uint32_t> CornersOf(int quads) {
  std::vector<uint32_t> corners;
  for (uint32_t first = 0; first < uint32_t(quads) * 4; first += 4)
    for (const uint32_t corner : {0, 1, 2, 0, 2, 3}) corners.push_back(first + corner);
  return corners;
}

void QuadBuffer::MakeRoom(int quads) {
  if (quads <= room_) return;
  NeedGpu();
  // The new storage below starts without contents, so Send has to upload everything again.
  TouchAll();
  room_ = std::max(1024, quads + quads / 2);
  if (!layout_) {
    glGenVertexArrays(1, &layout_);
    glGenBuffers(1, &vertices_);
    glGenBuffers(1, &corners_);
  }
  glBindVertexArray(layout_);
  glBindBuffer(GL_ARRAY_BUFFER, vertices_);
  glBufferData(GL_ARRAY_BUFFER, room_ * sizeof(Quad), nullptr, GL_DYNAMIC_DRAW);
  const auto corners = CornersOf(room_);
  // The vertex array records this binding, so layout_ must already be bound.
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, corners_);
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, corners.size() * sizeof(uint32_t), corners.data(), GL_STATIC_DRAW);
  const auto at = [](size_t offset) { return reinterpret_cast<const void*>(offset); };
  glVertexAttribPointer(0, 2, GL_FLOAT, false, sizeof(Vertex), at(offsetof(Vertex, position)));
  glVertexAttribPointer(1, 2, GL_FLOAT, false, sizeof(Vertex), at(offsetof(Vertex, uv)));
  glVertexAttribPointer(2, 4, GL_UNSIGNED_BYTE, true, sizeof(Vertex), at(offsetof(Vertex, colour)));
  for (const uint32_t attribute : {0, 1, 2}) glEnableVertexAttribArray(attribute);
}

void QuadBuffer::Bind() const { glBindVertexArray(layout_); }

void QuadBuffer::Paint(int first, int end) {
  const auto from = reinterpret_cast<const void*>(first * 6 * sizeof(uint32_t));
  glDrawElements(GL_TRIANGLES, (end - first) * 6, GL_UNSIGNED_INT, from);
}
