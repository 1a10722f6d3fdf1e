#include "engine/draw/sorted.h"

#include "engine/description.h"
#include "engine/draw/renderer.h"
#include "engine/world.h"

static DrawList& TheList() { return World::Current().renderer->list; }

void Arranged::OnEnable() { TheList().Rearrange(); }
void Arranged::OnDisable() { TheList().Rearrange(); }
void Arranged::Rearrange() {
  if (IsRunning()) TheList().Rearrange();
}

void Sorted::SetDrawKey(DrawKey key) {
  if (key_ == key) return;
  key_ = key;
  Rearrange();
}

void Sorted::Describe(Description& d) {
  d.Property("order", &Sorted::Order, &Sorted::SetOrder);
  d.Property("layer", &Sorted::Layer, &Sorted::SetLayer);
}
