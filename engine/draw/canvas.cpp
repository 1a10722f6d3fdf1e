/*
 * Gives lifted canvases their own place in the draw order, and fits the main canvas to the screen
 * at its creation and after each change of the screen.
 */
#include "engine/draw/canvas.h"

#include "engine/description.h"
#include "engine/draw/screen.h"
#include "engine/world.h"

static const KnownComponent<Canvas> canvas;
static const KnownComponent<SortingGroup> sortingGroup;
static const KnownComponent<MainCanvas> mainCanvas;

void Canvas::SetLifted(bool lifted) {
  isLifted_ = lifted;
  Rearrange();
}

void Canvas::OnArrange(DrawOrder& order) {
  if (isLifted_) order.PlaceAt(GetDrawKey());
}

void Canvas::Describe(Description& d) {
  Sorted::Describe(d);
  d.Property("lifted", &Canvas::IsLifted, &Canvas::SetLifted);
}

void MainCanvas::OnCreate() {
  Screen::Changed().Add(*this, [this] { Fit(); });
  Fit();
}

void MainCanvas::Fit() {
  const Object& overlay = World::Current().Overlay();
  const Vec2 size = Screen::CanvasSize();
  object.SetSize(size);
  // The overlay counts in pixels; in the scene the canvas is 10 units high, as much as a camera
  // shows at its default half height of 5.
  object.SetLocalScale((object.Parent() == &overlay ? Screen::Size().y : 10) / size.y);
}
