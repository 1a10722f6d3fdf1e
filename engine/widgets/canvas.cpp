#include "engine/widgets/canvas.h"

#include "engine/description.h"
#include "engine/draw/renderer.h"
#include "engine/draw/screen.h"
#include "engine/world.h"

static const KnownComponent<Canvas> known;

Canvas& Canvas::Root() {
  Canvas* const above = object.Parent() ? object.Parent()->GetInParents<Canvas>() : nullptr;
  return above ? above->Root() : *this;
}

void Canvas::OnCreate() {
  if (&Root() != this) return;
  CoverScreen();
  Screen::Changed().Add(*this, [this] { CoverScreen(); });
}

void Canvas::CoverScreen() {
  const Vec2 size = Screen::CanvasSize();
  const bool isInPixels = object.IsAtOrBelow(World::Current().Overlay());
  object.SetSize(size);
  object.SetLocalScale((isInPixels ? Screen::Size().y : 10) / size.y);
}

void Canvas::SetKey(DrawKey key) {
  key_ = key;
  World::Current().renderer->list.Rearrange();
}

void Canvas::SetOverridesOrder(bool overrides) {
  overridesOrder_ = overrides;
  World::Current().renderer->list.Rearrange();
}

void Canvas::OnArrange(DrawOrder& order) {
  if (overridesOrder_ && key_ != DrawKey()) order.PlaceAt(key_);
}

void Canvas::Describe(Description& d) {
  d.Property("layer", &Canvas::Layer, &Canvas::SetLayer);
  d.Property("order", &Canvas::Order, &Canvas::SetOrder);
  d.Property("overrides", &Canvas::OverridesOrder, &Canvas::SetOverridesOrder);
  d.Property("taps", &Canvas::TakesTaps, &Canvas::SetTakesTaps);
}
