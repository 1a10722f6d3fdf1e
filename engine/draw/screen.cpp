/*
 * Answers questions about the screen from the current world's renderer and keeps no state of its
 * own.
 */
#include "engine/draw/screen.h"

#include "engine/draw/renderer.h"
#include "engine/world.h"

namespace Screen {

static auto& State() { return World::Current().renderer->screen; }

Vec2 Size() { return State().size; }

// The smaller ratio becomes the scale, so neither side falls below its least: 1080 x 2400 gives
// min(1.5, 1.875) = 1.5, thus 720 x 1600.
Vec2 CanvasSize() {
  const Vec2 least{720, 1280};
  return Size() / std::min(Size().x / least.x, Size().y / least.y);
}

bool IsTall() { return Size().x / Size().y <= 720.f / 1550; }

Rect SafeArea() {
  const Edges& edges = State().cutOut;
  return {edges.left, edges.bottom, Size().x - edges.left - edges.right, Size().y - edges.bottom - edges.top};
}

Event<>& Changed() { return State().changed; }
Bitmap Capture() { return World::Current().renderer->ReadScreen(); }

}  // namespace Screen
