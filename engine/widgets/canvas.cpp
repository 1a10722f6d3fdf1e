/*
 * Fits a topmost canvas to the screen, now and after each change of the screen, and lets any
 * canvas choose its own place in the drawing order.
 */
#include "engine/widgets/canvas.h"

#include "engine/description.h"
#include "engine/draw/screen.h"
#include "engine/world.h"

static const KnownComponent<Canvas> knownCanvas;

Canvas& Canvas::Root() {
  Canvas* const above = object.Parent() ? object.Parent()->GetInParents<Canvas>() : nullptr;
  return above ? above->Root() : *this;
}

void Canvas::OnCreate() {
  // A canvas inside another one keeps the size it was given.
  if (&Root() != this) return;
  CoverScreen();
  Screen::Changed().Add(*this, [this] { CoverScreen(); });
}

void Canvas::CoverScreen() {
  const Vec2 size = Screen::CanvasSize();
  const bool isInPixels = object.IsAtOrBelow(World::Current().Overlay());
  object.SetSize(size);
  // With a canvas 1280 units high on a screen of 1920 pixels, the scale is 1.5 in the overlay.
  // Elsewhere it is 10 / 1280, so the canvas is 10 units high in its parent's space.
  object.SetLocalScale((isInPixels ? Screen::Size().y : 10) / size.y);
}

void Canvas::SetOverridesOrder(bool overrides) {
  overridesOrder_ = overrides;
  Rearrange();
}

void Canvas::OnArrange(DrawOrder& order) {
  // A default key leaves the canvas where the order has it.
  if (overridesOrder_ && GetDrawKey() != DrawKey()) order.PlaceAt(GetDrawKey());
}

void Canvas::Describe(Description& d) {
  Sorted::Describe(d);
  d.Property("overrides", &Canvas::OverridesOrder, &Canvas::SetOverridesOrder);
  d.Property("taps", &Canvas::TakesTaps, &Canvas::SetTakesTaps);
}
