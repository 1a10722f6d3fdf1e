// QuadBuffer: quads on the graphics card, a copy of those in memory.
#pragma once

#include "engine/draw/mesh.h"

class QuadBuffer {
 public:
  QuadBuffer() = default;
  ~QuadBuffer();
  QuadBuffer(const QuadBuffer&) = delete;

  void Touch(int first, int end);  // marks quads that have changed; call it in ascending order until the next Send
  void TouchAll() { touched_ = {{0, INT32_MAX}}; }
  void Send(std::span<const Quad> quads);  // sends the quads that were touched

  void Bind() const;                      // makes these the quads that are painted from now on
  static void Paint(int first, int end);  // paints with the current shader and texture

 private:
  void MakeRoom(int quads);

  struct Stretch {
    int first, end;
  };
  std::vector<Stretch> touched_;
  int room_ = 0;                                      // the number of quads for which there is room
  uint32_t vertices_ = 0, corners_ = 0, layout_ = 0;  // OpenGL's names
};
